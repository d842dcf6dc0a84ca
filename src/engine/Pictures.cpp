/*
 * Finds a picture by name and paints it at the size that is asked for. The first request makes the
 * catalogue read the skin files, which hold pictures made of shapes and the edges that bitmaps
 * keep. A name is then looked for among the picture files, in the skin and among the icons, in
 * this order. If none has it, a coloured tile takes its place, so FindPicture does not return
 * null. Answers are kept until the program ends, so a file that appears later under a name already
 * asked for has no effect.
 */
#include "engine/Pictures.h"

#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <optional>
#include <pugixml.hpp>
#include <unordered_map>
#include <vector>

#include "core/Log.h"
#include "core/Numbers.h"
#include "engine/Cairo.h"
#include "engine/Icons.h"
#include "engine/Shape.h"
#include "engine/TextLayout.h"
#include "engine/base/Files.h"
#include "engine/base/Resources.h"

namespace engine {
namespace {

// The width that a picture's edges keep when it is stretched.
struct Slice {
  float Left = 0;
  float Top = 0;
  float Right = 0;
  float Bottom = 0;
};

// Paints nine parts: the corners keep their size, the sides stretch in one direction and the
// middle in both. With an empty slice only the middle has a size, so the bitmap stretches as a
// whole.
class Bitmap : public Artwork {
 public:
  Bitmap(CairoSurface pixels, Slice slice) : m_pixels(std::move(pixels)), m_slice(slice) {}

  Vec2 NaturalSize() const override {
    return {static_cast<float>(cairo_image_surface_get_width(m_pixels.get())),
            static_cast<float>(cairo_image_surface_get_height(m_pixels.get()))};
  }

  void Paint(cairo_t* target, Vec2 size) const override {
    const Vec2 full = NaturalSize();
    // Four cuts bound three parts. A bitmap 100 wide with edges of 12 is cut at 0, 12, 88 and 100;
    // painted 300 wide, the cuts fall at 0, 12, 288 and 300.
    const std::array<float, 4> fromX{0, m_slice.Left, full.X - m_slice.Right, full.X};
    const std::array<float, 4> fromY{0, m_slice.Top, full.Y - m_slice.Bottom, full.Y};
    const std::array<float, 4> toX = Stretch(m_slice.Left, m_slice.Right, size.X);
    const std::array<float, 4> toY = Stretch(m_slice.Top, m_slice.Bottom, size.Y);
    for (std::size_t y = 0; y < 3; ++y) {
      for (std::size_t x = 0; x < 3; ++x) {
        PaintPart(target, {{fromX[x], fromY[y]}, {fromX[x + 1], fromY[y + 1]}},
                  {{toX[x], toY[y]}, {toX[x + 1], toY[y + 1]}});
      }
    }
  }

 private:
  // Edges that do not fit side by side shrink together.
  static std::array<float, 4> Stretch(float before, float after, float length) {
    // Edges of 12 and 12 on a length of 12 are halved, which gives 0, 6, 6, 12 and an empty
    // middle. Unshrunk, the cuts would cross.
    const float shrink = before + after > length ? length / (before + after) : 1;
    return {0, before * shrink, length - after * shrink, length};
  }

  void PaintPart(cairo_t* target, const Rect& from, const Rect& to) const {
    const Vec2 source = from.Size();
    const Vec2 place = to.Size();
    // The scale below divides by the source's size. It is negative when the edges overlap in the
    // bitmap itself: 12 and 12 on a width of 20 give a middle from 12 to 8.
    if (source.X <= 0 || source.Y <= 0 || place.X <= 0 || place.Y <= 0) return;
    const CairoState state(target);
    cairo_rectangle(target, to.Min.X, to.Min.Y, place.X, place.Y);
    cairo_clip(target);
    // After these two calls one unit is one pixel of the bitmap and the origin is the part's
    // corner. The source comes after them, because cairo ties it to the matrix of that moment.
    cairo_translate(target, to.Min.X, to.Min.Y);
    cairo_scale(target, place.X / source.X, place.Y / source.Y);
    cairo_set_source_surface(target, m_pixels.get(), -from.Min.X, -from.Min.Y);
    cairo_pattern_set_filter(cairo_get_source(target), CAIRO_FILTER_GOOD);
    // The filter also reads beyond the bitmap's border. Padding repeats the border pixels there;
    // otherwise transparency would blend in and soften the edge.
    cairo_pattern_set_extend(cairo_get_source(target), CAIRO_EXTEND_PAD);
    cairo_paint(target);
  }

