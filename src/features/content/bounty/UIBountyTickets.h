#pragma once

#include "core/Signal.h"
#include "ui/kit/Kit.h"

namespace game {

// The player's bounty tickets, and the two ways to more of them: a new day's worth for cash, or one for an advert.
class UIBountyTickets : public Component {
 public:
  void Bind(Binder& b) override;
  void UpdateTicketCount();
  // Tickets are sold only when none is left, and a few times a day.
  void OnClickBuyTicket();

  Signal<> Changed;  // whenever the count is shown anew

 private:
  void OnClickBountyAD();
  void OnClickNoAD() { Refuse("ui_bounty_no_advert"); }
  void BuyForCash();

  Weak<Label> m_textTicket;
  Weak<Node> m_adButton;
  Weak<Node> m_adButtonOff;
};

}  // namespace game
