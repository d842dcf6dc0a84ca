#pragma once

#include <signal.h>

namespace game {

// Lets a program finish the work at hand when it is told to end.
class Interrupt {
 public:
  // The second signal of a kind finds no handler any more and ends the program at once.
  static void Listen() {
    struct sigaction stop {};
    stop.sa_handler = [](int) { s_hasCome = 1; };
    stop.sa_flags = static_cast<int>(SA_RESETHAND);
    sigaction(SIGINT, &stop, nullptr);
    sigaction(SIGTERM, &stop, nullptr);
  }
  static bool HasCome() { return s_hasCome != 0; }

 private:
  inline static volatile sig_atomic_t s_hasCome = 0;
};

}  // namespace game
