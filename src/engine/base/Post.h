#pragma once

#include <functional>
#include <vector>

namespace engine {

// Work that finished outside the frame (a service's answer, another thread) comes in here and runs at the frame's fixed
// place, after input and before the fixed steps. So a service never answers inside the call that asked.
void Post(std::function<void()> work);  // from any thread

// What has come in since the last call, for the frame loop to run; a program without one asks wherever it waits.
std::vector<std::function<void()>> TakePosted();

}  // namespace engine
