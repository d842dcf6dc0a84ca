/*
 * Shows a bounty with its open days and one of two buttons, chosen by whether it is open today.
 * One button opens its stages through UIBounty, and the other answers with a toast that names the
 * days.
 */
#include "features/content/bounty/UIBountyPanelItem.h"

#include "features/content/bounty/Bounties.h"
#include "features/content/bounty/UIBounty.h"

namespace game {
namespace {

const RegisterClass<UIBountyPanelItem> kClass;

}  // namespace

void UIBountyPanelItem::Bind(Binder& b) {
  b("m_banner", m_banner)("m_textEntryDay", m_textEntryDay);
  b("m_buttonEnable", m_buttonEnable)("m_buttonDisable", m_buttonDisable);
  b.On("OnClickEnter", &UIBountyPanelItem::OnClickEnter).On("OnClickDisable", &UIBountyPanelItem::OnClickDisable);
}

void UIBountyPanelItem::SetInfo(Row<BountyData> bounty) {
  m_bountyData = bounty;
  m_banner->SetInfo(*bounty);
  m_textEntryDay->SetText(EntryDaysOf(*bounty, Texts().GetString("ui_list_joint")));
  ShowTwin(m_buttonEnable, m_buttonDisable, IsOpenToday(*bounty));
}

void UIBountyPanelItem::OnClickEnter() {
  Accept();
  // OnStagePanel tests the day again, so a card drawn before the reset cannot show a closed
  // bounty's stages.
  Ui().Get<UIBounty>()->OnStagePanel(m_bountyData);
}

void UIBountyPanelItem::OnClickDisable() { RefuseSaying(ClosedTodayText(*m_bountyData)); }

}  // namespace game
