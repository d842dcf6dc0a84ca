/*
 * Offers the rating popup, remembers in the device's preferences that it did, and leads to the
 * store.
 */
#include "ui/frame/UIRateUsPopup.h"

#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "net/client/NetworkConfig.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIRateUsPopup> kClass;

constexpr std::string_view kSeen = "kRateUsPopupSeenKey";
constexpr int kFromStage = 10301;

}  // namespace

void UIRateUsPopup::Bind(Binder& b) { b.On("OnClickRate", &UIRateUsPopup::OnClickRate); }

void UIRateUsPopup::OfferOnce() {
  if (Player().LastClearedStage < kFromStage || engine::Prefs().GetInt(kSeen) != 0) return;
  // Noted before the popup opens, so it is not offered again however the player leaves it. Stage
  // 10301 itself is already far enough.
  engine::Prefs().SetInt(kSeen, 1);
  Ui().Open(UIType::kRateUS);
}

void UIRateUsPopup::OnClickRate() {
  engine::OpenUrl(NetworkConfig::StoreURL);
  Close();
}

}  // namespace game
