#pragma once

#include "ui/kit/Kit.h"

namespace game {

// Asks for a good word in the store.
class UIRateUsPopup : public Popup<UIType::kRateUS> {
 public:
  void Bind(Binder& b) override;

  // Once on each device, when the player has got far enough.
  static void OfferOnce();

 private:
  void OnClickRate();
};

}  // namespace game
