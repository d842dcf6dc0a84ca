#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "core/Log.h"

namespace game {

// Runs calls to an outside service that the game can do without. An error becomes a line in the log, the player sees
// nothing of it, and the result is false.
template <class Calls>
bool LogFailure(std::string_view service, const Calls& calls) {
  try {
    calls();
    return true;
  } catch (const std::exception& error) {
    LogWarning(std::string(service) + " failed: " + error.what());
    return false;
  }
}

}  // namespace game
