/*
 * Gives wall and monotonic time either from the system's clocks or, while held, from two stored
 * tick counts that only Hold and Advance move.
 */
#include "core/Clock.h"

#include <atomic>
#include <chrono>
#include <ctime>

namespace game {
namespace {

std::atomic<bool> s_held = false;
std::atomic<std::int64_t> s_wall = 0;       // ticks, while held
std::atomic<std::int64_t> s_monotonic = 0;  // ticks, while held

template <class Source>
std::int64_t TicksOf() {
  // A tick is 100 nanoseconds, so one second gives 10,000,000.
  return std::chrono::duration_cast<std::chrono::nanoseconds>(Source::now().time_since_epoch()).count() / 100;
}

}  // namespace

DateTime Clock::UtcNow() {
  if (s_held) return {s_wall};
  return {DateTime::UnixEpoch().Ticks + TicksOf<std::chrono::system_clock>()};
}

DateTime Clock::LocalNow() { return UtcNow() + UtcOffset(); }

TimeSpan Clock::UtcOffset() {
  const std::time_t seconds = UtcNow().UnixSeconds();
  std::tm local{};
  localtime_r(&seconds, &local);
  return TimeSpan::FromSeconds(local.tm_gmtoff);
}

TimeSpan Clock::Monotonic() { return {s_held ? s_monotonic.load() : TicksOf<std::chrono::steady_clock>()}; }

void Clock::Hold(DateTime utcNow) {
  // A second Hold sets the wall time anew but leaves monotonic time where it was, so that it does
  // not jump.
  if (!s_held) s_monotonic = TicksOf<std::chrono::steady_clock>();
  s_wall = utcNow.Ticks;
  // Set last, so that a reader who sees the flag also finds both times filled in.
  s_held = true;
}

void Clock::Advance(TimeSpan span) {
  s_wall += span.Ticks;
  s_monotonic += span.Ticks;
}

void Clock::Release() { s_held = false; }

bool Clock::IsHeld() { return s_held; }

}  // namespace game
