#pragma once

#include <memory>

#include "app/Managers.h"
#include "core/Signal.h"
#include "standin/GameServer.h"
#include "standin/phone/StandInPhone.h"

namespace game {

// The running game, from its first scene on; it needs an open engine::Screen. Without the setting "server", the address
// of a status file's folder, it brings a server of its own.
//
//   Person person;
//   Game game;
//   person.WaitFor("Tap to begin");
class Game {
 public:
  Game();

 private:
  std::unique_ptr<GameServer> m_server;
  StandInPhone m_phone;  // before the managers, some of which start its services
  Managers m_managers;
  Connection m_storeReset;
};

}  // namespace game
