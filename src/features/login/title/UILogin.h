#pragma once

#include <string>

#include "protocol/core/Platform.h"
#include "shell/phone/SignIn.h"
#include "ui/kit/Kit.h"

namespace game {

// From the first tap to the main scene: as a guest, or as somebody known to a sign-in platform.
class UILogin : public Screen<UIType::kLogin> {
 public:
  void Bind(Binder& b) override;
  bool OnBackPressed() override;

  // With the typed account or that of this device; without any, a guest's is made.
  void LogIn();
  // Silently for an account that is linked already.
  void SignInWith(protocol::PlatformType platform, bool isSilent);

  void SetCurrentServer(int index);
  static std::string ServerName(int index);
  // The terms are accepted: the game may begin.
  void ShowTouchScreen();

 protected:
  void OnOpen() override;

 private:
  void OnClickLogin();
  void OnClickFirstLogin();
  void OnClickServer();
  void OnClickAccountRecover();

  void ShowFirstLogin();
  void OnSignedIn(protocol::PlatformType platform, bool isSilent);
  void OnSignInFailed(SignIn::Result::Kind why, protocol::PlatformType platform, bool isSilent);
  void LoadLinkedAccount();
  void LogInAndLink(protocol::PlatformType platform);
  void Link(protocol::PlatformType platform);

  Weak<Label> m_versionText;
  Weak<Label> m_textSever;
  Weak<Node> m_touchScreen;
  Weak<Node> m_touchFirstLoginScreen;
  Weak<Node> m_accountRecoverGo;
  int m_currentServer = 0;            // from 0; a new account begins there
  protocol::PlatformType m_toLink{};  // as soon as the new account has logged in
};

}  // namespace game
