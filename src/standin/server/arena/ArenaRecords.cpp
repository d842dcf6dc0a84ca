/*
 * Writes down finished arena matches and answers which of them may be avenged. RecordMatch moves
 * the scores of both sides, appends a record to each side's list and stores the round logs under
 * keys of both players. It then calls KeepLatestRecords, which holds the lists, the logs and the
 * revenge profiles together: when a record goes, so does what depends on it.
 */
#include "standin/server/arena/ArenaRecords.h"

#include <algorithm>

#include "model/ArenaRules.h"
#include "protocol/Wire.h"

namespace game::server {

// Each side has its own copy, which goes when that side's record does.
struct ArenaRound {
  static constexpr std::string_view kKind = "arena-round";  // its key is "PlayerUID/PlayUID"

  Ref<protocol::PlayLogInfo> Log{};
};

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC(game::server::ArenaRound)
}  // namespace protocol

namespace game::server {

using namespace protocol;

namespace {

std::string RoundKey(std::string_view playerUid, std::string_view playUid) {
  return std::string(playerUid) + "/" + std::string(playUid);
}

// Returns by how much the score has really changed, since it never falls below 0.
std::int32_t AddScore(ArenaBoard& board, ArenaEntry& entry, std::int32_t amount, DateTime time) {
  // With a score of 10 and an amount of -25, the larger of -25 and -10 is taken, so the score
  // becomes 0 and -10 is returned.
  const std::int32_t change = std::max(amount, -entry.Info->Score);
  entry.Info->Score += change;
  entry.Info->ScoreLastChangedTime = time;
  board.Relist(entry);
  return change;
}

// WinScoreChanged stays 0, so that the client shows ScoreChanged with the sign that fits each side.
ArenaLogInfo RecordOf(const List<Ref<PlayLogInfo>>& rounds, std::int32_t attackerGain) {
  const UserBasicInfo& attacker = *rounds[0]->Player->BasicInfo;
  const UserBasicInfo& defender = *rounds[0]->Enemy->BasicInfo;
  // The PlayUID of the first round stands for the whole match. A revenge names its record by it.
  ArenaLogInfo record{.PlayUID = rounds[0]->PlayUID,
                      .ScoreChanged = attackerGain,
                      .PlayerUID = attacker.UserUID,
                      .EnemyUID = defender.UserUID,
                      .PlayTime = rounds[0]->FinishTime,
                      .IsPlayerWin = IsArenaMatchWon(rounds),
                      .PlayerProfile = attacker.ProfileImage,
                      .EnemyProfile = defender.ProfileImage,
                      .PlayerNickname = attacker.Nickname,
                      .EnemyNickname = defender.Nickname};
  for (const auto& round : rounds) record.PlayUIDList.push_back(round->PlayUID);
  return record;
}

}  // namespace

ArenaScoreChange RecordMatch(Turn& turn, ArenaBoard& board, const List<Ref<PlayLogInfo>>& rounds) {
  const ArenaInfoData& rules = board.Rules();
  const PlayLogInfo& first = *rounds[0];
  ArenaEntry& attacker = board.Enter(first.Player->BasicInfo->UserUID);
  ArenaEntry& defender = board.Enter(first.Enemy->BasicInfo->UserUID);
  const std::int32_t stake = IsArenaMatchWon(rounds) ? rules.WeightValueWin : -rules.WeightValueDefeat;
  const std::int32_t gain = AddScore(board, attacker, stake, first.FinishTime);
  // The defender moves by what the attacker really gained, not by the stake. A stake of 20 against
  // a defender with 12 points gives a gain of 20 and a loss of 12. An attacker with 5 points who
  // should lose 10 gives a gain of -5 and a loss of -5, so the defender rises by 5.
  const std::int32_t loss = -AddScore(board, defender, -gain, first.FinishTime);
  for (ArenaEntry* side : {&attacker, &defender}) {
    // A new object for each side, so that setting IsRevenged in one list leaves the other alone.
    side->Info->ArenaLogList.push_back(MakeRef(RecordOf(rounds, gain)));
    for (const auto& round : rounds) {
      turn.Records.Change<ArenaRound>(RoundKey(side->PlayerUID, round->PlayUID)).Log = round;
    }
    KeepLatestRecords(turn, *side, static_cast<std::size_t>(rules.RecordNumber));
  }
  return {gain, loss};
}

void KeepLatestRecords(Turn& turn, ArenaEntry& entry, std::size_t most) {
  auto& records = entry.Info->ArenaLogList;
  while (records.size() > most) {
    // The logs go first, as their keys are known only from the record. New records are appended,
    // so the oldest is at the front.
    for (const Text& playUid : records[0]->PlayUIDList) {
      turn.Records.Remove<ArenaRound>(RoundKey(entry.PlayerUID, playUid));
    }
    records.erase(records.begin());
  }
  // Needed even if no record was dropped, since a record may just have been marked as avenged.
  std::erase_if(entry.RevengeTargets, [&](const auto& target) { return !MayTakeRevengeOn(entry, target->UID); });
}

Ref<PlayLogInfo> RecordedRound(Turn& turn, std::string_view playUid) {
  const auto round = turn.Records.Read<ArenaRound>(RoundKey(turn.Player.UID, playUid));
  return round ? round->Log : nullptr;
}

bool MayAvenge(const ArenaEntry& entry, const ArenaLogInfo& record) {
  // In a record the player is the attacker and the enemy the defender, so IsPlayerWin means that
  // the entry's player lost.
  return record.EnemyUID == entry.PlayerUID && record.IsPlayerWin && !record.IsRevenged;
}

bool MayTakeRevengeOn(const ArenaEntry& entry, std::string_view attackerUid) {
  // One open defeat is enough: after two lost matches against the same attacker, avenging one
  // still leaves the other.
  return std::ranges::any_of(entry.Info->ArenaLogList, [&](const auto& record) {
    return record->PlayerUID == attackerUid && MayAvenge(entry, *record);
  });
}

}  // namespace game::server
