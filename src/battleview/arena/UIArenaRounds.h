#pragma once

#include "ui/kit/Kit.h"

namespace game {

// The rounds of a global arena match on the battle's screen: a mark for each, and a banner when one begins. Rounds
// count from 0.
class UIArenaRounds : public Component {
 public:
  void Bind(Binder& b) override;

  // Shows so many marks, all undecided, and no banner. With 0 nothing is seen.
  void ActivateArenaRoundOX(int totalCount);
  void SetArenaRoundImage(int round, bool isWon);
  void ShowRoundStartAnimation(int round);

 private:
  Weak<Node> m_arenaRoundOXParent;
  List<Weak<Node>> m_arenaRoundOXList;
  List<Weak<Node>> m_wonMarks;
  List<Weak<Node>> m_lostMarks;
  Weak<Animator> m_roundStart;
  List<Weak<Node>> m_roundSprites;
  Weak<Label> m_textRound;
};

}  // namespace game
