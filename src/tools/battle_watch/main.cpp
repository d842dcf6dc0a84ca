// A fight with the sample data: in a window, or as pictures with --pictures DIR.
#include <CLI/CLI.hpp>
#include <chrono>
#include <cstdio>
#include <exception>
#include <string>

#include "battleview/BattleViewer.h"
#include "battleview/CharacterInstanceManager.h"
#include "battleview/EffectManager.h"
#include "battleview/OpenBattle.h"
#include "core/Format.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "engine/Screen.h"
#include "engine/base/Resources.h"
#include "gamedata/ContentLimitData.h"
#include "gamedata/TextFileDataLoader.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "player/PassManager.h"
#include "player/StageManager.h"
#include "shell/SoundManager.h"
#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "shell/UserManager.h"
#include "ui/UIManager.h"

using namespace game;

// Loads the sample data and creates the managers before it opens the battle, then either hands
// control to the screen's own loop or steps the frames itself.
int main(int count, char** arguments) {
  CLI::App options("A fight with the sample data");
  std::string folder;
  int seed = 1;
  // At 60 steps a second, 30 frames are half a second of battle.
  int every = 30;
  int pictures = 40;
  options.add_option("seed", seed);
  options.add_option("--pictures", folder, "Write a picture now and then into this folder; no window is opened");
  options.add_option("--every", every, "Frames between two pictures");
  options.add_option("--count", pictures);
  CLI11_PARSE(options, count, arguments);
  try {
    for (const char* looks : {"/src/ui", "/src/battleview", "/content"}) {
      engine::AddBlueprintFolder(std::string(SOURCE_FOLDER) + looks);
    }
    // An empty folder means that --pictures was not given. The same test picks the loop further
    // down, so both must stay alike.
    engine::Screen::Create().Open({.HasWindow = folder.empty(), .Title = "Battle"});
    TextFileDataLoader loader(SOURCE_FOLDER "/content/LogicData");
    LogicDataManager::Create().LoadLogicData(loader);
    StringBagStorage::Create().Load(loader);
    UserManager::Create();
    SystemManager::Create();
    SoundManager::Create();
    ClientDataManager::Create();
    StageManager::Create();
    LevelSyncManager::Create();
    PassManager::Create();
    EffectManager::Create();
    CharacterInstanceManager::Create();
    UIManager::Create();
    // The last cleared stage is a fixed answer here and does not depend on what the managers hold.
    ContentLimitDataStorage::SetServices({.LastClearedStage = [] { return 10510; }});
    OpenBattle(seed);
    // The comma lets Run finish first and then returns 0 from main.
    if (folder.empty()) return engine::Screen::Instance()->Run(), 0;
    // With the defaults this is 30 * 40 = 1200 frames, or 20 seconds of battle. If every is 0 the
    // loop has no rounds, so the remainder below never divides by zero.
    for (int frame = 0; frame < every * pictures; ++frame) {
      engine::Frames().Step(1.0f / 60);
      // The name carries the frame and not the count of pictures: 0000, 0030, 0060 and, with the
      // defaults, 1170 as the last.
      if (frame % every == 0) engine::Screen::Instance()->SavePicture(folder + Format("/{0:D4}.png", frame));
    }
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  return 0;
}
