#pragma once

#include "shell/phone/SignIn.h"

namespace game {

// Settings: standin.sign-in and standin.silent-sign-in are ok:NAME, cancelled, noAccount or failed:TEXT,
// standin.credential is authorised, revoked, notFound, error or revokedLater, which is authorised now and revoked
// half a minute later; standin.apple=1 makes this a device of Apple's.
class StandInSignIn : public SignIn {
 public:
  bool IsSupported(SignInPlatform platform) const override;
  void Start(SignInPlatform platform, bool isSilent, std::function<void(const Result&)> done) override;
  void SignOut(SignInPlatform platform) override;
  void AskCredential(const std::string& id, std::function<void(Credential)> done) override;
  void SetRevokedHandler(std::function<void()> handler) override { m_onRevoked = std::move(handler); }

 private:
  std::function<void()> m_onRevoked;
};

}  // namespace game
