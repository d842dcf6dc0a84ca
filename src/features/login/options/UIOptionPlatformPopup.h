#pragma once

#include "core/Signal.h"
#include "protocol/core/Platform.h"
#include "ui/kit/Kit.h"

namespace game {

// Links a guest's account to Google or Apple, or loads the account that is linked there already. Whoever is signed in
// can sign out here.
class UIOptionPlatformPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void Open() override;
  void Close() override;

  // From the sign-in on, the client takes the account for a linked one. If the link does not come about, this makes it
  // a guest's again: otherwise the recovery code would be hidden, and signing out would wipe the only key to it.
  void GiveUpLink();

  Signal<> Linked;

 private:
  void OnClickLogin(protocol::PlatformType platform);
  void OnClickLogoutPlatform();

  void OnPlatformProcess(protocol::PlatformType platform);
  void FindOutWhoseLink(protocol::PlatformType platform);
  void LinkAccount(protocol::PlatformType platform);
  void OnLinked(protocol::PlatformType platform);
  void AskToLoadAccount();
  void LoadAccount();
  void OnRefused();

  Weak<Label> m_textTitle;
  Weak<Node> m_buttonGoogleLogin;
  Weak<Node> m_buttonAppleLogin;
  Weak<Node> m_buttonGoogleLogout;
  Weak<Node> m_buttonAppleLogout;
  bool m_isLinking = false;  // between the sign-in and the server's last answer
};

}  // namespace game
