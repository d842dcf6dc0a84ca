/*
 * Shows a rank as either a medal icon or a text, never both.
 */
#include "features/social/ranking/UIRankMark.h"

#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIRankMark> kClass;

constexpr int kLastRankWithMedal = 3;

}  // namespace

void UIRankMark::Bind(Binder& b) { b("m_rankIcon", m_rankIcon)("m_textRank", m_textRank); }

void UIRankMark::SetRank(int rank) {
  // Ranks 1 to 3 get the medal, 4 shows its number, and 0 shows the dash.
  const bool hasMedal = rank >= 1 && rank <= kLastRankWithMedal;
  m_rankIcon->SetActive(hasMedal);
  m_textRank->SetActive(!hasMedal);
  if (hasMedal) m_rankIcon->SetPicture(Sprites().GetRankingIcon(rank));
  m_textRank->SetText(rank >= 1 ? Format("{0:N0}", rank) : "-");
}

}  // namespace game
