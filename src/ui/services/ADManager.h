#pragma once

#include <functional>
#include <memory>

#include "core/Singleton.h"
#include "protocol/growth/AD.h"

namespace game {

class MediationAD;

// How a screen offers a video in return for a reward:
//
//   Ads().ShowRewardBasedVideoAd(protocol::ADType::FastAutoBattle, Alive(this, [this] { Buy(true); }));
//
// The screen then asks the server for the reward. How often that is allowed says Player().IsAdViewable(); nothing is
// counted here.
class ADManager : public TMonoSingleton<ADManager> {
 public:
  ADManager();
  ~ADManager() override;

  // Starts the provider, which first asks for the player's consent. A second call does nothing.
  void ManualInitialize();
  bool IsInitialized() const { return m_currentAD != nullptr; }

  bool CanShowRewardBasedVideoAd() const;
  // onSuccess runs once when the video was watched up to its reward, and in no other case. The loading overlay and the
  // toast for a missing video are taken care of.
  void ShowRewardBasedVideoAd(protocol::ADType adType, std::function<void()> onSuccess);
  // The same after the question whether the player wants to watch a video.
  void AskAndShowVideo(protocol::ADType adType, std::function<void()> onSuccess);

 private:
  std::unique_ptr<MediationAD> m_currentAD;
};

inline ADManager& Ads() { return *ADManager::Instance(); }

}  // namespace game
