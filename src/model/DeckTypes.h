#pragma once

#include "protocol/battle/Deck.h"

namespace game {

// The decks of several parties, of the realms' towers and of the presets each have consecutive types.
constexpr protocol::DeckType DeckTypeAfter(protocol::DeckType first, int steps) {
  return static_cast<protocol::DeckType>(static_cast<int>(first) + steps);
}

}  // namespace game
