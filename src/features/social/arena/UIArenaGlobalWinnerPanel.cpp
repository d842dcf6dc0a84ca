/*
 * Shows the winners of the global arena with their profiles and figures, above a countdown to the
 * next season. The players from SetInfo are kept, because a click brings only an index.
 */
#include "features/social/arena/UIArenaGlobalWinnerPanel.h"

#include <algorithm>

#include "core/Clock.h"
#include "features/social/arena/ArenaScreenRules.h"
#include "features/social/arena/UIArenaFigure.h"
#include "ui/routes/PlayerRoutes.h"
#include "ui/widgets/UIProfilePanel.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIArenaGlobalWinnerPanel> kClass;

}  // namespace

void UIArenaGlobalWinnerPanel::Bind(Binder& b) {
  b("m_winners", m_winners)("m_uiProfilePanels", m_uiProfilePanels)("m_figures", m_figures);
  b("m_textRemainTime", m_textRemainTime);
  b.On("OnClickUserProfile", &UIArenaGlobalWinnerPanel::OnClickUserProfile);
  b.On("OnClickPanel", &UIArenaGlobalWinnerPanel::OnClickPanel);
}

void UIArenaGlobalWinnerPanel::SetInfo(const List<Ref<protocol::PlayerInfo>>& players) {
  m_playerInfos = players;
  Show();
  Start(UIRemainTimeText::UpdateRemainTime(NextGlobalSeasonStart(Clock::UtcNow()), m_textRemainTime));
  ShowFirst(m_winners, static_cast<int>(players.size()));
  // Stops at the shorter list: 2 players on 3 places fill places 0 and 1. Profiles and figures
  // share the index of the places, so both lists must be at least as long as m_winners.
  for (std::size_t i = 0; i < std::min(players.size(), m_winners.size()); ++i) {
    m_uiProfilePanels[i]->SetInfo(players[i]);
    m_figures[i]->ShowPortraitOf(players[i]);
  }
}

void UIArenaGlobalWinnerPanel::OnClickUserProfile(int index) {
  // The index goes straight into the stored list, so it must be that of a filled place.
  const auto& winner = m_playerInfos[static_cast<std::size_t>(index)];
  LeadTo(PlayerInfoRoute{.Player = winner});
}

}  // namespace game