  CairoSurface m_pixels;
  Slice m_slice;
};

// A tile with the last piece of the name, in a colour that comes from the name and is the same on every machine.
class Tile : public Artwork {
 public:
  explicit Tile(std::string_view name) {
    // This is FNV-1a. std::hash may differ between standard libraries, and so does the sign of
    // char, hence the cast.
    std::uint32_t hash = 2166136261u;
    for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
    // Seven bits from separate places in the hash give 70 to 197, so no channel is very dark or
    // very bright.
    const auto shade = [&hash](int shift) { return static_cast<std::uint8_t>(70 + ((hash >> shift) & 127)); };
    m_color = {shade(3), shade(11), shade(19), 255};
    // Without a slash, npos + 1 wraps to 0 and the whole name stays.
    m_name = name.substr(name.find_last_of('/') + 1);
  }

  Vec2 NaturalSize() const override { return {100, 100}; }

  void Paint(cairo_t* target, Vec2 size) const override {
    const float edge = std::min(size.X, size.Y);
    SetSource(target, m_color);
    RoundedBox(target, 0, 0, size.X, size.Y, edge * 0.12f);
    cairo_fill(target);
    // This also keeps the room for the text, which is 4 less than the size, above zero.
    if (edge < 20) return;
    TextStyle style;
    style.Size = std::clamp(edge * 0.2f, 9.0f, 28.0f);
    style.Plain = true;
    style.Align = Alignment::kCenter;
    const TextLayout text(m_name, style, size.X - 4);
    const Vec2 needed = text.Size();
    // Text is shrunk when it must be, but not enlarged: 120 wide on a tile 64 wide gives 60 / 120,
    // half the size.
    const float fit = std::min({1.0f, (size.X - 4) / needed.X, (size.Y - 4) / needed.Y});
    cairo_translate(target, (size.X - needed.X * fit) / 2, (size.Y - needed.Y * fit) / 2);
    cairo_scale(target, fit, fit);
    text.PaintText(target);
  }

 private:
  Color m_color;
  std::string m_name;
};

struct SurfaceDeleter {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceDeleter>;

// Cairo wants colours multiplied by their alpha, and SDL delivers them plain. Adding 127 rounds to
// the nearest: 0x80FF0040 has alpha 128, so red becomes 128 and blue 32, together 0x80800020.
std::uint32_t Multiplied(std::uint32_t pixel) {
  const std::uint32_t alpha = pixel >> 24;
  const auto part = [&](int shift) { return (((pixel >> shift) & 255) * alpha + 127) / 255 << shift; };
  return alpha << 24 | part(16) | part(8) | part(0);
}

// The pixels are copied, so the bytes need to live only until this returns. Gives nullptr when a
// step fails, as it does for empty bytes.
Picture ReadBitmap(std::string_view bytes, Slice slice) {
  const Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
  if (!loaded) return nullptr;
  // Like cairo's ARGB32, this is a 32-bit number with alpha on top, so a pixel can be handled as
  // one integer.
  const Surface plain(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0));
  if (!plain) return nullptr;
  CairoSurface pixels(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, plain->w, plain->h));
  if (cairo_surface_status(pixels.get()) != CAIRO_STATUS_SUCCESS) return nullptr;
  // Goes row by row, since the two libraries may pad their rows differently.
  for (int y = 0; y < plain->h; ++y) {
    const auto* from = reinterpret_cast<const std::uint32_t*>(static_cast<const char*>(plain->pixels) +
                                                              std::ptrdiff_t{y} * plain->pitch);
    auto* to = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(pixels.get()) +
                                                std::ptrdiff_t{y} * cairo_image_surface_get_stride(pixels.get()));
    std::transform(from, from + plain->w, to, Multiplied);
  }
  cairo_surface_mark_dirty(pixels.get());
  return std::make_shared<Bitmap>(std::move(pixels), slice);
}

// All pictures of the skin files, and all that were asked for so far.
class Catalogue {
 public:
  static Catalogue& Get() {
    static Catalogue catalogue;
    return catalogue;
  }

  Picture Find(std::string_view name) {
    std::string key(name.empty() ? "white" : name);
    if (const auto known = m_found.find(key); known != m_found.end()) return known->second;
    Picture picture = Look(key);
    // The tile is kept too, so an unknown name is searched for only once.
    if (!picture) picture = std::make_shared<Tile>(key);
    return m_found.emplace(std::move(key), std::move(picture)).first->second;
  }

  Picture Look(const std::string& name) const {
    // A file that cannot be decoded gives null as well, and the skin or an icon can still answer.
    if (Picture file = FromFile(name)) return file;
    if (const auto drawn = m_skin.find(name); drawn != m_skin.end()) return drawn->second;
    if (!FindIcon(name)) return nullptr;
    Shape icon;
    icon.Figure = Shape::Kind::kIcon;
    icon.Icon = name;
    return std::make_shared<ShapePicture>(std::vector{icon}, Vec2{64, 64});
  }

