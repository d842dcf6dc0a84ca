#pragma once

#include <string>
#include <string_view>

#include "engine/Task.h"

namespace game {

// Says what went wrong on the way to the login screen, and ends when the player wants to try again.
engine::Task AskToTryAgain(std::string_view key = "error_message_network1");

}  // namespace game
