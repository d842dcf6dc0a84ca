/*
 * Turns names and file bytes into artworks. FindPicture() asks Catalogue, which tries an image
 * file, a drawing and an icon in turn and falls back to a Tile, so that its Make() never gives
 * null. FindPart() starts from FindPicture() and cuts off the empty border with Trim(), while
 * ReadPicture() goes straight to the decoder. Whole pictures and parts go to ResourceManager under
 * keys with different prefixes, so the two forms of one name stay apart.
 */
#include "engine/draw/Pictures.h"

#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <vector>

#include "core/Log.h"
#include "core/Numbers.h"
#include "engine/base/Files.h"
#include "engine/base/ResourceManager.h"
#include "engine/base/Resources.h"
#include "engine/draw/Cairo.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Icons.h"
#include "engine/draw/Shape.h"
#include "engine/draw/TextLayout.h"

namespace engine {
namespace {

// Paints its pixels in nine parts: the corners keep their size, the sides stretch in one direction
// and the middle in both. Without a slice only the middle has an area, so the picture is stretched
// as a whole.
class Bitmap : public Artwork {
 public:
  Bitmap(CairoSurface pixels, Slice slice) : m_pixels(std::move(pixels)), m_slice(slice) {}

  Vec2 NaturalSize() const override {
    return {static_cast<float>(cairo_image_surface_get_width(m_pixels.get())),
            static_cast<float>(cairo_image_surface_get_height(m_pixels.get()))};
  }

  void Paint(cairo_t* target, Vec2 size) const override {
    const Vec2 full = NaturalSize();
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
  // Scales the two edges down together when they do not fit side by side.
  static std::array<float, 4> Stretch(float before, float after, float length) {
    // Edges of 30 and 10 in a length of 20 shrink by half and give 0, 15, 15, 20; the middle then
    // has no width and PaintPart() leaves it out.
    const float shrink = before + after > length ? length / (before + after) : 1;
    return {0, before * shrink, length - after * shrink, length};
  }

  void PaintPart(cairo_t* target, const Rect& from, const Rect& to) const {
    const Vec2 source = from.Size();
    const Vec2 place = to.Size();
    // An unsliced picture has eight empty parts, and a source without width or height would divide
    // by zero below.
    if (source.X <= 0 || source.Y <= 0 || place.X <= 0 || place.Y <= 0) return;
    const CairoState state(target);
    cairo_rectangle(target, to.Min.X, to.Min.Y, place.X, place.Y);
    cairo_clip(target);
    cairo_translate(target, to.Min.X, to.Min.Y);
    cairo_scale(target, place.X / source.X, place.Y / source.Y);
    cairo_set_source_surface(target, m_pixels.get(), -from.Min.X, -from.Min.Y);
    // Filter and extend belong to the source that was just set, so they must follow it. Padding
    // repeats the border pixels, where the filter would otherwise blend in transparency at the
    // picture's edge.
    cairo_pattern_set_filter(cairo_get_source(target), CAIRO_FILTER_GOOD);
    cairo_pattern_set_extend(cairo_get_source(target), CAIRO_EXTEND_PAD);
    cairo_paint(target);
  }

  CairoSurface m_pixels;
  Slice m_slice;
};

// Stands in for a missing picture: a tile with the last piece of the name, in a colour that comes from the name and is
// the same on every machine.
class Tile : public Artwork {
 public:
  explicit Tile(std::string_view name) {
    std::uint32_t hash = 2166136261u;
    // The cast is needed because the sign of char differs between platforms; unsigned overflow
    // simply wraps.
    for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
    // Seven bits on top of 70 give 70 to 197, so no part of the colour is very dark or very
    // bright.
    const auto shade = [&hash](int shift) { return static_cast<std::uint8_t>(70 + ((hash >> shift) & 127)); };
    m_color = {shade(3), shade(11), shade(19), 255};
    // Without a slash find_last_of() gives npos, and npos + 1 is 0, which keeps the whole name.
    m_name = name.substr(name.find_last_of('/') + 1);
  }

