/*
 * Plays the game as a simulated person on a simulated device and photographs what comes up. Both
 * entry points first wipe the device's data with PrepareDevice() and then hand over to a Visitor,
 * which owns the local server, the person and the game. The Visitor taps its way through the first
 * start; after that the scene table decides which screens come, and their samples decide how they
 * open. Each sample passes through Take() and then GoBackTo(), which restores the screens that
 * were open before.
 */
#include "app/gallery/Gallery.h"

#include <exception>
#include <functional>

#include "app/Game.h"
#include "app/gallery/GallerySamples.h"
#include "battleview/BattleViewer.h"
#include "core/Folders.h"
#include "core/List.h"
#include "core/Log.h"
#include "core/Mistakes.h"
#include "engine/FrameLoop.h"
#include "engine/Person.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/base/Resources.h"
#include "engine/base/Settings.h"
#include "engine/look/Blueprint.h"
#include "net/client/NetworkManager.h"
#include "shell/StringBagStorage.h"
#include "standin/GameServer.h"
#include "standin/phone/StandInPhone.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/start/EventPopupManager.h"

namespace game {
namespace {

struct Device {
  const char* Name;
  engine::ScreenSetup Screen;
};
const Device kDevices[] = {{"phone", {}},
                           {"tall", {.Width = 1080, .Height = 2400, .SafeTop = 110, .SafeBottom = 60}},
                           {"tablet", {.Width = 1536, .Height = 2048}}};

// Walks through the whole game on one device: the first start, then each screen of the main scene.
class Visitor {
 public:
  // The comma expression puts the server's address into the settings before the person and, after
  // it, the game are built. It relies on m_server being declared above m_person, since members are
  // built in the order of their declaration.
  Visitor(const Device& device, const std::filesystem::path& folder, const std::string& only)
      : m_folder(folder / device.Name), m_only(only), m_person((UseOwnServer(), device.Screen)) {}

  int TakePictures() {
    TakeStart();
    TakeScreens(SceneType::kMain);
    TakePages();
    CountMistakes("The last screen");
    return m_failures;
  }

  void Walk(const GalleryWalk& walk) {
    TakeStart();
    m_walk = &walk;
    // Each round starts again from the names met during the first start; otherwise the second
    // round would find its screens in m_taken and open none.
    const List<std::string> metBefore = m_taken;
    for (int round = 0; round < walk.Rounds; ++round) {
      m_taken = metBefore;
      TakeScreens(SceneType::kMain);
      walk.OnRoundOver();
    }
  }

 private:
  void UseOwnServer() { engine::Settings::Set("server", m_server.Url("/")); }

  void TakeStart() {
    m_person.Wait(0.6f);
    Take("SceneLogo");
    m_person.WaitFor("UITermPopup", 30);
    Take("UITermPopup");
    m_person.Tap("m_agree1");
    m_person.Tap("m_agree2");
    m_person.Tap("m_agreeOn");
    m_person.WaitFor("UIPlatformPopup");
    Take("UIPlatformPopup");
    TapText("ui_login_guest");
    TapText("ui_main_03");
    m_person.WaitFor("m_touchFirstLoginScreen");
    Take("UILogin");
    TakeScreens(SceneType::kLogin);
    m_person.Tap("m_touchFirstLoginScreen");
    m_person.WaitFor([] { return Scenes().CurrentScene() == SceneType::kMain && Scenes().IsSceneLoadedCompletly(); },
                     60);
    TakeFirstNotice();
    Take("SceneMain");
  }
  // The notices open by themselves, one after the other.
  void TakeFirstNotice() {
    m_person.WaitFor("UIEventPopup");
    Take("UIEventPopup");
    EventPopupManager::Instance()->SeStopNoticePopup();
    Ui().Close(UIType::kEventPopup);
  }
  void TapText(const char* key) { m_person.Tap(Texts().GetString(key)); }

  // Those that the walk itself has not met yet.
  void TakeScreens(SceneType scene) {
    const SceneTable scenes = ReadSceneTable(engine::Resources::Read("LogicData/Scene.xml").value());
    const auto& screens = scenes.At(scene).uiList;
    // Collected once, before any sample runs: this is the state that GoBackTo() restores after
    // each one.
    List<UIType> openBefore;
    for (const auto& [ui, path] : screens) {
      if (HasScreen(path) && Ui().IsOpen(ui)) openBefore.push_back(ui);
    }
    for (const auto& [ui, path] : screens) {
      const std::string name = NameOf(path);
      if (!HasScreen(path) || m_taken.Contains(name)) continue;
      for (const GallerySample& sample : SamplesOf(ui)) {
        Take(sample.Variant.empty() ? name : name + "." + sample.Variant, sample.Open, sample.Seconds);
        GoBackTo(openBefore, screens);
      }
    }
  }
  static std::string NameOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }
  static bool HasScreen(const std::string& path) { return engine::HasBlueprint(NameOf(path)); }

