/*
 * Gets pixel buffers from the heap, those of 2 MiB and more on whole large pages, and gives both
 * kinds back with free().
 */
#include "engine/draw/PixelMemory.h"

#include <sys/mman.h>

#include <cstdlib>
#include <new>

namespace engine {

void* AllocatePixels(std::size_t bytes) {
  constexpr std::size_t kLargePage = 2 << 20;
  const bool isLarge = bytes >= kLargePage;
  // aligned_alloc() wants a multiple of the alignment: 3 MiB become 4.
  const std::size_t whole = (bytes + kLargePage - 1) / kLargePage * kLargePage;
  void* const pixels = isLarge ? std::aligned_alloc(kLargePage, whole) : std::malloc(bytes);
  if (!pixels) throw std::bad_alloc();
  if (isLarge) madvise(pixels, whole, MADV_HUGEPAGE);  // only advice: without large pages everything works, but slower
  return pixels;
}

void FreePixels(void* pixels) { std::free(pixels); }

}  // namespace engine
