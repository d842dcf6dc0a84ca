#include "shell/SystemManager.h"

#include <gtest/gtest.h>

#include "core/Clock.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "engine/Screen.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "support/TempFolder.h"

namespace game {
namespace {

TEST(SystemManager, AKeyHeldDownIsBackFiveTimesASecond) {
  Clock::Hold(DateTime::Parse("2024-01-01"));
  SystemManager& system = SystemManager::Create();
  int pressed = 0;
  const Connection listener = system.OnBackPressedCallback.Connect([&] { ++pressed; });
  for (int i = 0; i < 50; ++i) {  // one second of key repeats
    engine::Input::Instance()->OnBack();
    Clock::Advance({TimeSpan::kTicksPerSecond / 50});
  }
  EXPECT_EQ(pressed, 5);
  SystemManager::Destroy();
  Clock::Release();
}

TEST(SystemManager, GoingToTheBackgroundSavesThePreferences) {
  const TempFolder folder;
  engine::SetDataFolder(folder.Path());
  engine::ReopenPrefs();
  SystemManager& system = SystemManager::Create();
  const Connection listener =
      system.OnApplicationPauseCallback.Connect([](bool isPaused) { engine::Prefs().SetInt("paused", isPaused); });
  engine::Screen::Instance()->OnPause(true);
  EXPECT_EQ(engine::Preferences(folder.Path() / "preferences").GetInt("paused"), 1);
  SystemManager::Destroy();
}

TEST(SystemManager, PausesTheGame) {
  SystemManager& system = SystemManager::Create();
  system.Pause();
  EXPECT_TRUE(system.IsPaused());
  system.Resume();
  EXPECT_FALSE(system.IsPaused());
  EXPECT_TRUE(SystemManager::IsLowMemory(767));
  EXPECT_FALSE(SystemManager::IsLowMemory(768));
  SystemManager::Destroy();
}

}  // namespace
}  // namespace game
