#pragma once

#include "ui/UIPopup.h"
#include "ui/kit/UIInputFieldChecker.h"

namespace game {

// The new player's first own name, in place of the one that the server gave.
class UINicknamePopup : public Popup<UIType::kNickname> {
 public:
  void Bind(engine::Binder& b) override;
  bool CheckBackgroundClose() override { return false; }

 protected:
  void OpenInit() override;

 private:
  void OnClickRefresh();
  void OnClickOk();
  void OnClickClose();

  engine::Weak<UIInputFieldChecker> m_inputField;
};

}  // namespace game
