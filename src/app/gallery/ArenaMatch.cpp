/*
 * Puts a made-up arena match in front of the battle and result screens, so that the gallery can
 * show them without a real opponent. MakeUpMatch writes the match into the shared stage and arena
 * managers, one log for each round. ShowLastRound and ShowResult call it first and then build the
 * battle or the result on top of that state. The static kSamples registers the samples with their
 * variants and times.
 */
#include "app/gallery/GallerySamples.h"
#include "battleview/UIBattle.h"
#include "battleview/UIBattleResult.h"
#include "battleview/arena/ArenaBattleViewer.h"
#include "battleview/arena/UIArenaRounds.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"

namespace game {
namespace {

using namespace protocol;

constexpr int kGlobalArenaID = 2;

// A global match whose rounds have these outcomes. No server knows of it, so that the account stays as it is.
void MakeUpMatch(std::initializer_list<bool> outcomes) {
  LeaveHome();
  Stage().SetCurrentStage(StageType::kArena, static_cast<int>(ArenaType::kGlobal), 0, false);
  ArenaManager& arena = Arenas();
  arena.SetCurrentArenaInfo(MakeRef(ArenaInfo{.ArenaID = kGlobalArenaID}));
  arena.MyRankingList = {MakeRef(ArenaRankingInfo{.Score = 1010, .ArenaID = kGlobalArenaID})};
  arena.SetCurrentArenaMatch(ArenaStartType::kRevenge, "", ArenaPriceType::KFree);
  arena.SetCurrentRevengePlayerInfo(MakeRef(PlayerInfo{.Nickname = "CrumbKing", .ProfileImage = "8"}));
  arena.PlayLogs.clear();
  // ShowResult writes into the last of these logs, so its outcomes must not be empty.
  for (const bool isWin : outcomes) arena.PlayLogs.push_back(MakeRef(PlayLogInfo{.Seed = 1, .IsPlayerWin = isWin}));
}

// Fills the slots with kPartySize neighbours from the account's list. With first = 3, slot 0 gets
// character 3 and slot 1 gets character 4, so the list must reach that far.
battle::BattleSide SideOfCharactersFrom(std::size_t first) {
  battle::BattleSide side;
  for (int slot = 0; slot < StageManager::kPartySize; ++slot) {
    const auto& character = Player().TempCharacterInfos[first + static_cast<std::size_t>(slot)];
    side.Participants.Add(slot, MakeRef(battle::BattleParticipant{.CharacterInfo = character}));
  }
  return side;
}

void ShowLastRound() {
  MakeUpMatch({true, false, true});
  const battle::BattleSetUp round{.Left = SideOfCharactersFrom(0), .Right = SideOfCharactersFrom(3)};
  ArenaBattles().StartBattle({round, round, round});
  UIArenaRounds& rounds = Ui().Get<UIBattle>()->ArenaRounds();
  // These two marks repeat the first outcomes given to MakeUpMatch, a win and a loss. Rounds count
  // from 0, so the 2 below starts the third round.
  rounds.SetArenaRoundImage(0, true);
  rounds.SetArenaRoundImage(1, false);
  rounds.ShowRoundStartAnimation(2);
}

void ShowResult(std::initializer_list<bool> outcomes, int scoreChange) {
  MakeUpMatch(outcomes);
  // The sign of the score change tells a win from a defeat: 20 lets two fall, -10 the whole party.
  Arenas().PlayLogs.back()->Player = SampleBattle(scoreChange > 0 ? 2 : StageManager::kPartySize)->Player;
  const auto reward = SampleReward();
  reward->CharacterInfos.clear();
  // The last number makes both samples meet at 1064: 1044 with a change of 20, and 1074 with a
  // change of -10.
  Arenas().SetCurrentBattleResult(reward, scoreChange, scoreChange, 27, 1064 - scoreChange);
  Ui().Open<UIBattleResult>()->SetArenaResult(Arenas().CurrentRewardResult);
}

void ShowVictory() { ShowResult({true, false, true}, 20); }
void ShowDefeat() { ShowResult({true, false, false}, -10); }

const RegisterSamples kSamples{
    {.Screen = UIType::kBattle, .Variant = "arena", .Open = ShowLastRound, .Seconds = 1.1f},
    {.Screen = UIType::kBattleResult, .Variant = "arena-won", .Open = ShowVictory, .Seconds = 2},
    {.Screen = UIType::kBattleResult, .Variant = "arena-lost", .Open = ShowDefeat, .Seconds = 2},
};

}  // namespace
}  // namespace game
