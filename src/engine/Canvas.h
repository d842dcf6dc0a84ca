#pragma once

#include <cstdint>
#include <vector>

#include "engine/Color.h"
#include "engine/Geometry.h"

namespace engine {

// A painted picture, ready to be copied. Colours are multiplied by their alpha. Behind each row and below the last one
// stands one pixel more, the same as its neighbour, so that whoever mixes neighbours need not ask for the edge.
struct Texture {
  std::vector<std::uint32_t> Pixels;  // 0xAARRGGBB
  int Width = 0;
  int Height = 0;
  bool IsOpaque = false;

  int Stride() const { return Width + 1; }
};

// Whole pixels, the right and lower edge not included.
struct PixelArea {
  int Left = 0;
  int Top = 0;
  int Right = 0;
  int Bottom = 0;
};

// The picture of the screen, drawn by the processor alone. It is the same with and without a window, and turning and
// stretching cost little more than plain copies.
class Canvas {
 public:
  Canvas(int width, int height);

  int Width() const { return m_width; }
  int Height() const { return m_height; }
  const std::uint32_t* Pixels() const { return m_pixels.data(); }  // 0xFFRRGGBB, row after row
  Color ColorAt(int x, int y) const;                               // black outside

  void Clear();
  // Nothing is drawn outside.
  void SetClip(const PixelArea& clip);
  void RemoveClip() { SetClip({0, 0, m_width, m_height}); }

  void Fill(const PixelArea& area, Color color);
  // As it is, with its upper left corner there.
  void Copy(const Texture& texture, int left, int top, std::uint8_t alpha);
  // The map takes places in the texture, counted from its upper left corner, to those on the canvas.
  void Copy(const Texture& texture, const Affine& toCanvas, std::uint8_t alpha);

 private:
  std::uint32_t* Row(int y) { return m_pixels.data() + std::size_t{static_cast<unsigned>(y)} * m_width; }

  int m_width;
  int m_height;
  std::vector<std::uint32_t> m_pixels;
  std::vector<std::uint32_t> m_row;  // what a row will be covered with
  PixelArea m_clip;
};

}  // namespace engine
