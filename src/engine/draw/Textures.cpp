#include "engine/draw/Textures.h"

#include <malloc.h>

#include <algorithm>
#include <cmath>
#include <ctime>
#include <functional>
#include <iterator>
#include <numeric>
#include <utility>
#include <vector>

#include "engine/draw/Cairo.h"
#include "engine/draw/DrawThreads.h"
#include "engine/draw/DroppedTextures.h"
#include "engine/draw/Spreading.h"

namespace engine {
namespace {

constexpr int kLargestSide = 4096;
constexpr int kPainters = 4;              // how many threads share a texture
constexpr int kManyPixels = 200 * 200;    // from this size on, sharing pays
constexpr int kScreenPixels = 1'000'000;  // larger textures are often painted only in part
constexpr int kMargin = 16;               // pixels that a background may move before it is painted whole
constexpr double kMostSeconds = 0.012;    // of painting in a frame, before small textures wait for the next frame
constexpr int kTintedPixels = 160'000;    // up to this size a texture of another colour is made from a copy

// The processor's time that this thread has taken.
double ThreadSeconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

std::size_t BytesOf(const Texture& texture) { return 4 * texture.Pixels.size(); }

Color Unpack(std::uint32_t pixel) {
  return {static_cast<std::uint8_t>(pixel >> 16), static_cast<std::uint8_t>(pixel >> 8),
          static_cast<std::uint8_t>(pixel), static_cast<std::uint8_t>(pixel >> 24)};
}

Color Greyed(Color color) {
  const auto light = static_cast<std::uint8_t>((color.R * 77 + color.G * 151 + color.B * 28) >> 8);
  return {light, light, light, color.A};
}

std::uint32_t Pack(Color color) {
  return std::uint32_t{color.A} << 24 | std::uint32_t{color.R} << 16 | std::uint32_t{color.G} << 8 | color.B;
}

PixelArea InkOf(const Texture& texture) {
  PixelArea ink{texture.Width, texture.Height, 0, 0};
  for (int y = 0; y < texture.Height; ++y) {
    const auto row = texture.Pixels.begin() + std::ptrdiff_t{y} * texture.Stride();
    const auto isInked = [](std::uint32_t pixel) { return pixel != 0; };
    const auto first = static_cast<int>(std::find_if(row, row + texture.Width, isInked) - row);
    if (first == texture.Width) continue;
    const auto end = std::make_reverse_iterator(row + texture.Width);
    const auto last = texture.Width - static_cast<int>(std::find_if(end, end + texture.Width, isInked) - end);
    ink = {std::min(ink.Left, first), std::min(ink.Top, y), std::max(ink.Right, last), y + 1};
  }
  return ink;
}

// Cairo paints straight into the texture: a copy would need as much fresh memory again, and that costs more than the
// painting of a small one. Both multiply colours by their alpha.
CairoSurface SurfaceOn(Texture& texture, int top, int bottom) {
  auto* const first = texture.Pixels.data() + std::ptrdiff_t{top} * texture.Width;
  return CairoSurface(cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(first), CAIRO_FORMAT_ARGB32,
                                                          texture.Width, bottom - top, 4 * texture.Width));
}

// Cairo's rows follow each other without a gap. This moves them to where the texture has them, the last one first, and
// repeats the pixels at the right and lower edge.
void SpreadRows(Texture& texture) {
  const auto width = std::ptrdiff_t{texture.Width};
  const auto stride = std::ptrdiff_t{texture.Stride()};
  const auto pixels = texture.Pixels.begin();
  for (std::ptrdiff_t y = texture.Height - 1; y >= 0; --y) {
    std::copy_backward(pixels + y * width, pixels + (y + 1) * width, pixels + y * stride + width);
    pixels[y * stride + width] = pixels[y * stride + width - 1];
  }
  std::copy(texture.Pixels.end() - 2 * stride, texture.Pixels.end() - stride, texture.Pixels.end() - stride);
}

// Makes what Cairo has painted ready for the canvas.
void Finish(Texture& texture) {
  SpreadRows(texture);
  const std::uint32_t common = std::reduce(texture.Pixels.begin(), texture.Pixels.end(), ~0U, std::bit_and());
  texture.IsOpaque = common >> 24 == 0xFF;
  texture.Ink = InkOf(texture);
}

bool HasOwnColors(const Look& look) {
  return !look.Grey && Color{look.Tint.R, look.Tint.G, look.Tint.B, 255} == Color{};
}

Texture Tinted(Texture texture, const Look& look) {
  const Color tint{look.Tint.R, look.Tint.G, look.Tint.B, 255};
  for (std::uint32_t& pixel : texture.Pixels) {
    const Color color = Unpack(pixel) * tint;
    pixel = Pack(look.Grey ? Greyed(color) : color);
  }
  return texture;
}

// The pixels of that part of a picture, with a margin on each side.
PixelArea AreaOf(const Rect& part, int width, int height) {
  const auto place = [](float share, int length, int margin) {
    return std::clamp(static_cast<int>(std::lround(share * static_cast<float>(length))) + margin, 0, length);
  };
  return {place(part.Min.X, width, -kMargin), place(part.Min.Y, height, -kMargin), place(part.Max.X, width, kMargin),
          place(part.Max.Y, height, kMargin)};
}

void Cut(cairo_t* target, Vec2 size, float corner) {
  const CairoState state(target);
  if (corner >= Look::kRound) {
    cairo_scale(target, size.X / 2, size.Y / 2);
    cairo_arc(target, 1, 1, 1, 0, 7);
  } else {
    RoundedBox(target, 0, 0, size.X, size.Y, corner);
  }
}

// The ids of artworks that have textures, and of those among them whose textures may go.
struct UsedTextures {
  std::unordered_set<std::uint64_t> Shown;
  std::unordered_set<std::uint64_t> Dropped;
};

UsedTextures& InUse() {
  static UsedTextures* const used = new UsedTextures;  // texts may end after the program's last line
  return *used;
}

// How painting goes on in the present frame.
struct Painting {
  bool IsSpread = false;
  bool IsWhole = false;
  double Seconds = 0;
};

Painting& ThisFrame() {
  static Painting painting;
  return painting;
}

// Backgrounds and panels never wait, since one would see what lies below them.
bool MustWait(int pixels) {
  const Painting& painting = ThisFrame();
  return painting.IsSpread && !painting.IsWhole && painting.Seconds > kMostSeconds && pixels < kManyPixels;
}

}  // namespace

