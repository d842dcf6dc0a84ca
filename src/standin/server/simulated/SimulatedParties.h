#pragma once

#include "standin/server/Decks.h"

// How a simulated player forms parties.
namespace game::server {

// So many parties that share no character, from the first characters of the roster. With a realm, only its people.
List<PartyMembers> FormParties(const Turn& turn, std::size_t count, RealmType realm = RealmType::None);

// Stores a party for the campaign, each tower, the guild hunt, and attack and defence in both arenas.
void StoreParties(Turn& turn);

}  // namespace game::server
