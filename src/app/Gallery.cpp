/*
 * Photographs the game's screens on several screen sizes and counts those that cannot be shown.
 * For each device WriteGallery() empties the data folder and builds a SampleGame, which starts the
 * managers and a server, logs in, and walks first through the gallery's own pages, then through
 * the screens of each scene in the scene table. Every picture goes through Take(), which turns an
 * exception into a logged failure, so one broken screen does not end the run. Clear() then closes
 * what the screen left open.
 */
#include "app/Gallery.h"

#include <chrono>
#include <cstdio>
#include <exception>
#include <memory>
#include <string_view>

#include "app/GallerySamples.h"
#include "battleview/CharacterInstanceManager.h"
#include "core/Error.h"
#include "core/Log.h"
#include "engine/Blueprint.h"
#include "engine/FrameLoop.h"
#include "engine/Person.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/base/Resources.h"
#include "gamedata/LogicDataManager.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/NetworkConfig.h"
#include "net/client/NetworkManager.h"
#include "net/client/Screens.h"
#include "player/ArenaManager.h"
#include "player/AttendanceManager.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/LevelSyncManager.h"
#include "player/PassManager.h"
#include "player/StageManager.h"
#include "shell/SpriteManager.h"
#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "shell/TextLoaders.h"
#include "shell/UserManager.h"
#include "standin/GameServer.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

struct Device {
  const char* Name;
  engine::ScreenSetup Screen;
};
// An empty set-up keeps the defaults of ScreenSetup. No name may be "device", the folder in which
// WriteGallery() keeps the game's data.
const Device kDevices[] = {{"phone", {}},
                           {"tall", {.Width = 1080, .Height = 2400, .SafeTop = 110, .SafeBottom = 60}},
                           {"tablet", {.Width = 1536, .Height = 2048}}};

// The managers of a running game, in their order; they end the other way round.
template <class... Managers>
struct Living;
template <>
struct Living<> {};
// Each level creates its own manager and then the rest. For Living<A, B> that is A, B on the way
// up, and B, A on the way down.
template <class First, class... Rest>
struct Living<First, Rest...> {
  Living() {
    First::Create();
    m_rest = std::make_unique<Living<Rest...>>();
  }
  ~Living() {
    // Without this reset the rest would end only after First, as members outlive the destructor's
    // body.
    m_rest.reset();
    First::Destroy();
  }
  std::unique_ptr<Living<Rest...>> m_rest;
};

// A player on one device, logged in to a server of the gallery's own.
class SampleGame {
 public:
  SampleGame(const Device& device, const std::filesystem::path& folder, const std::string& only)
      : m_folder(folder / device.Name), m_only(only), m_person(device.Screen) {
    TextResourcesLoader texts;
    StringBagStorage::Create().Load(texts);
    LogicDataManager::Create().LoadLogicData(texts);
    // The scene table names these steps. Here they report success at once, so that both scenes
    // open without their real set-up.
    for (const char* step : {"SetUpLogin", "SetUpMain"}) {
      Scenes().AddStep(step, [](const StepDone& done) { done(true, 1); });
    }
    LogIn();
  }
  // A destructor's body runs before the members end, so the tables go first, then the managers,
  // the server and the person.
  ~SampleGame() {
    LogicDataManager::Destroy();
    StringBagStorage::Destroy();
  }

  int TakePictures() {
    for (const std::string& name : engine::BlueprintNames()) {
      if (name.starts_with("Gallery")) TakePage(name);
    }
    const SceneTable scenes = ReadSceneTable(engine::Resources::Read("LogicData/Scene.xml").value());
    for (const auto& [type, scene] : scenes) TakeScene(type, scene);
    return m_failures;
  }

