/*
 * Sets up and tears down a playable client around a server in the same process. The constructor
 * loads tables and texts, sets the clock, creates the managers and then points them at the server,
 * while the destructor takes these down in reverse. Requests move on only while Frame is called,
 * and tests watch Popup and IsLoading to see how they went.
 */
#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <utility>

#include "core/Clock.h"
#include "core/Folders.h"
#include "core/RandomUtility.h"
#include "core/TimeUtility.h"
#include "engine/FrameLoop.h"
#include "engine/base/Files.h"
#include "engine/base/Http.h"
#include "engine/base/Preferences.h"
#include "gamedata/TextFileDataLoader.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/NetworkConfig.h"
#include "net/client/NetworkManager.h"
#include "net/client/Screens.h"
#include "player/PlayerManagers.h"
#include "shell/StringBagStorage.h"
#include "shell/UserManager.h"
#include "standin/GameServer.h"
#include "support/TempFolder.h"

// The whole game but its screens: the sample data, a client, and the local game server behind a real connection.
class LocalGame : public testing::Test {
 protected:
  // The source decides what the server draws by weight.
  explicit LocalGame(game::RandomUtility::IntRandomSourceDelegate draws = game::RandomUtility::DefaultSource)
      : Server({.DesignData = game::ProjectPath("content/LogicData"),
                .Accounts = {},
                .Files = {},
                .Scenario = {},
                .RandomSource = std::move(draws),
                .AddsSimulatedPlayers = false}) {
    // The folder has to be set before the preferences are reopened, or they would still be those
    // of an earlier test.
    engine::SetDataFolder(m_folder.Path());
    engine::ReopenPrefs();
    game::TextFileDataLoader loader(game::ProjectPath("content/LogicData"));
    game::LogicDataManager::Create().LoadLogicData(loader, game::LoadedFrom::kRecordSets);
    game::StringBagStorage::Create().Load(loader);
    game::TimeUtility::SetServerBaseTime(game::Clock::UtcNow());
    Managers::Create();
    game::NetworkConfig::RequestUrl = Server.Url("/game");
    // Both callbacks write into this fixture, so the destructor replaces them with empty ones.
    game::Screens::Loading = [this](bool isActive) { IsLoading = isActive; };
    game::Screens::Ask = [this](const game::MessageSettings& popup) { Popup = popup; };
  }
  ~LocalGame() override {
    game::Screens::Loading = [](bool) {};
    game::Screens::Ask = [](const game::MessageSettings&) {};
    // The managers go first, while the texts and tables they were created on still exist.
    Managers::Destroy();
    game::StringBagStorage::Destroy();
    game::LogicDataManager::Destroy();
  }

  // One frame of 1/60 s, which takes as long as the server needs, but no longer.
  static void Frame() {
    // Waits for the network for at most one frame, while the game's own step is a fixed 1/60 s
    // however long the wait was.
    engine::PollHttp(game::TimeSpan{game::TimeSpan::kTicksPerSecond / 60});
    engine::Frames().Step(1.0F / 60);
  }

  game::GameServer Server;
  game::MessageSettings Popup;
  bool IsLoading = false;

 private:
  using Managers = game::ManagersInOrder<game::UserManager, game::PlayerManagers, game::NetworkManager,
                                         game::HalvenorNetworkManager>;

  TempFolder m_folder;
};
