/*
 * Shows a card for each arena that Arenas() holds at the time of the call. All three parts are
 * hidden first, so one whose data has gone since the last call does not stay on screen.
 */
#include "features/social/arena/UIArenaMenuPanel.h"

#include "features/social/arena/UIArenaGlobalWinnerPanel.h"
#include "features/social/arena/UIArenaMenuItem.h"
#include "net/client/ErrorPolicy.h"
#include "player/ArenaManager.h"

namespace game {
namespace {

const RegisterClass<UIArenaMenuPanel> kClass;

}  // namespace

void UIArenaMenuPanel::Bind(Binder& b) {
  b("m_globalCard", m_globalCard)("m_normalCard", m_normalCard);
  b("m_uiArenaGlobalWinnerPanel", m_uiArenaGlobalWinnerPanel);
}

void UIArenaMenuPanel::SetInfo() {
  Show();
  m_globalCard->Hide();
  m_normalCard->Hide();
  m_uiArenaGlobalWinnerPanel->Hide();
  const ArenaManager& arenas = Arenas();
  // The winners are looked at only when there is no global arena info, so the card and the podium
  // are never filled together.
  if (arenas.GlobalArenaInfo) {
    m_globalCard->SetInfo(arenas.GlobalArenaInfo, [this] { m_globalCard->Hide(); });
  } else if (!arenas.GlobalArenaWinnerPlayerInfos.empty()) {
    m_uiArenaGlobalWinnerPanel->SetInfo(arenas.GlobalArenaWinnerPlayerInfos);
  }
  if (arenas.NormalArenaInfo) m_normalCard->SetInfo(arenas.NormalArenaInfo, ErrorPolicy::ResetRefreshDailyTime);
}

}  // namespace game
