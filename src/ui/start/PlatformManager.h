#pragma once

#include <functional>
#include <string>

#include "core/Singleton.h"
#include "engine/Task.h"
#include "protocol/core/Platform.h"
#include "shell/phone/SignIn.h"

namespace game {

// Who the player is on the sign-in platforms. The game account of that identity is the network client's affair:
//
//   Platforms().SignIn(PlatformType::kGoogle, false, [] { Platforms().UseIdentity(PlatformType::kGoogle); }, failed);
class PlatformManager : public TMonoSingleton<PlatformManager> {
 public:
  using Failed = std::function<void(SignIn::Result::Kind)>;

  // The account of a platform was loaded in the options: the next login uses it without asking.
  inline static bool IsIngamePlatformLogin = false;

  std::string UserID;       // of the last successful sign-in
  std::string AccessToken;  // empty when the stored id of Apple's was enough

  static bool IsSupported(protocol::PlatformType platform);
  // When the platform does not answer, the player is asked whether to try again. `failed` hears of all other failures.
  void SignIn(protocol::PlatformType platform, bool isSilent, std::function<void()> done, Failed failed);
  // Signs in with Apple as the last user, without asking. False when nobody has signed in with Apple here.
  bool SignInAsLastAppleUser();
  // The next requests about a platform speak of whoever has just signed in. LogOutPlatform() takes that back.
  void UseIdentity(protocol::PlatformType platform) const;
  // Whether the platform of the player's account has been signed in to in this run.
  bool IsLogined() const;
  // Signs out of the account's platform. With resetClientData the device forgets the account too.
  void LogOutPlatform(bool resetClientData);

  // Called before the login screen opens: signs out an account whose Apple identity is no longer valid.
  engine::Task AppleLoginCheck();

 private:
  void Enter(protocol::PlatformType platform, const std::string& id, const std::string& token);

  protocol::PlatformType m_signedIn{};
};

inline PlatformManager& Platforms() { return *PlatformManager::Instance(); }

}  // namespace game
