#pragma once

#include <gmock/gmock.h>

#include <cstdlib>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/Contents.h"
#include "app/Game.h"
#include "core/Folders.h"
#include "core/Mistakes.h"
#include "core/PList.h"
#include "engine/Person.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/base/Settings.h"
#include "engine/controls/Label.h"
#include "net/client/NetworkManager.h"
#include "shell/UserManager.h"
#include "standin/GameServer.h"
#include "standin/phone/StandInPhone.h"
#include "standin/server/Account.h"
#include "support/TempFolder.h"
#include "ui/SceneManager.h"

inline const char* EnglishText(const char* key) {
  static const auto texts = game::PList::FromFile(game::ProjectPath("content/LogicData/StringBag_en.xml"));
  return texts.At(key).GetIf<std::string>()->c_str();
}

// The buttons that many tests tap. Their texts come from their keys, so that another wording changes no test. The tabs
// of the main screen have their names in Contents.h.
inline const char* const kOk = EnglishText("ui_main_03");
inline const char* const kPlay = EnglishText("ui_campaign_play");
inline const char* const kFight = EnglishText("ui_party_fight");
inline const char* const kOnwards = EnglishText("ui_battle_next");
inline const char* const kFightAgain = EnglishText("ui_battle_retry");
inline const char* const kTryAgain = EnglishText("error_message_network1_button");  // after a lost connection

// The whole game on a new device, with a server of its own that can fail on demand:
//
//   Start();
//   ReachMainScene();
//   Tap("...");
//
// No notice opens over the main scene, unless the test calls PublishSampleNotices().
// No dialogue and no lesson starts, unless it calls TurnStoryOn().
// An unknown text key and a request that the server has no function for fail the test (core/Mistakes.h).
// With PICTURES=FOLDER in the environment, Look("name") writes what the player sees there.
class GameTest : public ::testing::Test {
 protected:
  // The simulated players add up to a quarter of a second to a test, so only a test that needs them asks for them.
  enum class World { kEmpty, kWithSimulatedPlayers, kForDevelopers };

  explicit GameTest(World world = World::kEmpty)
      : server({.DesignData = game::ProjectPath("content/LogicData"),
                .Accounts = {},
                .Files = {files.Path(), game::BundleFolder(), game::ProjectPath("content/server")},
                .AddsSimulatedPlayers = world == World::kWithSimulatedPlayers,
                .IsForDevelopers = world == World::kForDevelopers}) {
    engine::SetDataFolder(device.Path());
    engine::ReopenPrefs();
    engine::Settings::Reset();
    engine::Settings::Set("server", server.Url("/"));
    TurnStoryOff();
    engine::SetUrlOpener([this](const std::string& url) { opened = url; });
    Publish("eventpopup.xml", "<plist><dict/></plist>");
  }
  ~GameTest() override {
    Stop();
    engine::ReopenPrefs();  // or they would be written at the program's end, and bring the device's folder back
    engine::Settings::Reset();
    engine::SetUrlOpener({});
    for (const std::string& mistake : mistakes.Take()) ADD_FAILURE() << mistake;
  }

  // A start of the program; a second one finds what the first has left on the device.
  void Start() {
    Stop();
    engine::ReopenPrefs();
    game::StandInPhone::AgreeToEverything();
    person.emplace();
    game.emplace();
  }
  void Stop() {
    game.reset();
    person.reset();
  }

  // These can be called at any time, also before Start().
  static void TurnStoryOn() { engine::Settings::Set("story", "on"); }
  static void TurnStoryOff() { engine::Settings::Set("story", "off"); }

