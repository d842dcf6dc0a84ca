#pragma once

#include <cstdint>
#include <unordered_set>

namespace engine {

class Artwork;

// Texts and blurred backgrounds are replaced all the time. Dropped soon, the memory of their textures serves the next
// ones. Pictures last as long as the game, so they need not tell.
void TellEnd(const Artwork& artwork);
// The ids of those that have ended since the last call.
std::unordered_set<std::uint64_t> TakeEnded();

}  // namespace engine
