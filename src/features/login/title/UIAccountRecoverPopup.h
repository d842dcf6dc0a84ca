#pragma once

#include "engine/controls/InputField.h"
#include "ui/UIPopup.h"

namespace game {

// Brings an account from another device here, by its ID and the code that its options show.
class UIAccountRecoverPopup : public Popup<UIType::kAccountRecover> {
 public:
  void Bind(engine::Binder& b) override;

 protected:
  void OpenInit() override;
  void CloseAction() override;

 private:
  void OnClickOK();

  engine::Weak<engine::InputField> m_inputFieidID;
  engine::Weak<engine::InputField> m_inputFieldCode;
};

}  // namespace game
