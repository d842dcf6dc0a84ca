/*
 * Works out all it shows from one span, the server's time less the time of the last claim.
 */
#include "features/campaign/home/IdleBox.h"

#include <algorithm>

#include "core/Format.h"
#include "core/TimeUtility.h"
#include "player/ClientDataManager.h"

namespace game {

IdleBox IdleBox::OfPlayer() {
  return IdleBox(TimeUtility::ServerBaseUtcNow() - Player().LastAutoBattleRewardClaimTime);
}

int IdleBox::Stage(const List<int>& minutes) const {
  // The index of the first step not reached is the number of steps reached, so the steps must
  // ascend. With steps 10, 30 and 60, exactly 30 minutes give 2.
  const auto next = std::find_if(minutes.begin(), minutes.end(),
                                 [this](int step) { return m_filling < TimeSpan::FromMinutes(step); });
  return next == minutes.end() ? kFull : static_cast<int>(next - minutes.begin());
}

std::string IdleBox::TimeText(int limitSeconds) const {
  // A negative span shows as zero. Hours do not wrap into days.
  const TimeSpan shown = std::clamp(m_filling, TimeSpan(), TimeSpan::FromSeconds(limitSeconds));
  return Format("{0:D2}:{1:D2}:{2:D2}", shown.TotalHours(), shown.TotalMinutes() % 60, shown.TotalSeconds() % 60);
}

}  // namespace game
