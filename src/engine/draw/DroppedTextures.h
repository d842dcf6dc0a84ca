#pragma once

#include <cstdint>
#include <unordered_set>

namespace engine {

class Artwork;

// Says that an artwork ends, so that its textures are dropped with this frame and their memory serves the next ones.
// Texts and blurred backgrounds call this, since they are replaced all the time; pictures last as long as the game.
void DropTextures(const Artwork& artwork);
// The ids of the artworks for which DropTextures() was called since the last call.
std::unordered_set<std::uint64_t> TakeDropped();

}  // namespace engine
