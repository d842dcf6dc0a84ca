#pragma once

#include "ui/kit/Kit.h"

namespace game {

// The id and the recovery code with which a guest gets the account back on another device. The code is a secret: its
// look shows only dots, and only the clipboard gets it.
class UIAccountInfoPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void Open() override;

 private:
  void OnClickCopyID();
  void OnClickCopyCode();

  Weak<Label> m_textID;
};

}  // namespace game