void SpreadPainting(bool spread) { ThisFrame().IsSpread = spread; }
void PaintNextFrameWhole() { ThisFrame().IsWhole = true; }

void DropTextures(const Artwork& artwork) {
  if (InUse().Shown.erase(artwork.Id()) > 0) InUse().Dropped.insert(artwork.Id());
}

std::unordered_set<std::uint64_t> TakeDropped() { return std::exchange(InUse().Dropped, {}); }

// Fresh memory comes from the system page by page, and that can cost more than the painting. So up to 64 MB of what
// dropped textures give back stay with the program for the next ones.
Textures::Textures() {
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
}

std::size_t Textures::KeyHash::operator()(const Key& key) const {
  std::size_t hash = key.Artwork;
  const auto mix = [&hash](std::size_t value) { hash = (hash ^ value) * 0x9E3779B97F4A7C15ull, hash ^= hash >> 29; };
  mix(static_cast<std::size_t>(key.Width) << 32 | static_cast<std::uint32_t>(key.Height));
  mix(std::size_t{key.Tint} << 16 ^ static_cast<std::size_t>(2 * key.Border + key.IsWhole) ^
      static_cast<std::size_t>(key.Scale * 256) ^ static_cast<std::size_t>(key.Corner * 16) << 40);
  return hash;
}

// For an artwork that stays where it is, the part that is seen is enough.
bool Textures::IsWholeNeeded(Key key, const Rect& seen) {
  constexpr float kNearlyAll = 0.8f;
  const Vec2 share = seen.Size();
  if (key.Width * key.Height < kScreenPixels || share.X * share.Y > kNearlyAll || m_entries.contains(key)) return true;
  key.IsWhole = false;
  const auto part = m_entries.find(key);
  if (part == m_entries.end() || part->second.Made.Part.Intersection(seen) == seen) return false;
  const bool moves = part->second.LastShown + 1 >= m_frame;
  if (!moves) Drop(key);  // another screen has the artwork at another place
  return moves;
}

void Textures::Drop(const Key& key) {
  const auto found = m_entries.find(key);
  m_bytes -= BytesOf(found->second.Made);
  m_entries.erase(found);
}

