/*
 * Stands between the screens and the advert provider, which it creates once and keeps.
 * ManualInitialize has to run first: until then a request only takes the loading overlay away, and
 * onSuccess does not run.
 */
#include "ui/services/ADManager.h"

#include <utility>

#include "net/client/ErrorPolicy.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"
#include "ui/services/MediationAD.h"

namespace game {

// Defined here, where MediationAD is a complete type, which the unique_ptr needs to delete it.
ADManager::ADManager() = default;
ADManager::~ADManager() = default;

void ADManager::ManualInitialize() {
  if (m_currentAD) return;
  m_currentAD = std::make_unique<MediationAD>();
  m_currentAD->Initialize();
}

bool ADManager::CanShowRewardBasedVideoAd() const { return m_currentAD && m_currentAD->CanShowRewardBasedVideoAd(); }

void ADManager::ShowRewardBasedVideoAd(protocol::ADType adType, std::function<void()> onSuccess) {
  if (!m_currentAD) return Ui().OnLoadingActive(false);
  // The request for the reward would be dropped.
  if (ErrorPolicy::TakeDailyReset()) return ErrorPolicy::ResetRefreshDailyTime();
  // Raised before the provider is asked, because the provider lowers it again, at once when no
  // video is ready.
  Ui().OnLoadingActive(true);
  m_currentAD->ShowRewardBasedVideoAd(protocol::NameOf(adType), std::move(onSuccess));
}

void ADManager::AskAndShowVideo(protocol::ADType adType, std::function<void()> onSuccess) {
  Ui().Ask({.title = Texts().GetString("mn_ad_watch_title"),
            .message = Texts().GetString("mn_ad_watch_desc"),
            .ok = [adType, onSuccess] { Ads().ShowRewardBasedVideoAd(adType, onSuccess); },
            .cancelButton = true,
            .closeButton = true});
}

}  // namespace game
