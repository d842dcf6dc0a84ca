#pragma once

#include "engine/controls/Label.h"
#include "protocol/core/Platform.h"
#include "ui/UIPopup.h"

namespace game {

// How the player wants to sign in. A guest is warned first.
class UIPlatformPopup : public Popup<UIType::kPlatform> {
 public:
  void Bind(engine::Binder& b) override;
  bool OnBackPressed() override;
  bool CheckBackgroundClose() override { return false; }

 protected:
  void OpenInit() override { OnActivePanel(false); }

 private:
  void OnActivePanel(bool isGuest);
  void OnClickLogin(protocol::PlatformType platform);
  void OnClickGuestLogin();

  engine::Weak<engine::Label> m_textTitle;
  engine::Weak<engine::Node> m_guestPanelGo;
  engine::Weak<engine::Node> m_choiceGo;
  engine::Weak<engine::Node> m_buttonAppleLogin;
};

}  // namespace game
