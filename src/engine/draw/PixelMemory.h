#pragma once

namespace engine {

// Call it after a large texture was painted. It finds out where malloc will take the next ones from, and a thread of
// its own makes the system hand out that memory now: page by page, that can cost more time than the painting.
void KeepPixelMemoryReady();

}  // namespace engine
