#pragma once

#include "net/client/MessageSettings.h"
#include "ui/kit/Kit.h"

namespace game {

class UIMessagePopup;

// A message over a popup that does not join the stack of popups. Each scene has one, and the popup that uses it hands
// it the back key:
//
//   Ui().MessageInPopup().Open();
//   Ui().MessageInPopup().SetMessagePopup({.message = text});
class UIMessagePopupInPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void Open() override;
  void Close() override;

  // Whatever the settings say, it shows rich text and has a close button, which means cancel.
  void SetMessagePopup(MessageSettings settings);

 private:
  Weak<UIMessagePopup> m_popup;
};

}  // namespace game
