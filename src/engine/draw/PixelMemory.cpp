#include "engine/draw/PixelMemory.h"

#include <malloc.h>
#include <sys/mman.h>

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <thread>

namespace engine {
namespace {

constexpr std::uintptr_t kPage = 4096;
constexpr std::uintptr_t kAhead = 31u << 20;  // malloc takes up to 32 MB from its own store

// Changes nothing that is there, so it doesn't matter who uses the memory meanwhile.
void Touch(std::uintptr_t begin, std::uintptr_t end) {
  constexpr std::uintptr_t kStep = 1u << 20;  // whoever else needs memory waits for one step only
  for (; begin < end; begin += kStep) {
    madvise(reinterpret_cast<void*>(begin), std::min(kStep, end - begin), MADV_POPULATE_WRITE);
  }
}

}  // namespace

void KeepPixelMemoryReady() {
  // What is given back stays with the program, and serves the next texture.
  [[maybe_unused]] static const bool keepsAll =
      mallopt(M_MMAP_THRESHOLD, 32 << 20) != 0 && mallopt(M_TRIM_THRESHOLD, 1 << 30) != 0;
  static std::uintptr_t ready = 0;  // malloc's store grows upwards: all below this is there
  void* const next = std::malloc(kAhead);
  const std::uintptr_t begin = reinterpret_cast<std::uintptr_t>(next) / kPage * kPage;
  std::free(next);
  if (begin == 0 || begin + kAhead / 2 <= ready) return;
  const std::uintptr_t from = std::max(begin, ready);
  ready = begin + kAhead;
  std::thread(Touch, from, ready).detach();
}

}  // namespace engine
