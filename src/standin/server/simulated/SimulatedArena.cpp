#include "standin/server/simulated/SimulatedArena.h"

#include <algorithm>

#include "gamedata/tables/StageInfoData.h"
#include "model/ArenaRules.h"
#include "standin/server/Fight.h"
#include "standin/server/PlayLogs.h"
#include "standin/server/arena/ArenaDefences.h"
#include "standin/server/arena/ArenaRecords.h"

namespace game::server {

using namespace protocol;

namespace {

// Simulated players have better characters than a real player at the same stage. One who has cleared five stages is
// about as strong as a real player when the arena opens, and so both start with the same score.
constexpr std::int32_t kStagesAtDefaultScore = 5;
constexpr std::int32_t kPlacesBehindEqual = 6;  // those three stages, as places among the simulated players
constexpr std::int32_t kScoreForAStage = 20;

constexpr TimeSpan kFirstAttackAfter = TimeSpan::FromMinutes(3);
constexpr std::int32_t kFewestMinutesBetweenAttacks = 4 * 60;
constexpr std::int32_t kMostMinutesBetweenAttacks = 8 * 60;
// After a longer absence only the attacks of these last days are fought, so that the login stays quick.
constexpr TimeSpan kLongestCatchUp = TimeSpan::FromDays(2);
constexpr std::int32_t kAttackerReach = 5;  // in places above and below one who is as strong as the player

using Players = List<Row<SimulatedPlayerData>>;
using Rounds = List<Ref<PlayLogInfo>>;

// Those that the store has, the weakest first.
Players PlayersByStage(const Turn& turn) {
  Players players;
  for (const auto& [id, row] : turn.Data.SimulatedPlayers.SimulatedPlayerDataDict()) {
    if (turn.Records.Committed().OfKind(Account::kKind).contains(std::to_string(id))) players.push_back(&row);
  }
  std::ranges::stable_sort(players, {}, [](const auto& player) { return player->Stage; });
  return players;
}

// The remainder of the id keeps players of the same stage apart.
std::int32_t StartScoreOf(const Turn& turn, const ArenaInfoData& rules, const SimulatedPlayerData& player) {
  const auto& campaign = turn.Data.StageInfoDataStorage()->GetTypeStages(StageType::kChapter);
  const auto cleared = std::ranges::count_if(campaign, [&](const auto& stage) { return stage->ID <= player.Stage; });
  const std::int32_t lead = (static_cast<std::int32_t>(cleared) - kStagesAtDefaultScore) * kScoreForAStage;
  return std::max(rules.RatingDefault + lead + player.ID * 7 % kScoreForAStage, 0);
}

Rounds FightMatch(Turn& turn, const ArenaBoard& board, const SimulatedPlayerData& attacker, DateTime time) {
  const ArenaType type = board.Rules().ArenaType;
  const auto account = turn.All().Find(std::to_string(attacker.ID));
  const auto defence = DefenceOf(turn.Data, turn.Mine, type);
  Rounds rounds;
  for (int round = 0; round < ArenaRoundCount(type); ++round) {
    PlayLogInfo start = ArenaRoundStart(turn, board, *account, *defence, round);
    start.PlayUID = turn.NewUid();
    start.Seed = NewBattleSeed();
    start.StartTime = start.FinishTime = time;
    rounds.push_back(Fight(turn.Data, start));
  }
  return rounds;
}

// An attacker is about as strong as the player. For the first attack ever stronger ones are tried until
// one wins, so that the player soon has a defeat to avenge.
Rounds FightAttack(Turn& turn, const ArenaBoard& board, const Players& players, const ArenaEntry& entry,
                   DateTime time) {
  const auto isBehind = [&](const auto& player) { return player->Stage < turn.Player.LastClearedStage; };
  const auto own = static_cast<std::int32_t>(std::ranges::count_if(players, isBehind)) - kPlacesBehindEqual;
  const auto last = static_cast<std::int32_t>(players.size()) - 1;
  const auto fight = [&](std::int32_t place) {
    return FightMatch(turn, board, *players[static_cast<std::size_t>(std::clamp(place, 0, last))], time);
  };
  if (entry.WasAttacked) return fight(own + turn.RandomSource(0, 2 * kAttackerReach + 1) - kAttackerReach);
  for (std::int32_t lead = 1;; lead *= 2) {
    Rounds rounds = fight(own + lead);
    if (IsArenaMatchWon(rounds) || own + lead >= last) return rounds;
  }
}

}  // namespace

void EnterSimulatedPlayers(Turn& turn, ArenaBoard& board) {
  for (const auto& player : PlayersByStage(turn)) {
    ArenaEntry& entry = board.Enter(std::to_string(player->ID));
    entry.Info->Score = StartScoreOf(turn, board.Rules(), *player);
    entry.HasDefence = true;
    board.Relist(entry);
  }
}

void PlanFirstAttack(const Turn& turn, ArenaEntry& entry) { entry.NextAttack = turn.Now + kFirstAttackAfter; }

void LetSimulatedPlayersAttack(Turn& turn, ArenaBoard& board) {
  const auto known = board.Find(turn.Player.UID);
  if (!known->HasDefence || turn.Now < known->NextAttack || !HasDefence(turn.Mine, board.Rules().ArenaType)) return;
  const Players players = PlayersByStage(turn);
  if (players.empty()) return;
  DateTime due = std::max({known->NextAttack, board.LastReset(), turn.Now - kLongestCatchUp});
  while (due <= turn.Now) {
    board.AdvanceTo(due);  // The rewards of a day count the attacks before its end, and no later ones.
    if (!board.IsSeasonRunning()) return;
    ArenaEntry& entry = board.Enter(turn.Player.UID);
    RecordMatch(turn, board, FightAttack(turn, board, players, entry, due));
    due = due + TimeSpan::FromMinutes(turn.RandomSource(kFewestMinutesBetweenAttacks, kMostMinutesBetweenAttacks));
    entry.NextAttack = due;
    entry.WasAttacked = true;
  }
}

}  // namespace game::server