  void TakePages() {
    for (const std::string& name : engine::BlueprintNames()) {
      if (!name.starts_with("Gallery")) continue;
      engine::Weak<engine::Node> page;
      Take(name, [&] { page = engine::AnyBlueprint::Load(name).Build(engine::Frames().Root()); });
      if (page) page->Destroy();
    }
  }

  // The filter may stand anywhere in the name: "Friends" is found at 2 in
  // "UIFriendsPopup.requests", and an empty one matches every name. An unwanted screen is skipped
  // only if it has something to open; the steps of the start have nothing to open and must still
  // be waited for, as the next taps depend on them.
  void Take(const std::string& name, const std::function<void()>& open = {}, float seconds = GallerySample().Seconds) {
    m_taken.push_back(name);
    const bool isWanted = name.find(m_only) != std::string::npos;
    if (open && !isWanted) return;
    if (m_walk) m_walk->OnOpen(name);
    try {
      if (open) open();
      // Some samples open their screen only in the server's answer, so the requests must end
      // before the waiting time for the picture begins.
      m_person.WaitFor([] { return Network().IsIdle(); }, NetworkManager::kTimeOut);
      m_person.Wait(seconds);
      if (isWanted && !m_walk) m_person.Shot(m_folder / (name + ".png"));
    } catch (const std::exception& error) {
      LogError(name + " cannot be shown: " + error.what());
      ++m_failures;
    }
    CountMistakes(name);
  }
  // Called after each step, so that a mistake is logged under the screen being shown. One made on
  // the way back is logged under a later name, and after the last step under "The last screen".
  void CountMistakes(const std::string& name) {
    for (const std::string& mistake : m_mistakes.Take()) {
      LogError(name + " fails: " + mistake);
      ++m_failures;
    }
  }

  // What one screen opens or closes must not show in the picture of the next.
  void GoBackTo(const List<UIType>& openBefore, const OrderedMap<UIType, std::string>& screens) {
    try {
      while (Ui().IsPopupOpened()) {
        Ui().GetCurrentPopup()->Close();
        m_person.Wait(0.5f);
      }
      if (Ui().IsOpen(UIType::kBattle)) Battles().CleanUp(true);
      for (const auto& [ui, path] : screens) {
        if (HasScreen(path) && Ui().IsOpen(ui) && !openBefore.Contains(ui)) Ui().Close(ui);
      }
      // Some samples close the home screens with LeaveHome(), and the next sample must find them
      // open again.
      for (const UIType ui : openBefore) {
        if (!Ui().IsOpen(ui)) Ui().Open(ui);
      }
      // The tasks of WhenClosed() look once per frame whether their screen is gone; this gives
      // them a frame in which to undo the sample's changes.
      m_person.NextFrame();
    } catch (const std::exception& error) {
      LogError(std::string("On the way back: ") + error.what());
      ++m_failures;
    }
  }

  std::filesystem::path m_folder;
  std::string m_only;
  const GalleryWalk* m_walk = nullptr;
  List<std::string> m_taken;
  int m_failures = 0;
  MistakeCollector m_mistakes;
  GameServer m_server{{.DesignData = engine::Resources::Folder() / "LogicData",
                       .Accounts = {},
                       .Files = {BundleFolder(), engine::Resources::Folder() / "server"},
                       .Scenario = ProjectPath("src/app/gallery/Scenario.plist")}};
  engine::Person m_person;
  Game m_game;
};

// The old data goes first, so that the game begins as on a new device and TakeStart() meets the
// terms again. The preferences are reopened after the folder has changed, so that they belong to
// the new one.
void PrepareDevice(const std::filesystem::path& data, const std::string& language) {
  StandInPhone::AgreeToEverything();
  engine::Settings::Set("story", "off");
  std::filesystem::remove_all(data);
  engine::SetDataFolder(data);
  engine::ReopenPrefs();
  StringBagStorage::ChooseLanguage(language);
}

}  // namespace

int WriteGallery(const std::filesystem::path& folder, const GalleryChoice& choice) {
  int failures = 0;
  for (const Device& device : kDevices) {
    if (!choice.Form.empty() && choice.Form != device.Name) continue;
    const std::filesystem::path deviceData = folder / device.Name / "device";
    PrepareDevice(deviceData, choice.Language);
    // The Visitor is a temporary: its game and server are gone at the end of this statement,
    // before the data folder is deleted.
    failures += Visitor(device, folder, choice.Only).TakePictures();
    std::filesystem::remove_all(deviceData);
  }
  return failures;
}

void WalkGallery(const std::filesystem::path& device, const GalleryWalk& walk) {
  PrepareDevice(device, GalleryChoice().Language);
  Visitor(kDevices[0], device, "").Walk(walk);
}

}  // namespace game
