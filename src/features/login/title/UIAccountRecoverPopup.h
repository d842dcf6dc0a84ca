#pragma once

#include "ui/kit/Kit.h"

namespace game {

// Brings an account from another device here, by its ID and the code that its options show.
class UIAccountRecoverPopup : public Popup<UIType::kAccountRecover> {
 public:
  void Bind(Binder& b) override;

 protected:
  void OpenInit() override;
  void CloseAction() override;

 private:
  void OnClickOK();

  Weak<InputField> m_inputFieldID;
  Weak<InputField> m_inputFieldCode;
};

}  // namespace game
