#pragma once

#include <functional>

namespace engine {

// Work that finished outside the frame (a service's answer, another thread) comes in here and runs at the frame's fixed
// place, after input and before the fixed steps. So a service never answers inside the call that asked.
void Post(std::function<void()> work);  // from any thread

// The frame loop calls it once a frame; a program without one, wherever it waits. What is posted meanwhile runs next
// time.
void RunPosted();

}  // namespace engine
