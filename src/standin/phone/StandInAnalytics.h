/*
 * Writes what the game would report to an analytics service to the log instead.
 */
#pragma once

#include <array>

#include "core/Log.h"
#include "shell/phone/Analytics.h"

namespace game {

class StandInAnalytics : public Analytics {
 public:
  void Initialize() override { LogInfo("analytics: started"); }
  void TrackAdRevenue(const std::string& mediationName) override {
    LogInfo("analytics: tracks the revenue of " + mediationName);
  }
  void SendRewardedAdEvent(AdAction action, const std::string&, const std::string&) override {
    // Indexed by the value of AdAction, so the order must follow the enum; at() throws for a value
    // past the fourth.
    constexpr std::array kActions{"shown", "failed to show", "clicked", "reward received"};
    LogInfo(std::string("analytics: advert ") + kActions.at(static_cast<std::size_t>(action)));
  }
};

}  // namespace game
