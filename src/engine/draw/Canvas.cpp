#include "engine/draw/Canvas.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstring>
#include <future>
#include <iterator>
#include <thread>

namespace engine {
namespace {

// Two pixels at a time, each part in a lane of its own.
using Bytes = std::uint8_t __attribute__((vector_size(8)));
using Lanes = std::uint16_t __attribute__((vector_size(16)));

Lanes Load(const std::uint32_t* pixels) {
  Bytes bytes;
  std::memcpy(&bytes, pixels, sizeof(bytes));
  return __builtin_convertvector(bytes, Lanes);
}

void Store(std::uint32_t* pixels, Lanes lanes) {
  const Bytes bytes = __builtin_convertvector(lanes, Bytes);
  std::memcpy(pixels, &bytes, sizeof(bytes));
}

Lanes All(unsigned value) { return Lanes{} + static_cast<std::uint16_t>(value); }

// Lays two pixels over two others. Shares are counted in 256ths, so that 255 must stand for the whole.
void BlendTwo(std::uint32_t* target, const std::uint32_t* source, Lanes alpha) {
  const Lanes color = (Load(source) * alpha) >> 8;
  const Lanes cover = __builtin_shufflevector(color, color, 3, 3, 3, 3, 7, 7, 7, 7);
  const Lanes rest = 256 - cover - (cover >> 7);
  Store(target, color + ((Load(target) * rest) >> 8));
}

void Blend(std::uint32_t* target, const std::uint32_t* source, int count, std::uint8_t alpha) {
  const Lanes share = All(alpha + (alpha >> 7));
  for (; count >= 2; count -= 2, target += 2, source += 2) {
    if (source[0] | source[1]) BlendTwo(target, source, share);
  }
  if (count == 0) return;
  const std::uint32_t last[2] = {*source, 0};
  std::uint32_t below[2] = {*target, 0};
  BlendTwo(below, last, share);
  *target = below[0];
}

// Between four neighbours; the place is given in 65536ths of a pixel.
std::uint32_t Sample(const Texture& texture, int x, int y) {
  const std::uint32_t* upper = texture.Pixels.data() + (y >> 16) * texture.Stride() + (x >> 16);
  const std::uint32_t* lower = upper + texture.Stride();
  if ((upper[0] | upper[1] | lower[0] | lower[1]) == 0) return 0;
  const auto right = static_cast<std::uint16_t>((x >> 8) & 255);
  const auto left = static_cast<std::uint16_t>(256 - right);
  const unsigned down = (y >> 8) & 255;
  const Lanes column = (Load(upper) * All(256 - down) + Load(lower) * All(down)) >> 8;
  const Lanes parts = column * Lanes{left, left, left, left, right, right, right, right};
  std::uint32_t pixels[2];
  Store(pixels, (parts + __builtin_shufflevector(parts, parts, 4, 5, 6, 7, 0, 1, 2, 3)) >> 8);
  return pixels[0];
}

// Where on a row the place start + step * x lies between these two.
void Narrow(float start, float step, float min, float max, float& from, float& to) {
  if (std::abs(step) < 1e-6f) {
    if (start < min || start >= max) to = from;
    return;
  }
  const float a = (min - start) / step;
  const float b = (max - start) / step;
  from = std::max(from, std::min(a, b));
  to = std::min(to, std::max(a, b));
}

// What is not clear, with the neighbours into which it spreads.
Rect SpreadInk(const Texture& texture) {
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
  for (; count >= 2; count -= 2, target += 2) BlendTwo(target, two, All(256));
  if (count > 0) Blend(target, two, 1, 255);
}

int Fixed(float value) { return static_cast<int>(value * 65536); }

std::uint32_t Premultiplied(Color color) {
  const auto part = [&color](int value) { return static_cast<std::uint32_t>((value * color.A + 127) / 255); };
  return std::uint32_t{color.A} << 24 | part(color.R) << 16 | part(color.G) << 8 | part(color.B);
}

}  // namespace

Canvas::Canvas(int width, int height)
    : m_width(width), m_height(height), m_pixels(std::size_t{static_cast<unsigned>(width)} * height) {
  Clear();
}

void Canvas::Clear() {
  m_strokes.clear();
  RemoveClip();
  Fill(m_clip, {0, 0, 0, 255});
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

// --- What is asked for

void Canvas::SetClip(const PixelArea& clip) {
  m_clip = {std::clamp(clip.Left, 0, m_width), std::clamp(clip.Top, 0, m_height), std::clamp(clip.Right, 0, m_width),
            std::clamp(clip.Bottom, 0, m_height)};
}

void Canvas::Note(Stroke stroke) {
  PixelArea& area = stroke.Area;
  area = {std::max(area.Left, m_clip.Left), std::max(area.Top, m_clip.Top), std::min(area.Right, m_clip.Right),
          std::min(area.Bottom, m_clip.Bottom)};
  if (area.Left < area.Right && area.Top < area.Bottom) m_strokes.push_back(stroke);
}

void Canvas::Fill(const PixelArea& area, Color color) { Note({.Area = area, .Color = Premultiplied(color)}); }

void Canvas::Copy(const Texture& texture, int left, int top, std::uint8_t alpha) {
  const PixelArea& ink = texture.Ink;
  Note({.Area = {left + ink.Left, top + ink.Top, left + ink.Right, top + ink.Bottom},
        .Texture = &texture,
        .Alpha = alpha,
        .ToTexture = {.Origin = {static_cast<float>(-left), static_cast<float>(-top)}}});
}

void Canvas::Copy(const Texture& texture, const Affine& toCanvas, std::uint8_t alpha) {
  const Affine back = toCanvas.Inverse();
  if (back.XAxis == Vec2{} && back.YAxis == Vec2{}) return;  // squeezed to a line
  const Rect bounds = toCanvas.Bounds(SpreadInk(texture));
  Note({.Area = {static_cast<int>(std::floor(bounds.Min.X)), static_cast<int>(std::floor(bounds.Min.Y)),
                 static_cast<int>(std::ceil(bounds.Max.X)), static_cast<int>(std::ceil(bounds.Max.Y))},
        .Texture = &texture,
        .Alpha = alpha,
        .IsTurned = true,
        .ToTexture = back});
}

// --- How it is drawn

void Canvas::Draw() {
  if (m_strokes.empty()) return;
  constexpr int kRows = 64;
  static const unsigned helpers = std::clamp(std::thread::hardware_concurrency(), 1u, 4u) - 1;
  std::atomic<int> next = 0;
  const auto work = [&] {
    for (int top = next.fetch_add(kRows); top < m_height; top = next.fetch_add(kRows)) {
      DrawRows(top, std::min(top + kRows, m_height));
    }
  };
  std::vector<std::future<void>> others;
  for (unsigned i = 0; i < helpers; ++i) others.push_back(std::async(std::launch::async, work));
  work();
  for (const auto& other : others) other.wait();
  m_strokes.clear();
}

void Canvas::DrawRows(int top, int bottom) {
  for (const Stroke& stroke : m_strokes) {
    const int last = std::min(stroke.Area.Bottom, bottom);
    for (int y = std::max(stroke.Area.Top, top); y < last; ++y) DrawRow(stroke, y, Row(y));
  }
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
  // A pixel shows what lies under its middle.
  const Vec2 start = back({0.5f, static_cast<float>(y) + 0.5f});
  auto from = static_cast<float>(stroke.Area.Left);
  auto to = static_cast<float>(stroke.Area.Right);
  Narrow(start.X, back.XAxis.X, ink.Min.X, ink.Max.X, from, to);
  Narrow(start.Y, back.XAxis.Y, ink.Min.Y, ink.Max.Y, from, to);
  const int left = static_cast<int>(std::ceil(from));
  const int right = std::min(static_cast<int>(std::ceil(to)), stroke.Area.Right);
  const Vec2 first = start + back.XAxis * static_cast<float>(left) - Vec2{0.5f, 0.5f};
  const int stepX = Fixed(back.XAxis.X);
  const int stepY = Fixed(back.XAxis.Y);
  const int lastX = (texture.Width - 1) << 16;
  const int lastY = (texture.Height - 1) << 16;
  int sourceX = Fixed(first.X);
  int sourceY = Fixed(first.Y);
  std::uint32_t colors[64];
  for (int x = left; x < right;) {
    const int count = std::min<int>(std::size(colors), right - x);
    for (int i = 0; i < count; ++i, sourceX += stepX, sourceY += stepY) {
      colors[i] = Sample(texture, std::clamp(sourceX, 0, lastX), std::clamp(sourceY, 0, lastY));
    }
    Blend(row + x, colors, count, stroke.Alpha);
    x += count;
  }
}

}  // namespace engine
