#pragma once

#include "protocol/core/Platform.h"
#include "ui/kit/Kit.h"

namespace game {

// How the player wants to sign in. A guest is warned first.
class UIPlatformPopup : public Popup<UIType::kPlatform> {
 public:
  void Bind(Binder& b) override;
  bool OnBackPressed() override;
  bool CheckBackgroundClose() override { return false; }

 protected:
  void OpenInit() override { OnActivePanel(false); }

 private:
  void OnActivePanel(bool isGuest);
  void OnClickLogin(protocol::PlatformType platform);
  void OnClickGuestLogin();

  Weak<Label> m_textTitle;
  Weak<Node> m_guestPanelGo;
  Weak<Node> m_choiceGo;
  Weak<Node> m_buttonAppleLogin;
};

}  // namespace game
