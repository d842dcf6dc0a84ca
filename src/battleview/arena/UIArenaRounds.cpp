/*
 * Switches round marks by index. ActivateArenaRoundOX must run before a match's first round,
 * because SetArenaRoundImage only shows marks and never takes one away.
 */
#include "battleview/arena/UIArenaRounds.h"

#include "player/ArenaManager.h"

namespace game {
namespace {

const RegisterClass<UIArenaRounds> kClass;

constexpr int kRounds = ArenaManager::kGlobalArenaPartyCount;

}  // namespace

void UIArenaRounds::Bind(Binder& b) {
  b("m_arenaRoundOXParent", m_arenaRoundOXParent)("m_arenaRoundOXList", m_arenaRoundOXList, kRounds);
  b("m_wonMarks", m_wonMarks, kRounds)("m_lostMarks", m_lostMarks, kRounds);
  b("m_roundStart", m_roundStart)("m_roundSprites", m_roundSprites, kRounds);
  b("m_textRound", m_textRound);
}

void UIArenaRounds::ActivateArenaRoundOX(int totalCount) {
  m_arenaRoundOXParent->SetActive(totalCount > 0);
  ShowFirst(m_arenaRoundOXList, totalCount);
  // Clears the outcomes of an earlier match, which would otherwise appear beside the new ones.
  ShowFirst(m_wonMarks, 0);
  ShowFirst(m_lostMarks, 0);
  m_roundStart->Hide();
}

void UIArenaRounds::SetArenaRoundImage(int round, bool isWon) {
  (isWon ? m_wonMarks : m_lostMarks)[static_cast<std::size_t>(round)]->Show();
}

void UIArenaRounds::ShowRoundStartAnimation(int round) {
  ShowOnly(m_roundSprites, round);
  // The index counts from 0 and the text from 1, so round 0 is announced with 1.
  m_textRound->SetText(Texts().GetString("ui_arena_round", round + 1));
  m_roundStart->Show();
  m_roundStart->Play("Start");
}

}  // namespace game