  Vec2 NaturalSize() const override { return {100, 100}; }

  void Paint(cairo_t* target, Vec2 size) const override {
    const float edge = std::min(size.X, size.Y);
    SetSource(target, m_color);
    RoundedBox(target, 0, 0, size.X, size.Y, edge * 0.12f);
    cairo_fill(target);
    if (edge < 20) return;
    TextStyle style;
    style.Size = std::clamp(edge * 0.2f, 9.0f, 28.0f);
    style.Plain = true;
    style.Align = Alignment::kCenter;
    const TextLayout text(m_name, style, size.X - 4);
    const Vec2 needed = text.Size();
    // Never above 1: a text that is too large for the tile is shrunk as a whole, a small one keeps
    // its size.
    const float fit = std::min({1.0f, (size.X - 4) / needed.X, (size.Y - 4) / needed.Y});
    cairo_translate(target, (size.X - needed.X * fit) / 2, (size.Y - needed.Y * fit) / 2);
    cairo_scale(target, fit, fit);
    text.PaintText(target);
  }

 private:
  Color m_color;
  std::string m_name;
};

// The visible part of another artwork, without the empty room around it.
class Trimmed : public Artwork {
 public:
  Trimmed(Picture whole, Vec2 corner, Vec2 size) : m_whole(std::move(whole)), m_corner(corner), m_size(size) {}

  Vec2 NaturalSize() const override { return m_size; }
  // Pivots count upwards from the lower edge, but m_corner downwards from the upper one. In a
  // whole of 100 by 100 with its pivot in the middle, a part of 40 by 50 at corner 20, 10 has 40
  // below it, which gives 30 / 40 = 0.75 and 10 / 50 = 0.2.
  Vec2 Pivot() const override {
    const Vec2 whole = m_whole->NaturalSize();
    const Vec2 place = m_whole->Pivot() * whole;
    return {(place.X - m_corner.X) / m_size.X, (place.Y - (whole.Y - m_corner.Y - m_size.Y)) / m_size.Y};
  }
  void Paint(cairo_t* target, Vec2 size) const override {
    const CairoState state(target);
    cairo_scale(target, size.X / m_size.X, size.Y / m_size.Y);
    cairo_translate(target, -m_corner.X, -m_corner.Y);
    // Painted at its natural size, because the corner and size were measured at that size.
    m_whole->Paint(target, m_whole->NaturalSize());
  }

 private:
  Picture m_whole;
  Vec2 m_corner;
  Vec2 m_size;
};

Picture Trim(Picture whole) {
  const Vec2 sheet = whole->NaturalSize();
  const cairo_rectangle_t all{0, 0, sheet.X, sheet.Y};
  const CairoSurface record(cairo_recording_surface_create(CAIRO_CONTENT_COLOR_ALPHA, &all));
  whole->Paint(CairoContext(cairo_create(record.get())).get(), sheet);
  double left, top, width, height;
  cairo_recording_surface_ink_extents(record.get(), &left, &top, &width, &height);
  const Vec2 corner{static_cast<float>(std::floor(left)), static_cast<float>(std::floor(top))};
  const Vec2 size{static_cast<float>(std::ceil(left + width)) - corner.X,
                  static_cast<float>(std::ceil(top + height)) - corner.Y};
  if (size.X <= 0 || size.Y <= 0) return whole;
  return std::make_shared<Trimmed>(std::move(whole), corner, size);
}

struct SurfaceDeleter {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceDeleter>;

// Cairo wants colours that are already multiplied by their alpha. Adding 127 rounds to the nearest
// value: 200 at alpha 128 becomes 25727 / 255 = 100.
std::uint32_t Multiplied(std::uint32_t pixel) {
  const std::uint32_t alpha = pixel >> 24;
  const auto part = [&](int shift) { return (((pixel >> shift) & 255) * alpha + 127) / 255 << shift; };
  return alpha << 24 | part(16) | part(8) | part(0);
}

Picture ReadBitmap(std::string_view bytes, Slice slice) {
  // The 1 lets SDL_image close the stream. Bytes that are empty or cannot be decoded end in null.
  const Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
  if (!loaded) return nullptr;
  const Surface plain(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0));
  if (!plain) return nullptr;
  CairoSurface pixels(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, plain->w, plain->h));
  if (cairo_surface_status(pixels.get()) != CAIRO_STATUS_SUCCESS) return nullptr;
  for (int y = 0; y < plain->h; ++y) {
    // The two surfaces may pad their rows differently, so each row's start is found from its own
    // stride.
    const auto* from = reinterpret_cast<const std::uint32_t*>(static_cast<const char*>(plain->pixels) +
                                                              std::ptrdiff_t{y} * plain->pitch);
    auto* to = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(pixels.get()) +
                                                std::ptrdiff_t{y} * cairo_image_surface_get_stride(pixels.get()));
    std::transform(from, from + plain->w, to, Multiplied);
  }
  cairo_surface_mark_dirty(pixels.get());
  return std::make_shared<Bitmap>(std::move(pixels), slice);
}

// Makes the picture that belongs to a name.
class Catalogue {
 public:
  static Catalogue& Get() {
    static Catalogue catalogue;
    return catalogue;
  }

