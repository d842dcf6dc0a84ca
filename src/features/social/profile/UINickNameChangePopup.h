#pragma once

#include "ui/kit/Kit.h"
#include "ui/kit/UIInputFieldChecker.h"

namespace game {

// Lets the player buy another nickname. The field shows the confirm button only for a fit name that can be paid.
class UINickNameChangePopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void Open() override;

 private:
  void OnClickOk();

  Weak<UIInputFieldChecker> m_inputField;
};

}  // namespace game
