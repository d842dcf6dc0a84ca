#pragma once

#include "core/DateTime.h"

namespace game {

// The device's clocks, for all code. A program that steps its frames by hand takes the clock over with Hold()
// and moves it with Advance(); wall and monotonic time then move together.
class Clock {
 public:
  static DateTime UtcNow();
  static DateTime LocalNow();
  // How far the device's time zone is ahead of UTC at present.
  static TimeSpan UtcOffset();
  // The time since some fixed moment. It never goes back, even when the wall clock is set.
  static TimeSpan Monotonic();

  static void Hold(DateTime utcNow);
  static void Advance(TimeSpan span);
  static void Release();
  static bool IsHeld();
};

}  // namespace game
