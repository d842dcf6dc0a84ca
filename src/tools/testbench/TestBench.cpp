/*
 * Brings the bench up in one go: blueprint folders, design data and texts from the local bundles,
 * the scene, its two screens, and at last the scene's TestMain, which gets the paths of the files.
 */
#include "tools/testbench/TestBench.h"

#include <utility>

#include "core/Folders.h"
#include "engine/Scene.h"
#include "shell/TextLoaders.h"
#include "ui/UIRoot.h"

namespace game {

BenchFiles TestBench::SampleFiles() {
  return {.Table = ProjectPath("content/testbench/TestData.xml"),
          .Log = ProjectPath("content/testbench/ValidationLog.txt"),
          .DesignData = ProjectPath("content/LogicData")};
}

TestBench::TestBench(BenchFiles files) {
  for (const char* looks : {"content/characters", "content/effects", "src/ui", "src/battleview", "src/tools/looks",
                            "src/tools/testbench"}) {
    engine::AddBlueprintFolder(ProjectPath(looks));
  }
  LocalBundleLoader bundles;
  LogicDataManager::Instance()->LoadLogicData(bundles, LoadedFrom::kRecordSets);
  Texts().Load(bundles);

  Node& scene = engine::OpenScene("TestMain");
  Ui().InitUI(*scene.GetAllBelow<UIRoot>().front(),
              {{UIType::kBattle, "Canvas/UIBattle"}, {UIType::kBattleReportPopup, "CanvasPopup/UIBattleReportPopup"}});
  // Begin opens the battle's screen at once, so InitUI must have been told of it before.
  scene.Get<TestMain>()->Begin(std::move(files));
}

}  // namespace game
