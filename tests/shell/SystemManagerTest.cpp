/*
 * Checks how the system manager passes on the back key and the move to the background, and how it
 * pauses the game and judges memory. Each test creates the shared manager and destroys it at the
 * end.
 */
#include "shell/SystemManager.h"

#include <SDL_keycode.h>
#include <gtest/gtest.h>

#include "engine/FrameLoop.h"
#include "engine/Person.h"
#include "engine/Screen.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "support/TempFolder.h"

namespace game {
namespace {

TEST(SystemManager, AKeyHeldDownIsBackFiveTimesASecond) {
  engine::Person person;
  SystemManager& system = SystemManager::Create();
  int pressed = 0;
  const Connection listener = system.OnBackPressedCallback.Connect([&] { ++pressed; });
  // Five calls fit into 0.95 seconds: one at once and then at 0.2, 0.4, 0.6 and 0.8.
  person.HoldKey(SDLK_ESCAPE, 0.95f);
  EXPECT_EQ(pressed, 5);
  person.Wait(1);
  EXPECT_EQ(pressed, 5) << "it was released";
  person.Back();
  EXPECT_EQ(pressed, 6);
  SystemManager::Destroy();
}

TEST(SystemManager, GoingToTheBackgroundSavesThePreferences) {
  const TempFolder folder;
  engine::SetDataFolder(folder.Path());
  engine::ReopenPrefs();
  SystemManager& system = SystemManager::Create();
  const Connection listener =
      system.OnApplicationPauseCallback.Connect([](bool isPaused) { engine::Prefs().SetInt("paused", isPaused); });
  engine::Screen::Instance()->OnPause(true);
  // A second object reads the file itself, so the value must have been saved, and after the
  // callback had set it.
  EXPECT_EQ(engine::Preferences(folder.Path() / "preferences").GetInt("paused"), 1);
  SystemManager::Destroy();
}

TEST(SystemManager, PausesTheGame) {
  SystemManager& system = SystemManager::Create();
  system.Pause();
  EXPECT_TRUE(system.IsPaused());
  system.Resume();
  EXPECT_FALSE(system.IsPaused());
  // The limit itself is enough: memory is low below 768.
  EXPECT_TRUE(SystemManager::IsLowMemory(767));
  EXPECT_FALSE(SystemManager::IsLowMemory(768));
  SystemManager::Destroy();
}

}  // namespace
}  // namespace game
