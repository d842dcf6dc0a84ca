/*
 * Shows the ticket count and offers more tickets for cash or for an advert. Both ways send
 * BuyBountyTicket and end in UpdateTicketCount, which redraws the count and the advert button. The
 * cash way asks first and checks the tickets once more after the player agrees.
 */
#include "features/content/bounty/UIBountyTickets.h"

#include "core/Format.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "player/answers/Battles.h"
#include "protocol/battle/Bounty.h"
#include "ui/services/ADManager.h"

namespace game {
namespace {

const RegisterClass<UIBountyTickets> kClass;

constexpr auto kAdvert = protocol::ADType::BountyCount;

}  // namespace

void UIBountyTickets::Bind(Binder& b) {
  b("m_textTicket", m_textTicket)("m_adButton", m_adButton)("m_adButtonOff", m_adButtonOff);
  b.On("OnClickBuyTicket", &UIBountyTickets::OnClickBuyTicket);
  b.On("OnClickBountyAD", &UIBountyTickets::OnClickBountyAD).On("OnClickNoAD", &UIBountyTickets::OnClickNoAD);
}

void UIBountyTickets::UpdateTicketCount() {
  m_textTicket->SetText(Format("{0}/{1}", Player().BountyInfo->Ticket, Player().GameConstants().BountyDailyEntry));
  ShowTwin(m_adButton, m_adButtonOff, Player().IsAdViewable(kAdvert));
  // Raised last, so listeners such as UIBounty run when the label and the buttons are already up
  // to date.
  Changed();
}

void UIBountyTickets::OnClickBuyTicket() {
  if (Player().BountyInfo->Ticket != 0) return Refuse("mn_bounty_toast_03");
  const auto price = NextBountyTicketPrice();
  // Without a price there is no further purchase to offer, and `*price` may be read only past this
  // test.
  if (!price) return Refuse("mn_bounty_toast_01");
  Accept();
  ConfirmSpendSaying(Texts().GetString("mn_bounty_popup_01", Texts().GetItemIDString(ItemID::Cash), *price),
                     {ItemID::Cash, *price}, Alive(this, [this] { BuyForCash(); }), "mn_bounty_popup_00");
}

void UIBountyTickets::BuyForCash() {
  // A new day may have brought new tickets, and the first price again, while the question was open.
  RefreshBountyInfoCount();
  // Tickets that came in meanwhile stop the purchase before a request is sent.
  if (Player().BountyInfo->Ticket != 0) return Refuse("mn_bounty_toast_03");
  Api().BuyBountyTicket(/*isAD=*/false, Alive(this, [this] { UpdateTicketCount(); }));
}

void UIBountyTickets::OnClickBountyAD() {
  Accept();
  // The ticket is requested from the callback handed to the advert service, not at the tap itself.
  const auto take = [this] { Api().BuyBountyTicket(/*isAD=*/true, Alive(this, [this] { UpdateTicketCount(); })); };
  Ads().AskAndShowVideo(kAdvert, Alive(this, take));
}

}  // namespace game
