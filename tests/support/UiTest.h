#pragma once

#include <gmock/gmock.h>

#include <initializer_list>
#include <string>

#include "core/Folders.h"
#include "core/OrderedMap.h"
#include "engine/FrameLoop.h"
#include "engine/Person.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/controls/Label.h"
#include "engine/look/Blueprint.h"
#include "player/ClientDataManager.h"
#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "shell/TextLoaders.h"
#include "support/TempFolder.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIRoot.h"

// A player in front of the game's own screens, with a fresh device, the texts of the game and no server:
//
//   struct ShopTest : UiTest {
//     ShopTest() : UiTest({"src/features/rewards"}) { Enter(); }     // where its screens lie, beside src/ui
//     DesignData data{...};
//   };
//   TEST_F(ShopTest, ...) { Ui().Open<UIShop>(); person.Tap("m_buttonBuy"); EXPECT_TRUE(person.Sees("...")); }
class UiTest : public ::testing::Test {
 protected:
  explicit UiTest(std::initializer_list<std::string> folders = {}, const engine::ScreenSetup& screen = {})
      : person(screen) {
    engine::SetDataFolder(device.Path());
    engine::ReopenPrefs();
    AddLooks("src/ui");
    for (const std::string& folder : folders) AddLooks(folder);
    game::TextResourcesLoader texts;
    game::StringBagStorage::Create().Load(texts);
    game::ClientDataManager::Create();
    game::UIManager::Create();
    game::SceneManager::Create();
  }
  ~UiTest() override {
    game::SceneManager::Destroy();
    game::UIManager::Destroy();
    game::SystemManager::Destroy();
    game::ClientDataManager::Destroy();
    game::StringBagStorage::Destroy();
    engine::ReopenPrefs();  // or they would be written at the program's end, and bring the device's folder back
  }

  // A scene as the scene table has it, with all of its screens that the added floors hold.
  void Enter(game::SceneType scene = game::SceneType::kMain) {
    for (const char* step : {"SetUpLogin", "SetUpMain"}) {
      game::Scenes().AddStep(step, [](const game::StepDone& done) { done(true, 1); });
    }
    game::Scenes().ChangeScene(scene);
    person.WaitFor([] { return game::Scenes().IsSceneLoadedCompletly(); });
  }
  // A scene of a test's own screens.
  game::UIRoot& Register(const game::OrderedMap<game::UIType, std::string>& screens) {
    auto& root = engine::Blueprint<game::UIRoot>::Load("UIRoot").Spawn(engine::Frames().Root());
    game::Ui().InitUI(root, screens);
    return root;
  }

  std::string TextOf(std::string_view what) const { return person.Find(what).Get<engine::Label>()->GetText(); }

  TempFolder device;
  engine::Person person;

 private:
  static void AddLooks(const std::string& folder) { engine::AddBlueprintFolder(game::ProjectPath(folder)); }
};