 private:
  void LogIn() {
    NetworkConfig::RequestUrl = m_server.Url("/game");
    bool isIn = false;
    Api().JoinHalvenor("gallery", "gallery",
                       [&isIn] { Api().LoginHalvenor("gallery", "gallery", 1, [&isIn] { isIn = true; }, {}); }, {});
    m_person.WaitFor([&isIn] { return isIn; }, 60);
  }

  void TakePage(const std::string& name) {
    engine::Weak<engine::Node> page;
    Take(name, [&] { page = engine::AnyBlueprint::Load(name).Build(engine::Frames().Root()); });
    // The page is empty when Take() passed over its name or when building it failed.
    if (page) page->Destroy();
  }

  void TakeScene(SceneType type, const SceneData& scene) {
    Scenes().ChangeScene(type);
    m_person.WaitFor([] { return Scenes().IsSceneLoadedCompletly(); });
    // The scene itself has nothing behind its screens yet.
    engine::Node& ground = engine::AnyBlueprint::Load("Ground").Build(engine::Frames().Root());
    ground.SetAsFirstSibling();
    for (const auto& [ui, path] : scene.uiList) {
      // "a/b/Shop" gives "Shop". Without a slash rfind() returns npos, and npos + 1 wraps to 0,
      // which keeps the whole path.
      const std::string name = path.substr(path.rfind('/') + 1);
      if (!engine::HasBlueprint(name)) continue;
      Take(name, [&ui] { OpenSample(ui); });
      Clear(ui);
    }
    ground.Destroy();
  }

  template <class Open>
  void Take(const std::string& name, Open open) {
    // An empty m_only is found in every name, so it lets all pictures through.
    if (name.find(m_only) == std::string::npos) return;
    try {
      open();
      // The screen gets a moment to settle before the shot.
      m_person.Wait(0.7f);
      m_person.Shot(m_folder / (name + ".png"));
    } catch (const std::exception& error) {
      LogError(name + " cannot be shown: " + error.what());
      ++m_failures;
    }
  }

  // What one screen leaves open must not stand in the picture of the next.
  void Clear(UIType ui) {
    // Errors here are logged but not counted, as the picture has been dealt with already:
    // m_failures counts only what Take() could not show.
    try {
      while (Ui().IsPopupOpened()) {
        Ui().GetCurrentPopup()->Close();
        // Gives the popup time to go before the loop asks again.
        m_person.Wait(0.5f);
      }
      if (Ui().IsOpen(ui)) Ui().Close(ui);
      m_person.NextFrame();
    } catch (const std::exception& error) {
      LogError(std::string("While it closed: ") + error.what());
    }
  }

  std::filesystem::path m_folder;
  std::string m_only;
  int m_failures = 0;
  engine::Person m_person;
  GameServer m_server{{.DesignData = engine::Resources::Folder() / "LogicData",
                       .Scenario = engine::Resources::Folder().parent_path() / "src/app/gallery/Scenario.plist"}};
  // Declared last, so the managers start after the person and the server and end before them. They
  // also exist before the constructor's body runs, which needs Scenes() and Api().
  Living<UserManager, ClientDataManager, PassManager, AttendanceManager, GuildManager, ArenaManager,
         InstanceDungeonManager, LevelSyncManager, StageManager, NetworkManager, HalvenorNetworkManager, SystemManager,
         UIManager, SceneManager, CharacterInstanceManager>
      m_managers;
};

}  // namespace

int WriteGallery(const std::filesystem::path& folder, const std::string& only) {
  engine::SetDataFolder(folder / "device");
  int failures = 0;
  for (const Device& device : kDevices) {
    std::filesystem::create_directories(folder / device.Name);
    std::filesystem::remove_all(engine::DataFolder());
    // The preferences must be opened anew, since the folder they belong to has just been emptied.
    engine::ReopenPrefs();
    // The game is a temporary that ends with this statement, before the next round empties the
    // data folder under it.
    failures += SampleGame(device, folder, only).TakePictures();
  }
  std::filesystem::remove_all(engine::DataFolder());
  return failures;
}

}  // namespace game
