/*
 * Draws filled areas and textures into an array of premultiplied pixels, row by row and only
 * inside the clip. Opaque content is copied straight into the row; the rest goes through Blend(),
 * which mixes two pixels at a time in 16-bit lanes. Turned or stretched textures are walked
 * backwards: for each canvas row the inverse map tells which columns hit the texture, Sample()
 * fills m_row with them, and that row is blended. Row() checks nothing, so every drawing method
 * must cut its area to m_clip first.
 */
#include "engine/Canvas.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {
namespace {

// Two pixels at a time, each part in a lane of its own.
using Bytes = std::uint8_t __attribute__((vector_size(8)));
using Lanes = std::uint16_t __attribute__((vector_size(16)));

// Each 8-bit part gets 16 bits, so that a product such as 255 * 256 = 65280 still fits.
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
  // Lanes 3 and 7 hold the alpha of the two pixels; it is spread over all four parts of its own
  // pixel.
  const Lanes cover = __builtin_shufflevector(color, color, 3, 3, 3, 3, 7, 7, 7, 7);
  // Adding the top bit of cover makes 255 count as 256: full cover leaves 0 of the target, and
  // cover 0 leaves all 256 shares.
  const Lanes rest = 256 - cover - (cover >> 7);
  Store(target, color + ((Load(target) * rest) >> 8));
}

void Blend(std::uint32_t* target, const std::uint32_t* source, int count, std::uint8_t alpha) {
  // The same step for the overall alpha: 255 becomes 256 and changes nothing, 0 stays 0.
  const Lanes share = All(alpha + (alpha >> 7));
  for (; count >= 2; count -= 2, target += 2, source += 2) {
    // Two fully clear pixels would leave the target as it is, so the work is skipped.
    if (source[0] | source[1]) BlendTwo(target, source, share);
  }
  if (count == 0) return;
  // An odd last pixel is paired with a clear one in local arrays, since BlendTwo() would otherwise
  // read and write one pixel past the end.
  const std::uint32_t last[2] = {*source, 0};
  std::uint32_t below[2] = {*target, 0};
  BlendTwo(below, last, share);
  *target = below[0];
}

// Between four neighbours; the place is given in 65536ths of a pixel.
std::uint32_t Sample(const Texture& texture, int x, int y) {
  // Also reads the pixel to the right and the row below, so x and y may reach the last column and
  // row only because of the texture's extra border.
  const std::uint32_t* upper = texture.Pixels.data() + (y >> 16) * texture.Stride() + (x >> 16);
  const std::uint32_t* lower = upper + texture.Stride();
  if ((upper[0] | upper[1] | lower[0] | lower[1]) == 0) return 0;
  // The fraction in 256ths: x = 98304 is 1.5 pixels, so column 1 is read with right = 128 and left
  // = 128.
  const auto right = static_cast<std::uint16_t>((x >> 8) & 255);
  const auto left = static_cast<std::uint16_t>(256 - right);
  const unsigned down = (y >> 8) & 255;
  const Lanes column = (Load(upper) * All(256 - down) + Load(lower) * All(down)) >> 8;
  const Lanes parts = column * Lanes{left, left, left, left, right, right, right, right};
  std::uint32_t pixels[2];
  // Swapping the halves adds the weighted right pixel to the left one; only the first pixel of the
  // result counts.
  Store(pixels, (parts + __builtin_shufflevector(parts, parts, 4, 5, 6, 7, 0, 1, 2, 3)) >> 8);
  return pixels[0];
}

// Where on a row the place start + step * x lies in 0 to length.
void Narrow(float start, float step, float length, float& from, float& to) {
  // A place that hardly moves along the row is inside for all of it or for none; none is told by
  // an empty range.
  if (std::abs(step) < 1e-6f) {
    if (start < 0 || start >= length) to = from;
    return;
  }
  // With start = -2, step = 0.5 and length = 4 the row is inside from 4 to 12. A negative step
  // swaps the two ends, hence min and max.
  const float a = -start / step;
  const float b = (length - start) / step;
  from = std::max(from, std::min(a, b));
  to = std::min(to, std::max(a, b));
}

int Fixed(float value) { return static_cast<int>(value * 65536); }

std::uint32_t Premultiplied(Color color) {
  // Adding 127 rounds to the nearest: 201 at alpha 128 gives 25855 / 255 = 101, where plain
  // division would give 100.
  const auto part = [&color](int value) { return static_cast<std::uint32_t>((value * color.A + 127) / 255); };
  return std::uint32_t{color.A} << 24 | part(color.R) << 16 | part(color.G) << 8 | part(color.B);
}

}  // namespace

Canvas::Canvas(int width, int height)
    : m_width(width),
      m_height(height),
      m_pixels(std::size_t{static_cast<unsigned>(width)} * height),
      m_row(static_cast<std::size_t>(width)) {
  // Also opens the clip, which is empty until then and would let nothing be drawn.
  Clear();
}

