#include "battleview/arena/UIArenaRounds.h"

#include "player/ArenaManager.h"

namespace game {
namespace {

const RegisterClass<UIArenaRounds> kClass;

constexpr int kRounds = ArenaManager::kGlobalArenaPartyCount;

}  // namespace

void UIArenaRounds::Bind(Binder& b) {
  b("ArenaRoundOXParent", ArenaRoundOXParent)("ArenaRoundOXList", ArenaRoundOXList, kRounds);
  b("m_wonMarks", m_wonMarks, kRounds)("m_lostMarks", m_lostMarks, kRounds);
  b("RoundStartGameObject", RoundStartGameObject)("RoundSpriteList", RoundSpriteList, kRounds);
  b("m_textRound", m_textRound);
}

void UIArenaRounds::ActivateArenaRoundOX(int totalCount) {
  ArenaRoundOXParent->SetActive(totalCount > 0);
  ShowFirst(ArenaRoundOXList, totalCount);
  ShowFirst(m_wonMarks, 0);
  ShowFirst(m_lostMarks, 0);
  RoundStartGameObject->Hide();
}

void UIArenaRounds::SetArenaRoundImage(int round, bool isWon) {
  (isWon ? m_wonMarks : m_lostMarks)[static_cast<std::size_t>(round)]->Show();
}

void UIArenaRounds::ShowRoundStartAnimation(int round) {
  ShowOnly(RoundSpriteList, round);
  m_textRound->SetText(Texts().GetString("ui_arena_round", round + 1));
  RoundStartGameObject->Show();
  RoundStartGameObject->Play("Start");
}

}  // namespace game
