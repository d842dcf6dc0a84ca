#pragma once

#include "engine/InputField.h"
#include "ui/UIPopup.h"

namespace game {

// The new player's first own name, in place of the one that the server gave.
class UINicknamePopup : public Popup<UIType::kNickname> {
 public:
  void Bind(engine::Binder& b) override;
  bool CheckBackgroundClose() override { return false; }

 protected:
  void OpenInit() override;

 private:
  void ValidateNickname();
  void OnClickRefresh();
  void OnClickOk();
  void OnClickClose();

  engine::Weak<engine::InputField> m_inputField;
  engine::Weak<engine::Node> m_okOff;
  engine::Weak<engine::Node> m_okOn;
};

}  // namespace game
