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
  // How full the box looks, from 0 to kFull. Each of the times that it has not reached yet takes off a step.
  int Stage(const List<int>& minutes) const;
  bool IsAtLimit(int limitSeconds) const { return m_filling >= TimeSpan::FromSeconds(limitSeconds); }
  // How long the box has been filling, as "01:05:09"; at most the limit.
  std::string TimeText(int limitSeconds) const;

 private:
  TimeSpan m_filling;
};

}  // namespace game
