#pragma once

#include <vector>

#include "core/Signal.h"

namespace game {

// Tells the analytics service what becomes of each rewarded video.
class RewardedAdAnalyticsBridge {
 public:
  // Only the first call has an effect.
  void InitRewardedAdAndRevenueTracking();

 private:
  void SubscribeRewardedCallbacks();

  std::vector<Connection> m_subscriptions;
};

}  // namespace game
