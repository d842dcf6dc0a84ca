#pragma once

#include <functional>
#include <string_view>

namespace engine {

// Runs a callback of the game. An error in it is logged with the place it came from and goes no further: the frame goes
// on. Answers false when there was one.
bool Guarded(std::string_view place, const std::function<void()>& callback);

// For code that catches by itself; only inside a catch block.
void LogCaughtError(std::string_view place);

// Errors caught since the program started. Tests compare it, so that catching hides nothing.
int CaughtErrors();

}  // namespace engine