const Texture& Textures::Get(const Artwork& artwork, Vec2 size, float scale, const Look& look, bool border,
                             const Rect& seen) {
  const auto pixels = [scale](float length) {
    return std::clamp(static_cast<int>(std::lround(length * scale)), 1, kLargestSide);
  };
  Key key{artwork.Id(),   pixels(size.X),
          pixels(size.Y), scale,
          look.Corner,    Pack({look.Tint.R, look.Tint.G, look.Tint.B, static_cast<std::uint8_t>(look.Grey)}),
          border ? 1 : 0};
  key.IsWhole = IsWholeNeeded(key, seen);
  auto found = m_entries.find(key);
  if (found == m_entries.end() && MustWait(key.Width * key.Height)) {
    static const Texture nothing;
    const auto isSame = [&key](const auto& one) { return one.first.Artwork == key.Artwork; };
    const bool wasShown = InUse().Shown.contains(key.Artwork);
    found = wasShown ? std::find_if(m_entries.begin(), m_entries.end(), isSame) : m_entries.end();
    if (found == m_entries.end()) return nothing;
  } else if (found == m_entries.end()) {
    const double before = ThisFrame().Seconds;
    const double start = ThreadSeconds();
    // A small artwork often changes its colour step by step, and painting costs far more than a copy.
    const bool isCopied = !HasOwnColors(look) && key.Width * key.Height < kTintedPixels;
    Texture made = isCopied ? Tinted(Get(artwork, size, scale, {.Corner = look.Corner}, border), look)
                            : Make(artwork, size, key, look, key.IsWhole ? kWhole : seen);
    made.Id = ++m_lastId;
    found = m_entries.emplace(key, Entry{.Made = std::move(made)}).first;
    ThisFrame().Seconds = before + ThreadSeconds() - start;
    InUse().Shown.insert(key.Artwork);
    m_bytes += BytesOf(found->second.Made);
  }
  found->second.LastShown = m_frame;
  return found->second.Made;
}

Texture Textures::Make(const Artwork& artwork, Vec2 size, const Key& key, const Look& look, const Rect& seen) {
  const PixelArea area = AreaOf(seen, key.Width, key.Height);
  const auto width = static_cast<float>(key.Width);
  const auto height = static_cast<float>(key.Height);
  Texture texture{.Width = area.Right - area.Left + 2 * key.Border, .Height = area.Bottom - area.Top + 2 * key.Border};
  texture.Part = {{static_cast<float>(area.Left) / width, static_cast<float>(area.Top) / height},
                  {static_cast<float>(area.Right) / width, static_cast<float>(area.Bottom) / height}};
  texture.Pixels.resize(static_cast<std::size_t>(texture.Stride()) * (texture.Height + 1));
  const auto paintRows = [&](int top, int bottom) {
    const CairoSurface surface = SurfaceOn(texture, top, bottom);
    const CairoContext target(cairo_create(surface.get()));
    // Cairo rounds some edges differently unless the target is cleared first.
    cairo_set_operator(target.get(), CAIRO_OPERATOR_CLEAR);
    cairo_paint(target.get());
    cairo_set_operator(target.get(), CAIRO_OPERATOR_OVER);
    cairo_translate(target.get(), key.Border - area.Left, key.Border - area.Top - top);
    cairo_scale(target.get(), key.Width / std::max(size.X, 0.01f), key.Height / std::max(size.Y, 0.01f));
    if (look.Corner > 0) {
      Cut(target.get(), size, look.Corner);
      cairo_clip(target.get());
    }
    artwork.Paint(target.get(), size);
    cairo_surface_flush(surface.get());
  };
  if (texture.Width * texture.Height >= kManyPixels && artwork.IsForAllThreads()) {
    ShareRows(texture.Height, texture.Height / kPainters + 1, paintRows);
  } else {
    paintRows(0, texture.Height);
  }
  Finish(texture);
  if (HasOwnColors(look)) return texture;
  return Tinted(std::move(texture), look);
}

void Textures::EndFrame() {
  ++m_frame;
  ThisFrame().Seconds = 0;
  ThisFrame().IsWhole = false;
  if (const auto dropped = TakeDropped(); !dropped.empty()) {
    std::erase_if(m_entries, [&](const auto& one) {
      if (!dropped.contains(one.first.Artwork)) return false;
      m_bytes -= BytesOf(one.second.Made);
      return true;
    });
  }
  if (m_bytes <= kMostBytes) return;
  std::vector<std::pair<std::int64_t, Key>> oldest;
  for (const auto& [key, entry] : m_entries) {
    if (entry.LastShown + 1 < m_frame) oldest.emplace_back(entry.LastShown, key);
  }
  std::sort(oldest.begin(), oldest.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
  for (const auto& [shown, key] : oldest) {
    if (m_bytes <= kMostBytes / 2) return;
    Drop(key);
  }
}

}  // namespace engine
