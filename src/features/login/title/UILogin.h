#pragma once

#include <string>

#include "protocol/core/Platform.h"
#include "shell/phone/SignIn.h"
#include "ui/kit/Kit.h"

namespace game {

// The login screen leads from the first tap to the main scene, as a guest or as somebody whom a sign-in platform knows.
class UILogin : public Screen<UIType::kLogin> {
 public:
  void Bind(Binder& b) override;
  bool OnBackPressed() override;

  // Logs in with the account that was typed, else with the one of this device. Without either it makes a guest's, and
  // waits for one more tap.
  void LogIn();
  // `isSilent` is for an account that is linked already: the platform asks the player nothing.
  void SignInWith(protocol::PlatformType platform, bool isSilent);

  void SetCurrentServer(int index);
  static std::string ServerName(int index);
  // Call this when the player has accepted the terms: his next tap begins the game.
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
  void OnSignInFailed(SignIn::Result::Kind why, bool isSilent);
  void LoadLinkedAccount();
  void LogInAndLink(protocol::PlatformType platform);
  void Link(protocol::PlatformType platform);

  Weak<Label> m_versionText;
  Weak<Label> m_textServer;
  Weak<Node> m_touchScreen;
  Weak<Node> m_touchFirstLoginScreen;
  Weak<Node> m_accountRecoverGo;
  int m_currentServer = 0;            // its index; a new account begins on this server
  protocol::PlatformType m_toLink{};  // the new account is linked to it after its first login
};

}  // namespace game
