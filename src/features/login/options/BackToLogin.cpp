/*
 * Ends four choices in the login scene, after storing or forgetting what each needs. A new
 * language and a deleted account lead there at once, while a sign-out and a loaded account wait
 * half a second under the loading layer.
 */
#include "features/login/options/BackToLogin.h"

#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "shell/UserManager.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/start/PlatformManager.h"

namespace game {
namespace {

constexpr float kSecondsBeforeLeaving = 0.5F;

void StartOver() { Scenes().ChangeScene(SceneType::kLogin); }

// The loading layer keeps the player from going on with an account that the device has forgotten.
void StartOverSoon() {
  Ui().OnLoadingActive(true);
  Ui().SleepEndEvent(kSecondsBeforeLeaving, StartOver);
}

}  // namespace

void ChangeLanguage(SupportLanguage language) {
  Ui().OnLoadingActive(true);
  // Must come before the scene change, as the login scene goes by it.
  Texts().SetCurrentLanguage(language);
  ForgetShops();
  StartOver();
}

void SignOut() {
  Platforms().LogOutPlatform(true);
  StartOverSoon();
}

void ForgetDeletedAccount() {
  // A guest has no platform to sign out of, but the stored user data goes in either case.
  if (Platforms().IsLogined()) Platforms().LogOutPlatform(true);
  UserManager::Instance()->ResetUserData();
  StartOver();
}

void EnterLoadedAccount() {
  UserManager::Instance()->SetIngamePlatformLogin(static_cast<std::int32_t>(Player().PlatformInfo->PlatformType));
  PlatformManager::IsIngamePlatformLogin = true;
  StartOverSoon();
}

}  // namespace game
