/*
 * Switches the arena screen between its menu and its ranking, and leads on to the party screen.
 * Each switch sets the currencies, hides one panel and fills the other. Back goes from the ranking
 * to the menu, and from the menu to the contents hub. Both ways to the party screen end in
 * OpenParty, which needs a current arena.
 */
#include "features/social/arena/UIArena.h"

#include "features/social/arena/UIArenaMenuPanel.h"
#include "features/social/arena/UIArenaRankPanel.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "player/ArenaManager.h"
#include "player/StageManager.h"
#include "ui/frame/SubMenus.h"
#include "ui/widgets/UICurrency.h"

namespace game {
namespace {

const RegisterClass<UIArena> kClass;

// How long PrepareAttack waits between closing the popup and opening the party screen.
constexpr float kPopupClosingSeconds = 0.21f;

protocol::DeckType FirstDeck(bool isAttack) { return Arenas().GetArenaDeckType(isAttack, 0, ArenaType::kInvalid); }

}  // namespace

void UIArena::Bind(Binder& b) {
  b("m_arenaMenuPanel", m_arenaMenuPanel)("m_arenaRankPanel", m_arenaRankPanel)("m_currency", m_currency);
  b.On("OnClickBack", &UIArena::OnClickBack);
}

void UIArena::OnOpen() {
  LeaveContentsHub();
  OnMenuPanel();
}

void UIArena::OnMenuPanel() {
  m_currency->SetInfo({ItemID::Cash});
  m_arenaRankPanel->Hide();
  m_arenaMenuPanel->SetInfo();
}

void UIArena::OnRankPanel() {
  // The arena may have closed while its battle was shown.
  if (!Arenas().CurrentArenaInfo) return OnMenuPanel();
  // The ticket differs by arena, so it is asked for only after the check above.
  m_currency->SetInfo({ItemID::Cash, Arenas().CurrentTicketID()});
  m_arenaMenuPanel->Hide();
  m_arenaRankPanel->SetInfo();
}

bool UIArena::OnBackPressed() {
  // An inactive screen leaves the press to others.
  if (!IsActive()) return false;
  Accept();
  m_arenaRankPanel->IsActive() ? OnMenuPanel() : ReturnToContentsHub(*this);
  return true;
}

// --- The ways to the party screen

void UIArena::EditDefence() {
  OpenParty({.List = PartyRoute::ListType::DeckEdit, .Deck = FirstDeck(/*isAttack=*/false), .ReturnTo = kType});
}

void UIArena::PrepareAttack(UIType popup) {
  // This runs after PrepareAttack has returned, so it holds its own copy of the popup's type.
  const auto onPopupClosed = [this, popup] {
    OpenParty({.List = PartyRoute::ListType::Arena, .Deck = FirstDeck(/*isAttack=*/true), .ReturnTo = popup});
    Ui().OnLoadingActive(false);
  };
  Ui().Close(popup);
  Ui().OnLoadingActive(true);
  Ui().SleepEndEvent(kPopupClosingSeconds, Alive(this, onPopupClosed));
}

void UIArena::OpenParty(const PartyRoute& route) {
  Close();
  // The stage is set before the party screen opens, so that the screen finds the arena as its
  // current stage.
  Stage().SetCurrentStage(StageType::kArena, static_cast<int>(Arenas().CurrentArenaInfoData->ArenaType), 0, true);
  Ui().Open(route);
}

}  // namespace game
