/*
 * Shows one of three buttons by the way the next match would be paid, and turns a click into
 * OnChallenge with the price type. SetInfo and the click both ask NextChallengePayment, so they
 * follow the same rule. A player without a ticket may be led to buy one first, and then goes on as
 * if the ticket had been there. The owner must set OnChallenge before a click can come, as it is
 * called without a check.
 */
#include "features/social/arena/UIArenaChallengeButton.h"

#include "features/social/arena/ArenaScreenRules.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "shell/SpriteManager.h"
#include "ui/routes/ShopRoutes.h"

namespace game {
namespace {

using protocol::ArenaPriceType;

const RegisterClass<UIArenaChallengeButton> kClass;

}  // namespace

void UIArenaChallengeButton::Read(Attributes& in) { in.TextKey("caption", m_captionKey); }

void UIArenaChallengeButton::Bind(Binder& b) {
  b("m_captions", m_captions);
  b("m_freeButton", m_freeButton)("m_ticketButton", m_ticketButton)("m_ticketImage", m_ticketImage);
  b("m_disableTicketButtonGo", m_disableTicketButtonGo);
  b.On("OnClickChallenge", &UIArenaChallengeButton::OnClickChallenge);
}

void UIArenaChallengeButton::OnCreate() {
  for (const auto& caption : m_captions) caption->SetText(Texts().GetString(m_captionKey));
}

void UIArenaChallengeButton::SetInfo() {
  const ChallengePayment payment = NextChallengePayment();
  m_freeButton->SetActive(payment == ChallengePayment::kFree);
  // A player who must buy a ticket sees the same button as one who has some; the difference shows
  // only on the click.
  m_ticketButton->SetActive(payment == ChallengePayment::kTicket || payment == ChallengePayment::kBuyTicket);
  m_disableTicketButtonGo->SetActive(payment == ChallengePayment::kImpossible);
  m_ticketImage->SetPicture(Sprites().GetItemSprite(Arenas().CurrentTicketID()));
}

void UIArenaChallengeButton::OnClickChallenge() {
  // The payment is worked out anew, since the free challenges or the tickets may have changed
  // since SetInfo.
  switch (NextChallengePayment()) {
    case ChallengePayment::kFree: return Challenge(ArenaPriceType::KFree);
    case ChallengePayment::kTicket: return Challenge(ArenaPriceType::kTicket);
    case ChallengePayment::kBuyTicket: return OfferTicket();
    case ChallengePayment::kImpossible: return Refuse("ui_arena_no_ticket");
  }
}

void UIArenaChallengeButton::Challenge(ArenaPriceType price) {
  Accept();
  OnChallenge(price);
}

void UIArenaChallengeButton::OfferTicket() {
  // The ID is copied so that the purchase stays with this arena, even if another one becomes
  // current before it is confirmed.
  const int arenaID = Arenas().CurrentArenaInfo->ArenaID;
  LeadTo(BuyTicketRoute{
      .Ticket = MakeRef(protocol::ItemInfo{.ItemID = Arenas().CurrentTicketID(), .Count = 1}),
      .Price = Arenas().CurrentArenaInfoData->TicketPrice,
      .Buy = [arenaID](std::function<void()> bought) { Api().SendBuyArenaTicket(arenaID, std::move(bought)); },
      .Then = Alive(this, [this] { Challenge(ArenaPriceType::kTicket); }),
  });
}

}  // namespace game
