#pragma once

#include "ui/UIPopup.h"
#include "ui/kit/Tap.h"

namespace game {

// A popup that also plays the sound of a button whenever it is told to close: by its close button, by the back key or
// by a tap beside it. Derive from Popup<UIType::..., UIClickingPopup>.
class UIClickingPopup : public UIPopup {
 public:
  void Close() override {
    Accept();
    UIPopup::Close();
  }
};

}  // namespace game
