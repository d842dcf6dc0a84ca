#include "features/content/bounty/UIBountyTickets.h"

#include "core/Format.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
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
  Changed();
}

void UIBountyTickets::OnClickBuyTicket() {
  const protocol::BountyInfo& mine = *Player().BountyInfo;
  const List<std::int32_t>& prices = Player().GameConstants().BountyPrice;
  if (mine.Ticket != 0) return Refuse("mn_bounty_toast_03");
  if (mine.TicketBuyCount >= std::ssize(prices)) return Refuse("mn_bounty_toast_01");
  Accept();
  const int price = prices[static_cast<std::size_t>(mine.TicketBuyCount)];
  ConfirmSpendSaying(Texts().GetString("mn_bounty_popup_01", Texts().GetItemIDString(ItemID::Cash), price),
                     {ItemID::Cash, price}, Alive(this, [this, price] { BuyForCash(price); }), "mn_bounty_popup_00");
}

void UIBountyTickets::BuyForCash(int price) {
  // A new day may have brought new tickets, and the first price again, while the question was open.
  Player().RefreshBountyInfoCount();
  if (Player().BountyInfo->Ticket != 0) return Refuse("mn_bounty_toast_03");
  const auto onBought = [this, price] {
    Player().DecreaseItem(ItemID::Cash, price, /*updateCurrency=*/true);
    UpdateTicketCount();
  };
  Api().BuyBountyTicket(/*isAD=*/false, Alive(this, onBought));
}

void UIBountyTickets::OnClickBountyAD() {
  Accept();
  Ads().AskAndShowVideo(kAdvert, Alive(this, [this] { TakeForAdvert(); }));
}

void UIBountyTickets::TakeForAdvert() {
  const auto onTaken = [this] {
    Player().IncreaseADCountInfo(kAdvert);
    UpdateTicketCount();
  };
  Api().BuyBountyTicket(/*isAD=*/true, Alive(this, onTaken));
}

}  // namespace game
