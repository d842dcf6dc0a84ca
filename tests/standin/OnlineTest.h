#pragma once

#include <memory>

#include "core/Folders.h"
#include "gamedata/TextFileDataLoader.h"
#include "net/NetworkTest.h"
#include "standin/GameServer.h"
#include "standin/server/Account.h"

// The whole client below the screens, logged in at a real game server with the sample data.
class OnlineTest : public NetworkTest {
 protected:
  OnlineTest() {
    game::TextFileDataLoader loader(kDesignData);
    game::LogicDataManager::Instance()->LoadLogicData(loader);
    game::NetworkConfig::RequestUrl = Game.Url("/game");
    game::Network().SetTransport(std::make_unique<game::HttpTransport>());
    game::Api().JoinHalvenor("id1", "pw1", [this] { LoginAgain(); }, {});
    Travel();
  }

  static void LoginAgain() {
    game::Api().InitLogin([](bool) {}, 0);
  }
  void Change(const std::function<void(game::server::Account&)>& change) { Game.Change("id1", change); }

  // Frame by frame until all is answered. The player taps every retry dialog.
  void Travel() {
    while (!game::Network().IsIdle()) {
      engine::PollHttp({game::TimeSpan::kTicksPerSecond / 1000});
      game::Network().Step(FrameTime());
      if (!Popup().ok) continue;
      PressOk();
      game::Network().Step(game::NetworkManager::kRetryPause);
    }
  }
  virtual float FrameTime() const { return 0.01F; }

  static inline const auto kDesignData = game::ProjectPath("content/LogicData");
  game::GameServer Game{{.DesignData = kDesignData, .AddsSimulatedPlayers = false}};
};