 private:
  // Runs inside the first Get(), while the static object is still being made, so nothing called
  // from here may go back to Get().
  Catalogue() {
    // Stands before the skin files are read, so a skin picture of this name is refused as a
    // duplicate.
    m_skin["white"] = std::make_shared<ShapePicture>(std::vector{Shape{}}, Vec2{16, 16});
    std::error_code none;
    std::vector<std::filesystem::path> files;
    // With the error code, a missing folder gives an empty loop and no exception.
    for (const auto& file : std::filesystem::directory_iterator(Resources::Folder() / "skin", none)) {
      if (file.path().extension() == ".xml") files.push_back(file.path());
    }
    // Folders are listed in no fixed order. For a name that occurs twice the first picture wins,
    // but the last slice, so the order must be the same everywhere.
    std::sort(files.begin(), files.end());
    for (const auto& file : files) ReadSkin(file);
  }

  Picture FromFile(const std::string& name) const {
    if (!Resources::IsSafePath(name)) return nullptr;
    const auto file = Resources::Find("pictures/" + name, {".png", ".jpg"});
    if (!file) return nullptr;
    const auto slice = m_slices.find(name);
    Picture picture = ReadBitmap(ReadFile(*file).value_or(""), slice == m_slices.end() ? Slice{} : slice->second);
    if (!picture) game::LogWarning("Not a picture: " + file->string());
    return picture;
  }

  void ReadSkin(const std::filesystem::path& file) {
    pugi::xml_document document;
    const auto result = document.load_file(file.c_str());
    if (!result) return game::LogError(file.string() + ": " + result.description());
    for (const pugi::xml_node picture : document.child("skin")) ReadPicture(file, picture);
  }

  // <picture name="panel" size="100 100"> <box radius="16" color="#222233 #333344" stroke="#FFFFFF 2"/> ... </picture>
  // <drawing> is the same for what is scaled as a whole, strokes included.
  // <slice name="frame" edges="12 12 12 12"/> says how the picture file of that name stretches: left top right bottom.
  void ReadPicture(const std::filesystem::path& file, pugi::xml_node element) {
    const std::string name = element.attribute("name").value();
    const auto complain = [&](std::string_view what) {
      game::LogError(file.filename().string() + ": " + name + ": " + std::string(what));
    };
    // Text between the elements is a node too.
    if (element.type() != pugi::node_element) return;
    if (element.name() == std::string_view("slice")) {
      const auto edges = Numbers<4>(element.attribute("edges").value());
      if (!edges) return complain("edges are four numbers");
      m_slices[name] = {(*edges)[0], (*edges)[1], (*edges)[2], (*edges)[3]};
      return;
    }
    const auto size = Numbers<2>(element.attribute("size").as_string("100 100"));
    if (name.empty() || !size) return complain("a picture has a name, and a size of two numbers");
    std::vector<Shape> shapes;
    for (const pugi::xml_node child : element.children()) {
      if (child.type() != pugi::node_element) continue;
      Shape& shape = shapes.emplace_back();
      // The kind comes before the attributes, because it brings defaults that they may replace. A
      // shape of unknown kind is reported but stays in the picture.
      if (!shape.SetKind(child.name())) complain("no such shape: " + std::string(child.name()));
      for (const pugi::xml_attribute attribute : child.attributes()) {
        if (!shape.Set(attribute.name(), attribute.value())) {
          complain("cannot use " + std::string(attribute.name()) + "=\"" + attribute.value() + "\"");
        }
      }
    }
    const auto kind =
        element.name() == std::string_view("drawing") ? ShapePicture::Kind::kDrawing : ShapePicture::Kind::kFrame;
    const Vec2 natural{(*size)[0], (*size)[1]};
    if (!m_skin.emplace(name, std::make_shared<ShapePicture>(std::move(shapes), natural, kind)).second)
      complain("stands there twice");
  }

  // Cuts off one word per round, at spaces only. Of "12 8" the first round reads 12 and leaves "
  // 8", which is trimmed in the next.
  template <std::size_t Count>
  static std::optional<std::array<float, Count>> Numbers(std::string_view text) {
    std::array<float, Count> numbers{};
    for (float& number : numbers) {
      text = game::Trim(text);
      const auto end = std::min(text.find(' '), text.size());
      const auto read = game::ParseFloat(text.substr(0, end));
      if (!read) return std::nullopt;
      number = *read;
      text.remove_prefix(end);
    }
    return numbers;
  }

  std::unordered_map<std::string, Picture> m_skin;
  std::unordered_map<std::string, Slice> m_slices;
  std::unordered_map<std::string, Picture> m_found;
};

}  // namespace

Picture FindPicture(std::string_view name) { return Catalogue::Get().Find(name); }

// An unknown name gets its tile here as well, and the tile's type is what gives it away.
bool HasPicture(std::string_view name) { return !dynamic_cast<const Tile*>(FindPicture(name).get()); }

// Goes past the catalogue: the result is not kept, and unreadable bytes give nullptr in place of a
// tile.
Picture ReadPicture(std::string_view bytes) { return ReadBitmap(bytes, {}); }

}  // namespace engine
