#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/Signal.h"
#include "engine/Weak.h"
#include "shell/phone/AdConsent.h"
#include "ui/services/QORVAdController.h"

namespace game {

// The provider of rewarded videos. It settles the player's consent, and only then starts the mediation client.
class MediationAD : public engine::Watched {
 public:
  void Initialize();
  bool CanShowRewardBasedVideoAd() const { return m_controller.HasRewardedVideo(); }
  void ShowRewardBasedVideoAd(std::string_view placementName, std::function<void()> onSuccess);

 private:
  void OnConsentInfoUpdated(const std::string& error);
  void OnConsentAnswered(const AdConsent::Answer& answer);

  QORVAdController m_controller;
  Connection m_clientReady;
};

}  // namespace game
