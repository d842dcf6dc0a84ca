#pragma once

#include <memory>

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
  ~Game();

 private:
  struct Running;  // keeps the headers of all managers out of those who start a game
  std::unique_ptr<Running> m_running;
};

}  // namespace game
