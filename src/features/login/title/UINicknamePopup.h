#pragma once

#include "ui/kit/Kit.h"
#include "ui/kit/UIInputFieldChecker.h"

namespace game {

// The new player's first own name, in place of the one that the server gave.
class UINicknamePopup : public Popup<UIType::kNickname> {
 public:
  void Bind(Binder& b) override;
  bool OnBackPressed() override;
  bool CheckBackgroundClose() override { return false; }

 protected:
  void OpenInit() override;
  void CloseAction() override;

 private:
  void OnClickRefresh();
  void OnClickOk();
  void OnClickClose();

  Weak<UIInputFieldChecker> m_inputField;
};

}  // namespace game
