#pragma once

#include <chrono>
#include <ctime>

namespace game {

using ProcessorSeconds = std::chrono::duration<double>;

// The processor time of this thread alone, so that other work on the machine does not count.
inline ProcessorSeconds ProcessorTime() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

// The processor time of all threads of this program.
inline ProcessorSeconds ProcessorTimeOfAll() {
  timespec time{};
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
  return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

}  // namespace game
