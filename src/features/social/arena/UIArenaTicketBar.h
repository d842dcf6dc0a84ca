#pragma once

#include <functional>

#include "core/Signal.h"
#include "ui/kit/Kit.h"

namespace game {

// The head of the challenge and the record popup: the free challenges and tickets that the player has for the current
// arena, and the advert that adds a free challenge.
class UIArenaTicketBar : public Component {
 public:
  std::function<void()> OnFreeTicketAdded;

  void Bind(Binder& b) override;
  void OnShow(bool first) override;
  void OnHide() override { m_currencyChanged.Disconnect(); }
  void SetInfo();

 private:
  void ShowFreeCount();
  void UpdateTicketCount();
  void OnClickADFreeTicket();
  void RequestFreeTicket();

  Weak<Label> m_textLabel;
  Weak<Label> m_textFreeCount;
  Weak<Label> m_textTicketCount;
  Weak<Node> m_buttonAD;
  Weak<Node> m_disabledAD;
  TaskHandle m_countdown;
  Connection m_currencyChanged;
};

}  // namespace game
