#pragma once

#include <string>

#include "core/DateTime.h"
#include "core/List.h"

namespace game {

// What the idle battle has earned since the player last emptied its box, as the client can tell: how long it has been
// earning. What is in the box, the server knows.
class IdleBox {
 public:
  static constexpr int kFull = 10;

  explicit IdleBox(TimeSpan filling) : m_filling(filling) {}
  static IdleBox OfPlayer();

  bool IsEmpty() const { return m_filling <= TimeSpan(); }
  // How full it looks, 0 to kFull; each of the minutes that it has not reached yet is a step below.
  int Stage(const List<int>& minutes) const;
  bool IsAtLimit(int limitSeconds) const { return m_filling >= TimeSpan::FromSeconds(limitSeconds); }
  // "01:05:09"; the limit once that is reached.
  std::string TimeText(int limitSeconds) const;

 private:
  TimeSpan m_filling;
};

}  // namespace game
