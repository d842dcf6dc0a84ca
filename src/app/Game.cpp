/*
 * Starts the whole game and holds it until its end. Running owns the server, the phone and the
 * managers, and the order of its members is the order of their start. The constructor then adds
 * what they need from outside, namely looks, wiring, texts and scene steps, and opens the first
 * scene last, when all of that is in place.
 */
#include "app/Game.h"

#include "app/Looks.h"
#include "app/Managers.h"
#include "app/SceneSteps.h"
#include "app/Wiring.h"
#include "core/Folders.h"
#include "core/Signal.h"
#include "engine/Scene.h"
#include "engine/base/Files.h"
#include "engine/base/Resources.h"
#include "engine/base/Settings.h"
#include "features/login/options/DeviceOptions.h"
#include "shell/TextLoaders.h"
#include "standin/GameServer.h"
#include "standin/phone/StandInPhone.h"

namespace game {
namespace {

std::unique_ptr<GameServer> OwnServer() {
  // A server named in the settings is used as it is, and Running::Server stays null.
  if (!engine::Settings::GetString("server").empty()) return nullptr;
  const auto content = engine::Resources::Folder();
  auto server =
      std::make_unique<GameServer>(GameServer::Settings{.DesignData = content / "LogicData",
                                                        .Accounts = engine::DataFolder() / "accounts.data",
                                                        .Files = {BundleFolder(), content / "server"},
                                                        .Scenario = engine::Settings::GetString("scenario"),
                                                        .IsForDevelopers = engine::Settings::GetInt("developer") != 0});
  // From here on the rest of the game finds this server just as it would find a foreign one.
  engine::Settings::Set("server", server->Url("/"));
  return server;
}

void ResetUserDataIfAsked() {
  if (engine::Settings::GetInt("reset-user-data") == 0) return;
  UserManager::Instance()->ResetUserData();
  // The SoundManager started together with the other managers, before the reset, so it has to load
  // its volumes again.
  SoundManager::Instance()->LoadVolumes();
}

}  // namespace

// Members end in reverse: StoreReset lets go of the signal while the UserManager still lives, and
// the server outlasts all who may call it.
struct Game::Running {
  std::unique_ptr<GameServer> Server = OwnServer();
  StandInPhone Phone;  // before the managers, some of which start its services
  game::Managers Managers;
  Connection StoreReset;
};

Game::Game() : m_running(std::make_unique<Running>()) {
  ResetUserDataIfAsked();
  AddLooks();
  WireFloors();
  TextResourcesLoader texts;
  Texts().Load(texts);
  QualityManager::Instance()->FollowOption();
  // Connected after ResetUserDataIfAsked(), so only later resets reach FollowOptions.
  m_running->StoreReset = UserManager::Instance()->WasReset.Connect(FollowOptions);
  Scenes().AddStep("SetUpLogin", SetUpLogin);
  Scenes().AddStep("SetUpMain", SetUpMain);
  engine::OpenScene("SceneLogo");
}

// Defined here because unique_ptr can delete Running only where the type is complete.
Game::~Game() = default;

}  // namespace game
