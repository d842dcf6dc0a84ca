/*
 * Starts a small version of the game that can play a dialogue and little else. Open loads the
 * data, creates the managers, opens the scene and then presses the start button itself. Each press
 * looks up the dialogue by the two public fields, reports whether it exists and, if so, plays it.
 */
#include "features/campaign/story/DialogMain.h"

#include <algorithm>
#include <array>

#include "engine/Scene.h"
#include "features/campaign/story/DialogManager.h"
#include "features/campaign/story/UIDialog.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/ChapterInfoData.h"
#include "gamedata/tables/ContentLimitData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "shell/SoundManager.h"
#include "shell/SystemManager.h"
#include "shell/TextLoaders.h"
#include "shell/UserManager.h"
#include "ui/UIRoot.h"

namespace game {
namespace {

const RegisterClass<DialogMain> kClass;

// Reads the packaged files, so that a changed dialogue can be seen without a build.
void LoadDialogSceneData() {
  // Load steps for other tables are skipped, so code reached from the preview can rely on these
  // four alone.
  constexpr std::array kTables{GameConstantsDataStorage::kSource.File, ContentLimitDataStorage::kSource.File,
                               DialogueDataStorage::kSource.File, ChapterInfoDataStorage::kSource.File};
  TextResourcesLoader loader;
  for (const auto& step : LogicDataManager::Create().LoadSteps()) {
    // The steps run in the order LoadSteps gives them, not in the order of this list.
    if (std::ranges::count(kTables, step.Source.File) > 0) step.Run(loader, LoadedFrom::kPropertyList);
  }
  StringBagStorage::Create().Load(loader);
}

}  // namespace

void DialogMain::Open(StartType dialogStartType, int index) {
  // Data comes before the managers, and both before the scene, whose start button needs the
  // tables, the texts and the dialogue screen.
  LoadDialogSceneData();
  UserManager::Create();
  SystemManager::Create();
  SoundManager::Create();
  ClientDataManager::Create();
  UIManager::Create();
  // Set before anything plays, so that EndDialog stores no seen mark from here.
  DialogManager::Create().IsDialogScene = true;

  Node& scene = engine::OpenScene("DialogMain");
  // The scene must contain a UIRoot. The dialogue is the one screen registered with it.
  Ui().InitUI(*scene.GetAllBelow<UIRoot>().at(0), {{UIType::kDialog, "Canvas/UIDialog"}});
  DialogMain& preview = *scene.Get<DialogMain>();
  // Both fields must be set before the button is pressed, because the handler reads them.
  preview.DialogStartType = dialogStartType;
  preview.Index = index;
  preview.OnClickStartButton();
}

void DialogMain::Bind(Binder& b) {
  b("m_textDialogue", m_textDialogue).On("OnClickStartButton", &DialogMain::OnClickStartButton);
}

void DialogMain::OnClickStartButton() {
  // Passing true ignores seen marks, so a dialogue already seen in the game can still be played.
  const bool exists = Dialogs().CheckDialog(DialogStartType, Index, true);
  const char* key = exists ? "ui_dialog_preview" : "ui_dialog_preview_missing";
  m_textDialogue->SetText(Texts().GetString(key, static_cast<int>(DialogStartType), std::to_string(Index)));
  // The empty action means that nothing follows when the dialogue ends.
  if (exists) Ui().Open<UIDialog>()->SetInfo(Dialogs().DialogueData(), {});
}

}  // namespace game
