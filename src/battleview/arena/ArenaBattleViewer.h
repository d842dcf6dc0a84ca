#pragma once

#include "battle/BattleManager.h"
#include "core/List.h"
#include "engine/Component.h"

namespace game {

// Replays an arena match that is decided and paid already: its rounds one after the other, and then the result. It
// plays them on the BattleViewer's stage, writes no play log and sends no request.
class ArenaBattleViewer : public engine::Component {
 public:
  // `rounds` are the set-ups from which the ArenaManager's PlayLogs were calculated, so the same battles come of them.
  void StartBattle(List<battle::BattleSetUp> rounds);

 private:
  void PrepareBattleSequence(int sequence);
  engine::Task EndRound(int sequence);
  static void ShowResult();

  List<battle::BattleSetUp> m_rounds;
};

// The scene's viewer of arena matches, made when it is first asked for.
ArenaBattleViewer& ArenaBattles();

}  // namespace game
