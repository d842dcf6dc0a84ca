#pragma once

#include <functional>
#include <vector>

namespace engine {

// Runs work that comes from outside the frame (a service's answer, another thread) at a fixed place of the frame, after
// input and before the fixed steps. So a service never answers inside the call that asked.
void Post(std::function<void()> work);  // from any thread

// Takes the work that has come in since the last call. The frame loop runs it; a program without one does so wherever
// it waits.
std::vector<std::function<void()>> TakePosted();

}  // namespace engine