void Canvas::Clear() {
  std::fill(m_pixels.begin(), m_pixels.end(), 0xFF000000);
  RemoveClip();
}

Color Canvas::ColorAt(int x, int y) const {
  if (x < 0 || y < 0 || x >= m_width || y >= m_height) return {0, 0, 0, 255};
  const std::uint32_t pixel = m_pixels[std::size_t{static_cast<unsigned>(y)} * m_width + x];
  return {static_cast<std::uint8_t>(pixel >> 16), static_cast<std::uint8_t>(pixel >> 8),
          static_cast<std::uint8_t>(pixel), 255};
}

void Canvas::SetClip(const PixelArea& clip) {
  // Keeps the clip within the canvas, on which the row pointers and the length of m_row depend. A
  // clip turned inside out simply draws nothing.
  m_clip = {std::clamp(clip.Left, 0, m_width), std::clamp(clip.Top, 0, m_height), std::clamp(clip.Right, 0, m_width),
            std::clamp(clip.Bottom, 0, m_height)};
}

void Canvas::Fill(const PixelArea& area, Color color) {
  const int left = std::max(area.Left, m_clip.Left);
  const int width = std::min(area.Right, m_clip.Right) - left;
  if (width <= 0) return;
  std::fill_n(m_row.begin(), width, Premultiplied(color));
  for (int y = std::max(area.Top, m_clip.Top); y < std::min(area.Bottom, m_clip.Bottom); ++y) {
    if (color.A == 255) {
      std::copy_n(m_row.begin(), width, Row(y) + left);
    } else {
      // The colour in m_row carries its alpha already, so it is blended at full strength.
      Blend(Row(y) + left, m_row.data(), width, 255);
    }
  }
}

void Canvas::Copy(const Texture& texture, int left, int top, std::uint8_t alpha) {
  const int from = std::max(left, m_clip.Left);
  const int width = std::min(left + texture.Width, m_clip.Right) - from;
  if (width <= 0) return;
  for (int y = std::max(top, m_clip.Top); y < std::min(top + texture.Height, m_clip.Bottom); ++y) {
    // Skips what the clip cuts off: with left = -10 and a clip from 0, each row starts at the
    // texture's column 10.
    const std::uint32_t* source = texture.Pixels.data() + (y - top) * texture.Stride() + (from - left);
    if (texture.IsOpaque && alpha == 255) {
      std::copy_n(source, width, Row(y) + from);
    } else {
      Blend(Row(y) + from, source, width, alpha);
    }
  }
}

void Canvas::Copy(const Texture& texture, const Affine& toCanvas, std::uint8_t alpha) {
  const auto width = static_cast<float>(texture.Width);
  const auto height = static_cast<float>(texture.Height);
  const Rect bounds = toCanvas.Bounds({{0, 0}, {width, height}});
  const Affine back = toCanvas.Inverse();
  if (back.XAxis == Vec2{} && back.YAxis == Vec2{}) return;  // squeezed to a line
  const int top = std::max(static_cast<int>(std::floor(bounds.Min.Y)), m_clip.Top);
  const int bottom = std::min(static_cast<int>(std::ceil(bounds.Max.Y)), m_clip.Bottom);
  // The last place whose right and lower neighbours still lie in the border. Clamping to it also
  // repeats the edge pixels over the outer half pixel.
  const int lastX = (texture.Width - 1) << 16;
  const int lastY = (texture.Height - 1) << 16;
  for (int y = top; y < bottom; ++y) {
    // A pixel shows what lies under its middle.
    const Vec2 start = back({0.5f, static_cast<float>(y) + 0.5f});
    auto from = static_cast<float>(m_clip.Left);
    auto to = static_cast<float>(m_clip.Right);
    // Both coordinates must lie in the texture, so the second call narrows what the first has
    // left.
    Narrow(start.X, back.XAxis.X, width, from, to);
    Narrow(start.Y, back.XAxis.Y, height, from, to);
    const int left = static_cast<int>(std::ceil(from));
    const int right = std::min(static_cast<int>(std::ceil(to)), m_clip.Right);
    if (left >= right) continue;
    // Sample() counts from the middle of a pixel, hence the half taken off: under an unchanged map
    // column 0 starts at 0.5 and becomes exactly 0, which reads one pixel unmixed.
    const Vec2 first = start + back.XAxis * static_cast<float>(left) - Vec2{0.5f, 0.5f};
    const int stepX = Fixed(back.XAxis.X);
    const int stepY = Fixed(back.XAxis.Y);
    int sourceX = Fixed(first.X);
    int sourceY = Fixed(first.Y);
    for (int x = 0; x < right - left; ++x, sourceX += stepX, sourceY += stepY) {
      m_row[static_cast<std::size_t>(x)] =
          Sample(texture, std::clamp(sourceX, 0, lastX), std::clamp(sourceY, 0, lastY));
    }
    Blend(Row(y) + left, m_row.data(), right - left, alpha);
  }
}

}  // namespace engine
