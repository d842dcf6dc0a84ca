/*
 * Plays the rounds as a chain: PrepareBattleSequence starts one with the seed of its play log and
 * hands EndRound over as the callback, which marks the outcome, waits, and starts the next round
 * or shows the result. The same index reads m_rounds and the ArenaManager's PlayLogs, so both must
 * stay as they are until the last round has ended.
 */
#include "battleview/arena/ArenaBattleViewer.h"

#include <utility>

#include "battleview/BattleViewer.h"
#include "battleview/EffectManager.h"
#include "battleview/UIBattle.h"
#include "battleview/UIBattleResult.h"
#include "battleview/ViewerOfScene.h"
#include "battleview/arena/UIArenaRounds.h"
#include "player/ArenaManager.h"
#include "player/answers/Battles.h"

namespace game {
namespace {

const RegisterClass<ArenaBattleViewer> kClass;

const protocol::PlayLogInfo& LogOf(int sequence) { return *Arenas().PlayLogs[static_cast<std::size_t>(sequence)]; }

UIArenaRounds& RoundMarks() { return Ui().Get<UIBattle>()->ArenaRounds(); }

}  // namespace

ArenaBattleViewer& ArenaBattles() { return ViewerOfScene<ArenaBattleViewer>("BattleViewer"); }

void ArenaBattleViewer::StartBattle(List<battle::BattleSetUp> rounds) {
  m_rounds = std::move(rounds);
  Ui().Open(UIType::kBattle);
  // Marks are for matches of several rounds: three rounds pass 3, a single one passes 0.
  RoundMarks().ActivateArenaRoundOX(m_rounds.size() > 1 ? static_cast<int>(m_rounds.size()) : 0);
  Battles().PrepareScene();
  PrepareBattleSequence(0);
}

void ArenaBattleViewer::PrepareBattleSequence(int sequence) {
  Battles().Manager().UseManualSkillAuto = true;
  Battles().Play(LogOf(sequence).Seed, m_rounds[static_cast<std::size_t>(sequence)],
                 [this, sequence] { return EndRound(sequence); });
  if (m_rounds.size() > 1) RoundMarks().ShowRoundStartAnimation(sequence);
}

engine::Task ArenaBattleViewer::EndRound(int sequence) {
  // The mark follows the stored log, not the outcome of the replay.
  RoundMarks().SetArenaRoundImage(sequence, LogOf(sequence).IsPlayerWin);
  co_await engine::Seconds(BattleViewer::kCheerSeconds);
  Effects().TurnOffAllEffects();
  // Of three rounds, sequences 0 and 1 lead to another round and 2 leads to the result.
  if (sequence + 1 < std::ssize(m_rounds)) {
    PrepareBattleSequence(sequence + 1);
  } else {
    ShowResult();
  }
}

void ArenaBattleViewer::ShowResult() {
  Ui().Close(UIType::kBattle);
  Battles().CleanUp(false);  // before the result opens, since it uses the same figures
  const auto reward = Arenas().CurrentRewardResult;
  Ui().Open<UIBattleResult>()->SetArenaResult(reward);
  GiveBattleReward(reward);
}

}  // namespace game
