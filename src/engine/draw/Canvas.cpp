#include "engine/draw/Canvas.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

#include "engine/draw/DrawThreads.h"

namespace engine {
namespace {

// Two pixels are worked on at a time, each colour channel in a lane of its own.
using Bytes = std::uint8_t __attribute__((vector_size(8)));
using Lanes = std::uint16_t __attribute__((vector_size(16)));

// Puts a clear byte above each one. A conversion would say the same, but GCC 12 makes five instructions of it.
Lanes Load(const std::uint32_t* pixels) {
  Bytes bytes;
  std::memcpy(&bytes, pixels, sizeof(bytes));
  return reinterpret_cast<Lanes>(
      __builtin_shufflevector(bytes, Bytes{}, 0, 8, 1, 9, 2, 10, 3, 11, 4, 12, 5, 13, 6, 14, 7, 15));
}

void Store(std::uint32_t* pixels, Lanes lanes) {
  const Bytes bytes = __builtin_convertvector(lanes, Bytes);
  std::memcpy(pixels, &bytes, sizeof(bytes));
}

Lanes All(unsigned value) { return Lanes{} + static_cast<std::uint16_t>(value); }

// Lays two colours over two pixels. Shares are counted in 256ths, so that 255 must stand for the whole.
void BlendTwo(std::uint32_t* target, Lanes source, Lanes alpha) {
  const Lanes color = (source * alpha) >> 8;
  const Lanes cover = __builtin_shufflevector(color, color, 3, 3, 3, 3, 7, 7, 7, 7);
  const Lanes rest = 256 - cover - (cover >> 7);
  Store(target, color + ((Load(target) * rest) >> 8));
}

void BlendOne(std::uint32_t* target, Lanes source, Lanes alpha) {
  std::uint32_t two[2] = {*target, 0};
  BlendTwo(two, source, alpha);
  *target = two[0];
}

void Blend(std::uint32_t* target, const std::uint32_t* source, int count, std::uint8_t alpha) {
  const Lanes share = All(alpha + (alpha >> 7));
  for (; count >= 2; count -= 2, target += 2, source += 2) {
    if (source[0] | source[1]) BlendTwo(target, Load(source), share);
  }
  if (count == 0) return;
  const std::uint32_t last[2] = {*source, 0};
  BlendOne(target, Load(last), share);
}

// Mixes a and b by so many 256ths. This is a * (256 - share) + b * share with one multiplication less.
Lanes Mix(Lanes a, Lanes b, Lanes share) { return ((a << 8) + (b - a) * share) >> 8; }

// The four pixels around a place in a texture, given in 65536ths of a pixel. The place may lie up to half a pixel
// outside. At the left and upper edge it is moved in; at the right and lower edge the texture has one pixel more.
class Neighbours {
 public:
  Neighbours(const std::uint32_t* pixels, int stride, int x, int y) {
    x = std::max(x, 0);
    y = std::max(y, 0);
    m_upper = pixels + (y >> 16) * stride + (x >> 16);
    m_lower = m_upper + stride;
    m_right = static_cast<std::uint16_t>((x >> 8) & 255);
    m_down = static_cast<std::uint16_t>((y >> 8) & 255);
  }

  std::uint32_t AllBits() const { return m_upper[0] | m_upper[1] | m_lower[0] | m_lower[1]; }
  // Asks the memory for what the canvas's next row will probably show, since it lies far behind this one.
  void FetchBelow(int stride) const { __builtin_prefetch(m_lower + 2 * stride); }
  std::uint16_t Right() const { return m_right; }
  // The mixed colours of the left and of the right column.
  Lanes Columns() const { return Mix(Load(m_upper), Load(m_lower), All(m_down)); }

