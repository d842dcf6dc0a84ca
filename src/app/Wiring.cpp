/*
 * Fills the hooks through which network, battle and story code reach screens, texts and managers
 * that they do not include themselves. WireFloors() only stores functions; the work happens when
 * one of them is called. Values that come later, such as the client version, are therefore read at
 * the time of the call.
 */
#include "app/Wiring.h"

#include "engine/base/Device.h"
#include "features/campaign/story/DialogManager.h"
#include "features/campaign/tutorial/TutorialManager.h"
#include "features/content/dispatch/UIDispatchGradePopup.h"
#include "gamedata/tables/CharacterData.h"
#include "net/client/NetworkConfig.h"
#include "net/client/Screens.h"
#include "player/PlayerBattleServices.h"
#include "shell/StringBagStorage.h"
#include "ui/SceneManager.h"
#include "ui/Story.h"
#include "ui/UIManager.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/start/PlatformManager.h"
#include "ui/start/ServerStatus.h"

namespace game {
namespace {

void WireBrowser() {
  engine::OnUrlNotOpened = [] { Ui().ShowToastMessage("error_message_browser"); };
}

void WireNetwork() {
  Screens::Loading = [](bool isActive) { Ui().OnLoadingActive(isActive); };
  Screens::TouchEnable = [] { Ui().TouchEnable(); };
  Screens::Ask = [](MessageSettings popup) { Ui().Ask(std::move(popup)); };
  Screens::Toast = [](std::string_view key) { Ui().ShowToastMessage(key); };
  Screens::ToLogin = [] { Scenes().ChangeScene(SceneType::kLogin); };
  Screens::LeaveMainScene = [] {
    // In any other scene the call does nothing, so a visit to the login scene is not started over.
    if (Scenes().CurrentScene() == SceneType::kMain) Screens::ToLogin();
  };
  Screens::SignOut = [] { Platforms().LogOutPlatform(true); };
  Screens::ShowReward = [](Ref<protocol::RewardResultInfo> reward, std::function<void()> then) {
    // If the reward screen does not open, nobody else would call `then`, so it runs here at once.
    // The route gets a copy for that reason, and the check keeps an empty function from being
    // called, which would throw.
    if (!Ui().Open(RewardRoute{.Reward = std::move(reward), .Equipment = {}, .Then = then}) && then) then();
  };
  Screens::DispatchGradeUp = [](int preGrade, int preClearCount) {
    if (const auto popup = Ui().Open<UIDispatchGradePopup>()) popup->SetLevelUp(preGrade, preClearCount);
  };
}

void WireBattles() {
  PlayerBattleServices& services = BattleServicesOfPlayer();
  services.NameOfCharacter = [](const CharacterData& character) { return Texts().GetString(character.Name); };
  // The version is still unread while this is wired, as the first scene reads it.
  services.VersionOfClient = [] { return NetworkConfig::ClientVersion.Str(); };
  // The function itself is stored, not its result, so each call asks for the current version.
  services.VersionOfBundles = ServerStatus::GetAssetBundleVersion;
}

void WireStory() {
  // The story is filled completely before TellStory() hands it over.
  Story story;
  story.StartTutorial = [](StartType type, int index) { return Tutorials().CheckAndStartTutorial(type, index); };
  story.IsTutorialShowing = [] { return Tutorials().IsShowingTutorial(); };
  story.TutorialStepDone = [] { Tutorials().SetTutorialPass(); };
  story.PlayDialogue = OpenDialogue;
  TellStory(story);
}

}  // namespace

void WireFloors() {
  WireBrowser();
  WireNetwork();
  WireBattles();
  WireStory();
}

}  // namespace game
