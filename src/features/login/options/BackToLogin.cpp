#include "features/login/options/BackToLogin.h"

#include "battleview/EffectManager.h"
#include "features/login/options/DeviceOptions.h"
#include "player/ClientDataManager.h"
#include "shell/UserManager.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/start/PlatformManager.h"

namespace game {
namespace {

constexpr float kSecondsBeforeLeaving = 0.5F;

// The options are at their defaults again, so the frame rate and the rest must not stay as the player had set them.
void StartOver() {
  FollowOptions();
  Scenes().ChangeScene(SceneType::kLogin);
}

// The loading layer keeps the player from going on with an account that the device has forgotten.
void StartOverSoon() {
  Ui().OnLoadingActive(true);
  Ui().SleepEndEvent(kSecondsBeforeLeaving, StartOver);
}

}  // namespace

void ChangeLanguage(SupportLanguage language) {
  Ui().OnLoadingActive(true);
  Texts().SetCurrentLanguage(language);
  Player().ResetClientData();
  Effects().ClearAllEffects();  // some of them hold texts
  Scenes().ChangeScene(SceneType::kLogin);
}

void SignOut() {
  Platforms().LogOutPlatform(true);
  StartOverSoon();
}

void ForgetDeletedAccount() {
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
