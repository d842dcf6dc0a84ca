#pragma once

#include <string>
#include <string_view>

#include "engine/Task.h"

namespace game {

// Waits until the player has closed the message that is open, if there is one.
engine::Task MessageRead();

// Says what went wrong on the way to the login screen, and waits until the player wants to try again.
engine::Task AskToTryAgain(std::string_view key = "error_message_network1");

}  // namespace game