 private:
  const std::uint32_t* m_upper;
  const std::uint32_t* m_lower;
  std::uint16_t m_right;
  std::uint16_t m_down;
};

// The colours at two places of a texture, smoothed between its pixels.
[[gnu::always_inline]] inline Lanes Colors(const Neighbours& first, const Neighbours& second) {
  const Lanes a = first.Columns();
  const Lanes b = second.Columns();
  const Lanes shares{first.Right(), second.Right()};
  return Mix(__builtin_shufflevector(a, b, 0, 1, 2, 3, 8, 9, 10, 11),
             __builtin_shufflevector(a, b, 4, 5, 6, 7, 12, 13, 14, 15),
             __builtin_shufflevector(shares, shares, 0, 0, 0, 0, 1, 1, 1, 1));
}

// A straight line through a texture, in 65536ths of a pixel.
struct Walk {
  const std::uint32_t* Pixels;
  int Stride;
  int X;
  int Y;
  int StepX;
  int StepY;
};

// Draws the pixels along a line through a texture over a row of the target. stepY is a parameter of its own: where a
// caller writes 0, the compiler takes all that depends on it out of the loop.
[[gnu::always_inline]] inline void BlendAlong(const Walk& walk, int stepY, std::uint32_t* target, int count,
                                              Lanes share) {
  int x = walk.X;
  int y = walk.Y;
  for (; count >= 2; count -= 2, target += 2, x += 2 * walk.StepX, y += 2 * stepY) {
    const Neighbours one(walk.Pixels, walk.Stride, x, y);
    const Neighbours other(walk.Pixels, walk.Stride, x + walk.StepX, y + stepY);
    one.FetchBelow(walk.Stride);
    if (one.AllBits() | other.AllBits()) BlendTwo(target, Colors(one, other), share);
  }
  if (count <= 0) return;
  const Neighbours last(walk.Pixels, walk.Stride, x, y);
  BlendOne(target, Colors(last, last), share);
}

// Narrows [from, to) to those pixels of a row for which start + step * x lies between min and max.
inline void Narrow(float start, float step, float min, float max, float& from, float& to) {
  if (std::abs(step) < 1e-6f) {
    if (start < min || start >= max) to = from;
    return;
  }
  const float a = (min - start) / step;
  const float b = (max - start) / step;
  from = std::max(from, std::min(a, b));
  to = std::min(to, std::max(a, b));
}

// The texture's ink, larger by the neighbouring pixels into which smoothing spreads it.
inline Rect SpreadInk(const Texture& texture) {
  const PixelArea& ink = texture.Ink;
  return {{static_cast<float>(std::max(ink.Left - 1, 0)), static_cast<float>(std::max(ink.Top - 1, 0))},
          {static_cast<float>(std::min(ink.Right + 1, texture.Width)),
           static_cast<float>(std::min(ink.Bottom + 1, texture.Height))}};
}

void FillRow(std::uint32_t* target, std::uint32_t color, int count) {
  if (color >> 24 == 255) {
    std::fill_n(target, count, color);
    return;
  }
  const std::uint32_t two[2] = {color, color};
  for (; count >= 2; count -= 2, target += 2) BlendTwo(target, Load(two), All(256));
  if (count > 0) BlendOne(target, Load(two), All(256));
}

int Fixed(float value) { return static_cast<int>(value * 65536); }

std::uint32_t Premultiplied(Color color) {
  const auto part = [&color](int value) { return static_cast<std::uint32_t>((value * color.A + 127) / 255); };
  return std::uint32_t{color.A} << 24 | part(color.R) << 16 | part(color.G) << 8 | part(color.B);
}

}  // namespace

Canvas::Canvas(int width, int height)
    : m_width(width),
      m_height(height),
      m_pixels(std::size_t{static_cast<unsigned>(width)} * height),
      m_bands((height + kBandRows - 1) / kBandRows) {
  Clear();
}

void Canvas::Clear() {
  RemoveClip();
  Fill(m_clip, {0, 0, 0, 255});  // hides whatever was asked for before
}

const std::uint32_t* Canvas::Pixels() {
  Draw();
  return m_pixels.data();
}

Color Canvas::ColorAt(int x, int y) {
  if (x < 0 || y < 0 || x >= m_width || y >= m_height) return {0, 0, 0, 255};
  const std::uint32_t pixel = Pixels()[std::size_t{static_cast<unsigned>(y)} * m_width + x];
  return {static_cast<std::uint8_t>(pixel >> 16), static_cast<std::uint8_t>(pixel >> 8),
          static_cast<std::uint8_t>(pixel), 255};
}

bool Canvas::TakeChange() {
  Draw();
  return std::exchange(m_hasChanged, false);
}

// --- What is asked for

void Canvas::SetClip(const PixelArea& clip) {
  m_clip = {std::clamp(clip.Left, 0, m_width), std::clamp(clip.Top, 0, m_height), std::clamp(clip.Right, 0, m_width),
            std::clamp(clip.Bottom, 0, m_height)};
}

void Canvas::Note(Stroke stroke) {
  PixelArea& area = stroke.Area;
  area = {std::max(area.Left, m_clip.Left), std::max(area.Top, m_clip.Top), std::min(area.Right, m_clip.Right),
          std::min(area.Bottom, m_clip.Bottom)};
  if (area.Left >= area.Right || area.Top >= area.Bottom) return;
  const bool isOpaque =
      stroke.Texture ? stroke.Texture->IsOpaque && stroke.Alpha == 255 && !stroke.IsTurned : stroke.Color >> 24 == 255;
  const bool isBackground = isOpaque && area.Left == 0 && area.Right == m_width;
  for (int top = area.Top / kBandRows * kBandRows; top < area.Bottom; top += kBandRows) {
    std::vector<Stroke>& strokes = m_bands[top / kBandRows].Strokes;
    // Strokes under an opaque background are not drawn at all.
    if (isBackground && area.Top <= top && area.Bottom >= std::min(top + kBandRows, m_height)) strokes.clear();
    strokes.push_back(stroke);
  }
}

void Canvas::Fill(const PixelArea& area, Color color) { Note({.Area = area, .Color = Premultiplied(color)}); }

void Canvas::Copy(const Texture& texture, int left, int top, std::uint8_t alpha) {
  const PixelArea& ink = texture.Ink;
  Note({.Area = {left + ink.Left, top + ink.Top, left + ink.Right, top + ink.Bottom},
        .Texture = &texture,
        .Alpha = alpha,
        .ToTexture = {.Origin = {static_cast<float>(-left), static_cast<float>(-top)}},
        .TextureId = texture.Id});
}

void Canvas::Copy(const Texture& texture, const Affine& toCanvas, std::uint8_t alpha) {
  const Affine back = toCanvas.Inverse();
  if (back.XAxis == Vec2{} && back.YAxis == Vec2{}) return;  // the texture is squeezed to a line
  const Rect bounds = toCanvas.Bounds(SpreadInk(texture));
  Note({.Area = {static_cast<int>(std::floor(bounds.Min.X)), static_cast<int>(std::floor(bounds.Min.Y)),
                 static_cast<int>(std::ceil(bounds.Max.X)), static_cast<int>(std::ceil(bounds.Max.Y))},
        .Texture = &texture,
        .Alpha = alpha,
        .IsTurned = true,
        .ToTexture = back,
        .TextureId = texture.Id});
}

// --- How it is drawn

void Canvas::Draw() {
  const auto isDrawn = [](const Band& band) { return band.Drawn == band.Strokes; };
  if (std::ranges::all_of(m_bands, isDrawn)) return;
  ShareRows(m_height, kBandRows, [this](int top, int bottom) { DrawRows(top, bottom, m_bands[top / kBandRows]); });
  m_hasChanged = true;
}

void Canvas::DrawRows(int top, int bottom, Band& band) {
  // When the pixels show the first strokes, only the rest is drawn, and that may be nothing. Else all are.
  const auto [drawn, next] = std::ranges::mismatch(band.Drawn, band.Strokes);
  const auto first = drawn == band.Drawn.end() ? next : band.Strokes.begin();
  for (auto stroke = first; stroke != band.Strokes.end(); ++stroke) {
    const int last = std::min(stroke->Area.Bottom, bottom);
    for (int y = std::max(stroke->Area.Top, top); y < last; ++y) DrawRow(*stroke, y, Row(y));
  }
  band.Drawn = band.Strokes;
}

void Canvas::DrawRow(const Stroke& stroke, int y, std::uint32_t* row) {
  if (stroke.IsTurned) return DrawTurnedRow(stroke, y, row);
  const int left = stroke.Area.Left;
  const int count = stroke.Area.Right - left;
  if (!stroke.Texture) return FillRow(row + left, stroke.Color, count);
  const Texture& texture = *stroke.Texture;
  const int sourceY = y + static_cast<int>(stroke.ToTexture.Origin.Y);
  const int sourceX = left + static_cast<int>(stroke.ToTexture.Origin.X);
  const std::uint32_t* source = texture.Pixels.data() + sourceY * texture.Stride() + sourceX;
  if (texture.IsOpaque && stroke.Alpha == 255) {
    std::copy_n(source, count, row + left);
  } else {
    Blend(row + left, source, count, stroke.Alpha);
  }
}

void Canvas::DrawTurnedRow(const Stroke& stroke, int y, std::uint32_t* row) {
  const Texture& texture = *stroke.Texture;
  const Affine& back = stroke.ToTexture;
  const Rect ink = SpreadInk(texture);
  // A pixel shows the colour that lies under its middle.
  const Vec2 start = back({0.5f, static_cast<float>(y) + 0.5f});
  auto from = static_cast<float>(stroke.Area.Left);
  auto to = static_cast<float>(stroke.Area.Right);
  Narrow(start.X, back.XAxis.X, ink.Min.X, ink.Max.X, from, to);
  Narrow(start.Y, back.XAxis.Y, ink.Min.Y, ink.Max.Y, from, to);
  const int left = static_cast<int>(std::ceil(from));
  const int right = std::min(static_cast<int>(std::ceil(to)), stroke.Area.Right);
  const Vec2 first = start + back.XAxis * static_cast<float>(left) - Vec2{0.5f, 0.5f};
  const Walk walk{texture.Pixels.data(), texture.Stride(),    Fixed(first.X),
                  Fixed(first.Y),        Fixed(back.XAxis.X), Fixed(back.XAxis.Y)};
  const Lanes share = All(stroke.Alpha + (stroke.Alpha >> 7));
  if (walk.StepY == 0) {
    BlendAlong(walk, 0, row + left, right - left, share);
  } else {
    BlendAlong(walk, walk.StepY, row + left, right - left, share);
  }
}

}  // namespace engine
