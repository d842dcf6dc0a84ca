#pragma once

#include "standin/server/arena/ArenaBoard.h"

// The parties with which players defend themselves. A defence is fought as it was shown to the attacker, whatever its
// owner has changed since, because the attacker's client calculates the match from what it was shown.
namespace game::server {

// Whether somebody stands in each of the account's defence parties.
bool HasDefence(const Account& account, ArenaType type);

// The account's defence as it is now, in the form of an offer: all parties in DeckInfos, and the first in Deck too.
Ref<protocol::PlayLogUserInfo> DefenceOf(const ServerTables& data, const Account& account, ArenaType type);
// The server's half of a round, for BeginBattle or Fight: the attacker's stored party against the defence's.
protocol::PlayLogInfo ArenaRoundStart(const Turn& turn, const ArenaBoard& board, const Account& attacker,
                                      const protocol::PlayLogUserInfo& defence, int round);

// Once the turn's player has a defence in this arena, it is offered to others and simulated players attack it.
void NoteDefence(Turn& turn, ArenaBoard& board);

}  // namespace game::server
