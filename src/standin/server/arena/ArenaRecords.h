#pragma once

#include <string_view>

#include "standin/server/arena/ArenaBoard.h"

// What a finished match leaves behind: the scores, a record for each side, and the logs of its rounds.
namespace game::server {

struct ArenaScoreChange {
  std::int32_t AttackerGain = 0;  // negative after a defeat
  std::int32_t DefenderLoss = 0;  // likewise
};

// Moves both scores and gives both players the record. The sides are those that the rounds' BasicInfo names.
ArenaScoreChange RecordMatch(Turn& turn, ArenaBoard& board, const List<Ref<protocol::PlayLogInfo>>& rounds);

// Drops the older records with the logs of their rounds.
void KeepLatestRecords(Turn& turn, ArenaEntry& entry, std::size_t most);

// The log of a round in one of the turn's player's records; empty without one.
Ref<protocol::PlayLogInfo> RecordedRound(Turn& turn, std::string_view playUid);

// Whether the record is of an attack that the entry's player has lost and not yet avenged.
bool MayAvenge(const ArenaEntry& entry, const protocol::ArenaLogInfo& record);
bool MayTakeRevengeOn(const ArenaEntry& entry, std::string_view attackerUid);

}  // namespace game::server
