#pragma once

#include "protocol/battle/Deck.h"
#include "standin/server/Turn.h"

namespace game::server {

inline constexpr std::size_t kPartySize = 5;
using PartyMembers = List<Ref<protocol::DeckGameCharacterInfo>>;

// Replaces the player's deck of that type. Refused for a type that the player lacks, for a character who is not owned
// or stands there twice, and for a position that does not exist or is taken twice. `recruits` are the UIDs of those
// who may stand in it although the player does not own them.
void StoreDeck(Turn& turn, const protocol::DeckInfo& deck, const List<Text>& recruits = {});

}  // namespace game::server
