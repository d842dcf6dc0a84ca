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
constexpr std::int32_t kScoreForAStage = 20;

constexpr TimeSpan kFirstAttackAfter = TimeSpan::FromMinutes(3);
constexpr std::int32_t kFewestMinutesBetweenAttacks = 4 * 60;
constexpr std::int32_t kMostMinutesBetweenAttacks = 8 * 60;
// After a longer absence only the attacks of these last days are fought, so that the login stays quick.
constexpr TimeSpan kLongestCatchUp = TimeSpan::FromDays(2);
constexpr std::int32_t kFewestPlacesBetweenAttackers = 3;
constexpr std::int32_t kMostPlacesBetweenAttackers = 8;

using Players = List<Row<SimulatedPlayerData>>;
using Rounds = List<Ref<PlayLogInfo>>;

// The simulated players that the store has, the weakest first.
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

// A victorious attacker is followed by a weaker one and a beaten attacker by a stronger one. So the player wins about
// half of the attacks, unless the defence is weaker or stronger than all simulated players.
Rounds FightAttack(Turn& turn, const ArenaBoard& board, const Players& players, ArenaEntry& entry, DateTime time) {
  const std::int32_t place = std::clamp(entry.AttackerPlace, 0, static_cast<std::int32_t>(players.size()) - 1);
  Rounds rounds = FightMatch(turn, board, *players[static_cast<std::size_t>(place)], time);
  const std::int32_t step = turn.RandomSource(kFewestPlacesBetweenAttackers, kMostPlacesBetweenAttackers + 1);
  entry.AttackerPlace = place + (IsArenaMatchWon(rounds) ? -step : step);
  return rounds;
}

// Ever stronger attackers are tried until one wins or the strongest has lost, so that the player soon has a defeat to
// avenge. Only the last try counts.
Rounds FightFirstAttack(Turn& turn, const ArenaBoard& board, const Players& players, ArenaEntry& entry, DateTime time) {
  for (;;) {
    const bool isStrongest = entry.AttackerPlace >= std::ssize(players) - 1;
    Rounds rounds = FightAttack(turn, board, players, entry, time);
    if (IsArenaMatchWon(rounds) || isStrongest) return rounds;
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
  DateTime due = std::max({known->NextAttack, board.EarliestMatch(), turn.Now - kLongestCatchUp});
  while (due <= turn.Now) {
    board.AdvanceTo(due);  // The rewards of a day count the attacks before its end, and no later ones.
    if (!board.IsSeasonRunning()) return;
    ArenaEntry& entry = board.Enter(turn.Player.UID);
    const auto fight = entry.WasAttacked ? FightAttack : FightFirstAttack;
    RecordMatch(turn, board, fight(turn, board, players, entry, due));
    due = due + TimeSpan::FromMinutes(turn.RandomSource(kFewestMinutesBetweenAttacks, kMostMinutesBetweenAttacks));
    entry.NextAttack = due;
    entry.WasAttacked = true;
  }
}

}  // namespace game::server
