/*
 * Refreshes the ticket bar and then the derived popup's list, both on opening and when the bar
 * reports an added free ticket.
 */
#include "features/social/arena/UIArenaMatchListPopup.h"

#include "features/social/arena/UIArenaTicketBar.h"

namespace game {

void UIArenaMatchListPopup::Bind(Binder& b) { b("m_ticketBar", m_ticketBar); }

void UIArenaMatchListPopup::Initialize() {
  m_ticketBar->OnFreeTicketAdded = [this] { SetInfo(); };
}

void UIArenaMatchListPopup::OnStageEnd(StageType) { ReturnTo(UIType::kArena); }

void UIArenaMatchListPopup::SetInfo() {
  m_ticketBar->SetInfo();
  ShowList();
}

}  // namespace game