  void AgreeToTerms() {
    person->WaitFor("UITermPopup", 30);
    person->Wait(0.5f);
    person->Tap("m_agree1");
    person->Tap("m_agree2");
    person->Tap("m_agreeOn");
    person->WaitFor("UIPlatformPopup");
    person->Wait(0.5f);
  }
  // Up to the first login.
  void MakeGuest() {
    person->Tap("Play as a guest");
    person->Tap(kOk);
    person->WaitFor("m_touchFirstLoginScreen");
    person->Wait(0.5f);
  }
  // The new account may be changed before its first login.
  void ReachMainScene(const std::function<void(protocol::UserLoginResultMessage&)>& change = {}) {
    AgreeToTerms();
    MakeGuest();
    if (change) ChangeAccount(change);
    person->Tap("m_touchFirstLoginScreen");
    WaitForMainScene();
  }
  void ChangeAccount(const std::function<void(protocol::UserLoginResultMessage&)>& change) {
    const std::string id = game::UserManager::Instance()->User().userID.Str();
    EXPECT_TRUE(server.Change(id, [&](game::server::Account& account) { change(*account.Player); }));
  }
  void TapToBegin(const char* area = "m_touchScreen") {
    person->WaitFor(area, 30);
    person->Wait(0.5f);
    person->Tap(area);
  }
  // Its campaign screen fetches the mail, and a loading layer takes all taps until that has come.
  void WaitForMainScene() {
    person->WaitFor([] { return game::Scenes().CurrentScene() == game::SceneType::kMain; }, 30);
    person->WaitFor([] { return game::Scenes().IsSceneLoadedCompletly(); }, 30);
    Settle();
  }

  // Taps and waits for what comes of it. A test about a slow or lost answer uses person->Tap() instead.
  void Tap(std::string_view what) {
    person->Tap(what);
    Settle();
  }
  void Back() {
    person->Back();
    Settle();
  }
  // Starts the game anew on the same device, and enters with the account that it remembers.
  void LogInAgain() {
    Start();
    TapToBegin();
    WaitForMainScene();
  }
  // Waits until no request has been on its way for half a second, so that the animations that follow an answer are
  // over.
  void Settle() {
    for (int quietFrames = 0; quietFrames < 30; ++quietFrames) {
      if (!game::Network().IsIdle()) {
        person->WaitFor([] { return game::Network().IsIdle(); }, game::NetworkManager::kTimeOut);
        quietFrames = 0;
      }
      person->NextFrame();
    }
  }
  std::string TextOf(std::string_view what) const { return person->Find(what).Get<engine::Label>()->GetText(); }

  // Goes from the campaign screen through a victory and back. `look` names the picture of the result.
  void WinNextStage(const std::string& look) {
    Tap(kPlay);
    person->Tap(kFight);
    person->WaitFor("UIBattleResult", 120);
    person->Wait(0.5f);
    Look(look);
    EXPECT_TRUE(person->Sees("Victory!"));
    Tap(kOnwards);
  }

  void Look(const std::string& name) {
    if (const char* folder = std::getenv("PICTURES")) person->Shot(std::string(folder) + "/" + name + ".png");
  }
  // What the game asked of the server since the last look.
  std::vector<protocol::MessageType> TakeRequests() {
    std::vector<protocol::MessageType> requests;
    for (const auto& exchange : server.TakeExchanges()) requests.push_back(exchange.Message);
    return requests;
  }

  // Serves this file in place of the game's own.
  void Publish(const std::string& name, const std::string& content) { engine::WriteFile(files.Path() / name, content); }
  // Before Start(): serves the game's own list of notices in place of the empty one.
  void PublishSampleNotices() { std::filesystem::remove(files.Path() / "eventpopup.xml"); }
  // The status file with another text in one place.
  void PublishStatus(const std::string& text = {}, const std::string& replacement = {}) {
    std::string file = *engine::ReadFile(game::ProjectPath("content/server/networkconfig_aos.xml"));
    file.replace(file.find(text), text.size(), replacement);
    Publish("networkconfig_aos.xml", file);
  }

  game::MistakeCollector mistakes;
  TempFolder device;
  TempFolder files;
  game::GameServer server;
  std::string opened;  // in the browser
  std::optional<engine::Person> person;
  std::optional<game::Game> game;
};
