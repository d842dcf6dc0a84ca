/*
 * Keeps the identity of the last sign-in and hands it to the network client. SignIn() and
 * SignInAsLastAppleUser() both end in Enter(), which fills the fields that UseIdentity() sends, so
 * UseIdentity() belongs after one of them. IsLogined() compares m_signedIn with the platform of
 * the player's account. Apple's user id is also kept in the preferences, where later runs find it.
 */
#include "ui/start/PlatformManager.h"

#include <memory>

#include "core/Log.h"
#include "engine/base/Preferences.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "shell/StringBagStorage.h"
#include "shell/UserManager.h"
#include "shell/phone/Phone.h"
#include "ui/UIManager.h"

namespace game {
namespace {

using protocol::PlatformType;
using Kind = SignIn::Result::Kind;

constexpr std::string_view kAppleUser = "AppleSignUserID";

// A plain cast, so both enums must keep the same numbers for the same platforms.
SignInPlatform ServiceOf(PlatformType platform) { return static_cast<SignInPlatform>(platform); }

}  // namespace

bool PlatformManager::IsSupported(PlatformType platform) {
  return Phone<game::SignIn>()->IsSupported(ServiceOf(platform));
}

void PlatformManager::Enter(PlatformType platform, const std::string& id, const std::string& token) {
  m_signedIn = platform;
  UserID = id;
  AccessToken = token;
  if (platform != PlatformType::kApple) return;
  engine::Prefs().SetString(kAppleUser, id);
  engine::Prefs().Flush();
}

void PlatformManager::SignIn(PlatformType platform, bool isSilent, std::function<void()> done, Failed failed) {
  // Cleared before the answer comes, so IsLogined() is false while a sign-in runs and after one
  // that fails. UserID and AccessToken keep their old values until Enter().
  m_signedIn = {};
  Ui().OnLoadingActive(true);
  Phone<game::SignIn>()->Start(ServiceOf(platform), isSilent, [=, this](const game::SignIn::Result& result) {
    Ui().OnLoadingActive(false);  // whoever asked may be gone with his scene
    if (result.What == Kind::kOk) {
      Enter(platform, result.ID, result.Token);
      return done();
    }
    LogInfo("no sign-in: " + result.Error);
    if (result.What != Kind::kFailed) return failed(result.What);
    Ui().Ask({.message = Texts().GetString("error_message_network1"),
              .okText = Texts().GetString("error_message_network1_button"),
              .ok = [=, this] { SignIn(platform, isSilent, done, failed); },
              .closeButton = true});
  });
}

bool PlatformManager::SignInAsLastAppleUser() {
  const std::string id = engine::Prefs().GetString(kAppleUser);
  if (id.empty()) return false;
  Enter(PlatformType::kApple, id, {});
  return true;
}

void PlatformManager::UseIdentity(PlatformType platform) const {
  // An empty token is sent as a Text without a value, not as an empty string.
  Api().SetPlatformLogin(platform, UserID, AccessToken.empty() ? Text() : Text(AccessToken));
}

bool PlatformManager::IsLogined() const {
  // The first test matters when the account's platform has the default value too: without it, a
  // run with no sign-in would count as signed in.
  return m_signedIn != PlatformType{} && m_signedIn == Player().PlatformInfo->PlatformType;
}

void PlatformManager::LogOutPlatform(bool resetClientData) {
  const PlatformType platform = Player().PlatformInfo->PlatformType;
  // Other platforms need no sign-out and go straight to ReturnToFormerPlatform().
  if (platform == PlatformType::kGoogle || platform == PlatformType::kApple) {
    Phone<game::SignIn>()->SignOut(ServiceOf(platform));
    m_signedIn = {};
    if (resetClientData) {
      UserManager::Instance()->ResetUserData();
      ForgetShops();
      // The identity before the last sign-in may be the same one, and the next player must not log in with it.
      return ForgetPlatform();
    }
  }
  ReturnToFormerPlatform();
}

engine::Task PlatformManager::AppleLoginCheck() {
  // Shared with the callbacks because the handler for a revoked sign-in stays set after this task
  // has ended and may still write to it.
  const auto isAnswered = std::make_shared<bool>(false);
  // The player may play on, but the next start no longer signs in with Apple.
  Phone<game::SignIn>()->SetRevokedHandler([isAnswered] {
    engine::Prefs().Remove(kAppleUser);
    UserManager::Instance()->ClearPaltform();
    *isAnswered = true;
  });
  // A stored id is only checked with Apple. Without one, a silent sign-in tries to find the user.
  // Every answer, good or bad, ends the wait.
  if (const std::string id = engine::Prefs().GetString(kAppleUser); !id.empty()) {
    Phone<game::SignIn>()->AskCredential(id, [=, this](game::SignIn::Credential credential) {
      using enum game::SignIn::Credential;
      if (credential == kRevoked || credential == kNotFound) UserManager::Instance()->ResetUserData();
      // Only the id is filled in. m_signedIn stays as it was, so this check does not make
      // IsLogined() true.
      if (credential == kAuthorised) UserID = id;
      *isAnswered = true;
    });
  } else {
    Phone<game::SignIn>()->Start(SignInPlatform::kApple, true, [=, this](const game::SignIn::Result& result) {
      if (result.What == Kind::kOk) {
        UserID = result.ID;
        engine::Prefs().SetString(kAppleUser, UserID);
      }
      *isAnswered = true;
    });
  }
  const auto isOver = [isAnswered] { return *isAnswered; };
  co_await engine::Until(isOver);
}

}  // namespace game
