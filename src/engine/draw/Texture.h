#pragma once

#include <cstdint>

#include "engine/Geometry.h"
#include "engine/draw/PixelMemory.h"

namespace engine {

// Whole pixels, the right and lower edge not included.
struct PixelArea {
  int Left = 0;
  int Top = 0;
  int Right = 0;
  int Bottom = 0;

  bool operator==(const PixelArea&) const = default;
};

// A painted picture, ready to be copied. Colours are multiplied by their alpha. Behind each row and below the last one
// stands one pixel more, the same as its neighbour, so that whoever mixes neighbours need not ask for the edge.
struct Texture {
  engine::Pixels Pixels;  // 0xAARRGGBB
  int Width = 0;
  int Height = 0;
  PixelArea Ink;  // the area outside of which every pixel is clear
  bool IsOpaque = false;
  std::uint64_t Id = 0;       // no other texture has it, not even one that takes this one's place in the memory
  Rect Part{{0, 0}, {1, 1}};  // the painted part of the picture, as shares of its size from the upper left corner

  int Stride() const { return Width + 1; }
};

}  // namespace engine
