#pragma once

#include <string>

#include "gamedata/Enums.h"
#include "player/ArenaManager.h"

// The rules of the arena's screens, without widgets.
namespace game {

// --- Defence parties. `decks` are all the decks of one player.
float DefencePower(const List<Ref<protocol::DeckInfo>>& decks, ArenaType type);
// Whether one of the arena's defence decks has a free slot. A deck that is not in the list does not count.
bool HasFreeDefenceSlot(const List<Ref<protocol::DeckInfo>>& decks, ArenaType type);

// --- Paying for a challenge in the current arena
enum class ChallengePayment { kFree, kTicket, kBuyTicket, kImpossible };
// Free challenges are used first, then tickets. The global arena's tickets cannot be bought.
ChallengePayment NextChallengePayment();

// --- The record of a match, as the player with this UID sees it
// The player's change of score as a rich text: a gain with its plus sign, a loss in red.
std::string ScoreChangeText(const protocol::ArenaLogInfo& record, std::string_view uid);
bool CanAvenge(const protocol::ArenaLogInfo& record, std::string_view uid);

// --- Ranks and seasons
// The rank as a number, or "-" for a player without one.
std::string RankText(const Ref<protocol::ArenaRankingInfo>& row);
// The next global season is announced for the start of the next month.
DateTime NextGlobalSeasonStart(DateTime now);

}  // namespace game
