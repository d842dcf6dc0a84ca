#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

// Allocates large memory pages where it can: small ones come from the system one by one, which may take longer than the
// painting.
void* AllocatePixels(std::size_t bytes);
void FreePixels(void* pixels);

// The allocator of a vector that does not clear its pixels, since all of them will be painted.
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
