#pragma once

#include <functional>
#include <string>

#include "protocol/battle/Arena.h"
#include "ui/kit/Kit.h"

namespace game {

// The button of a challenge or a revenge in the current arena. It shows how the match would be paid, and offers a
// ticket to a player who has none. The price itself is taken when the match has been fought.
class UIArenaChallengeButton : public Component {
 public:
  std::function<void(protocol::ArenaPriceType)> OnChallenge;

  void Read(Attributes& in) override;
  void Bind(Binder& b) override;
  void OnCreate() override;
  void SetInfo();

 private:
  void OnClickChallenge();
  void Challenge(protocol::ArenaPriceType price);
  void OfferTicket();

  std::string m_captionKey;
  List<Weak<Label>> m_captions;  // one on each button
  Weak<Node> m_freeButton;
  Weak<Node> m_ticketButton;
  Weak<Image> m_ticketImage;
  Weak<Node> m_disableTicketButtonGo;
};

}  // namespace game