  Picture Make(const std::string& name) const {
    const Picture picture = Look(name);
    return picture ? picture : std::make_shared<Tile>(name);
  }

  // "white" is answered first, so no file can replace it.
  Picture Look(const std::string& name) const {
    if (name == "white") return std::make_shared<ShapePicture>(std::vector{Shape{}}, Vec2{16, 16});
    if (Picture file = FromFile(name)) return file;
    if (Picture drawn = m_drawings.Find(name)) return drawn;
    if (!FindIcon(name)) return nullptr;
    Shape icon;
    icon.Figure = Shape::Kind::kIcon;
    icon.Icon = name;
    return std::make_shared<ShapePicture>(std::vector{icon}, Vec2{64, 64});
  }
  bool HasSet(const std::string& name) const {
    return m_drawings.HasSet(name) || std::filesystem::is_directory(Resources::Folder() / "pictures" / name);
  }

 private:
  Catalogue() {
    m_drawings.ReadFolder(Resources::Folder() / "skin");
    m_drawings.ReadFolder(Resources::Folder() / "pictures");
  }

  Picture FromFile(const std::string& name) const {
    if (!Resources::IsSafePath(name)) return nullptr;
    const auto file = Resources::Find("pictures/" + name, {".png", ".jpg"});
    if (!file) return nullptr;
    // A file that cannot be read counts as empty bytes and so as no picture; after the warning
    // Look() goes on to the drawings. The slice of an image file comes from m_drawings, under the
    // same name.
    Picture picture = ReadBitmap(TryReadFile(*file).value_or(""), m_drawings.SliceOf(name));
    if (!picture) game::LogWarning("Not a picture: " + file->string());
    return picture;
  }

  Drawings m_drawings;
};

}  // namespace

Picture FindPicture(std::string_view name) {
  const std::string key(name.empty() ? "white" : name);
  // The maker holds key by reference, so it may only run during this call.
  return ResourceManager::Create().Load<Artwork>("pictures/" + key, [&key] { return Catalogue::Get().Make(key); });
}

Picture FindPart(std::string_view name) {
  // FindPicture() gives a tile for an unknown name, which must not pass for a part, so
  // HasPicture() is asked first.
  const auto trim = [name] { return HasPicture(name) ? Trim(FindPicture(name)) : nullptr; };
  return ResourceManager::Create().Load<Artwork>("parts/" + std::string(name), trim);
}

bool HasParts(std::string_view set) { return Catalogue::Get().HasSet(std::string(set)); }

// Gets the picture itself to look at its type. An empty name counts as present, since it stands
// for white.
bool HasPicture(std::string_view name) { return !dynamic_cast<const Tile*>(FindPicture(name).get()); }

Picture ReadPicture(std::string_view bytes) { return ReadBitmap(bytes, {}); }

}  // namespace engine
