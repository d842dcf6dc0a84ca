#pragma once

#include "battleview/CharacterInstanceManager.h"
#include "battleview/EffectManager.h"
#include "core/ManagersInOrder.h"
#include "engine/Screen.h"
#include "gamedata/LogicDataManager.h"
#include "player/PlayerManagers.h"
#include "shell/SoundManager.h"
#include "shell/SystemManager.h"
#include "shell/UserManager.h"
#include "tools/testbench/TestMain.h"

namespace game {

// The running battle test bench with its managers; it needs an open engine::Screen. It talks to no server: the design
// data comes from the bundles of this build.
class TestBench {
 public:
  // The screen that has room for the battle and the controls on both its sides.
  static engine::ScreenSetup FullScreen() { return {.Width = 1750, .Height = 1334}; }
  // The test table and the log that come with the project, and its design data.
  static BenchFiles SampleFiles();

  // Throws DataError when the design data cannot be loaded.
  explicit TestBench(BenchFiles files);

 private:
  ManagersInOrder<StringBagStorage, UserManager, LogicDataManager, SystemManager, SoundManager, PlayerManagers,
                  EffectManager, CharacterInstanceManager, UIManager>
      m_managers;
};

}  // namespace game
