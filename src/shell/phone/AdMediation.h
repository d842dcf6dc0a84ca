#pragma once

#include <string>

#include "core/Signal.h"

namespace game {

// The client of the service that finds rewarded videos and shows them in a full-screen view of its own.
class AdMediation {
 public:
  virtual ~AdMediation() = default;
  // The client's name as the analytics service spells it.
  virtual std::string Name() const = 0;

  virtual void SetSdkKey(const std::string& key) = 0;
  virtual void SetUserID(const std::string& id) = 0;
  virtual void SetHasUserConsent(bool hasConsent) = 0;
  virtual void Initialize() = 0;
  virtual bool IsInitialized() const = 0;
  Signal<> OnInitialized;

  virtual void LoadRewardedAd(const std::string& adUnit) = 0;
  virtual bool IsRewardedAdReady(const std::string& adUnit) const = 0;
  virtual void ShowRewardedAd(const std::string& adUnit) = 0;

  struct Event {
    std::string AdUnit;
    std::string Error = {};  // only of the two failures
  };
  Signal<const Event&> OnLoaded;
  Signal<const Event&> OnLoadFailed;
  Signal<const Event&> OnDisplayed;
  Signal<const Event&> OnDisplayFailed;
  Signal<const Event&> OnClicked;
  Signal<const Event&> OnRewardReceived;
  Signal<const Event&> OnHidden;
};

}  // namespace game
