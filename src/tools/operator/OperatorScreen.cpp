/*
 * Brings up everything the operator's scene needs and then starts it. The order matters: the
 * blueprint folders come first, then design data, texts and client version, because
 * ValidateSceneMaster::Begin() reads the data and the version. The network callbacks are wired
 * before Begin() too, as it may start talking to a game server.
 */
#include "tools/operator/OperatorScreen.h"

#include "core/Folders.h"
#include "core/Numbers.h"
#include "engine/Scene.h"
#include "engine/base/Resources.h"
#include "net/client/NetworkConfig.h"
#include "net/client/Screens.h"
#include "shell/TextLoaders.h"
#include "ui/UIRoot.h"

namespace game {
namespace {

// A failed sign-in shows the game's own popups. They lead nowhere, since there is no other scene.
void WireNetwork() {
  Screens::Loading = [](bool isActive) { Ui().OnLoadingActive(isActive); };
  Screens::Ask = [](MessageSettings popup) { Ui().Ask(std::move(popup)); };
  Screens::ToLogin = [] {};
  Screens::SignOut = [] {};
}

}  // namespace

OperatorScreen::OperatorScreen(const std::filesystem::path& settingsFile) {
  for (const char* looks : {"content/characters", "src/ui", "src/tools/looks", "src/tools/operator"}) {
    engine::AddBlueprintFolder(ProjectPath(looks));
  }
  LocalBundleLoader bundles;
  LogicDataManager::Instance()->LoadLogicData(bundles, LoadedFrom::kRecordSets);
  Texts().Load(bundles);
  // Without a Version.txt the version is an empty text, and the start goes on.
  NetworkConfig::ClientVersion = Trim(engine::Resources::Read("Version.txt").value_or(""));
  WireNetwork();

  Node& scene = engine::OpenScene("ValidateSceneMaster");
  Ui().InitUI(*scene.GetAllBelow<UIRoot>().front(), {{UIType::kMessagePopup, "CanvasPopup/UIMessagePopup"}});
  m_master = scene.Get<ValidateSceneMaster>().Get();
  m_master->Begin(settingsFile);
}

}  // namespace game
