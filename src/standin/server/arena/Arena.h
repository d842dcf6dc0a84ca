#pragma once

#include "protocol/battle/Deck.h"
#include "standin/server/Turn.h"

// What the arenas have to hear of from the rest of the server.
namespace game::server {

// At the login: works out what has happened in the player's arenas since, so that the rewards wait in the mailbox.
void UpdateArenas(Turn& turn);
// After the player has saved decks, among which may be a defence.
void NoteSavedDecks(Turn& turn, const List<Ref<protocol::DeckInfo>>& decks);
// When the player is shown another's profile. A revenge is calculated from that profile.
void NoteShownProfile(Turn& turn, const Account& shown);
// When the player deletes the account.
void LeaveArenas(Turn& turn);

}  // namespace game::server
