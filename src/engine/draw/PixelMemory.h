#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

// Fresh memory comes from the system page by page, which can take longer than the painting. So it is asked for large
// pages.
void* AllocatePixels(std::size_t bytes);
void FreePixels(void* pixels);

// Of a vector whose pixels are not cleared, since all of them will be painted.
template <class T>
struct PixelMemory {
  using value_type = T;

  PixelMemory() = default;
  template <class Other>
  explicit PixelMemory(const PixelMemory<Other>&) {}

  T* allocate(std::size_t count) { return static_cast<T*>(AllocatePixels(count * sizeof(T))); }
  void deallocate(T* pixels, std::size_t) { FreePixels(pixels); }
  void construct(T*) {}
  void construct(T* pixel, const T& color) { *pixel = color; }

  bool operator==(const PixelMemory&) const = default;
};

using Pixels = std::vector<std::uint32_t, PixelMemory<std::uint32_t>>;

}  // namespace engine
