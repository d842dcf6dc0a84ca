#pragma once

#include <string>

namespace game {

// The client of the service that counts how the game and its adverts are used.
class Analytics {
 public:
  enum class AdAction { kShown, kFailedToShow, kClicked, kRewardReceived };

  virtual ~Analytics() = default;
  virtual void Initialize() = 0;
  // From now on the service learns from that mediation client what each advert has earned.
  virtual void TrackAdRevenue(const std::string& mediationName) = 0;
  virtual void SendRewardedAdEvent(AdAction action, const std::string& mediationName, const std::string& adUnit) = 0;
};

}  // namespace game
