#pragma once

#include "ui/kit/Kit.h"

namespace game {

// Asks the player to rate the game in the store.
class UIRateUsPopup : public Popup<UIType::kRateUS> {
 public:
  void Bind(Binder& b) override;
  bool CheckBackgroundClose() override { return false; }  // it does not come back

  // Opens the popup once on each device, when the player has got far enough.
  static void OfferOnce();

 private:
  void OnClickRate();
};

}  // namespace game
