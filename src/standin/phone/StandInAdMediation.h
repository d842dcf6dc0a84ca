#pragma once

#include <functional>
#include <vector>

#include "engine/Weak.h"
#include "shell/phone/AdMediation.h"

namespace game {

// Settings: standin.advert-load is ok or fail; standin.advert is watched, watchedInBackground, closedEarly or
// displayFailed.
class StandInAdMediation : public AdMediation, public engine::Watched {
 public:
  std::string Name() const override { return "stand-in"; }
  void SetSdkKey(const std::string& key) override;
  void SetUserID(const std::string& id) override;
  void SetHasUserConsent(bool hasConsent) override;
  void Initialize() override;
  bool IsInitialized() const override { return m_isInitialized; }

  void LoadRewardedAd(const std::string& adUnit) override;
  bool IsRewardedAdReady(const std::string&) const override { return m_isReady; }
  void ShowRewardedAd(const std::string& adUnit) override;

 private:
  using Steps = std::vector<std::function<void()>>;

  Steps StepsOf(const std::string& outcome, const std::string& adUnit);
  // One step in each frame, beginning with the next.
  void Play(Steps steps);

  bool m_isInitialized = false;
  bool m_isReady = false;
};

}  // namespace game
