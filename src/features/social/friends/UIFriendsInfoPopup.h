#pragma once

#include "ui/kit/Kit.h"

namespace game {

// Tells the rules of friendship, with the limits of the design data.
class UIFriendsInfoPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void Open() override;
  void Close() override;

 private:
  Weak<Label> m_textFriendsMax;
  Weak<Label> m_textDailyMax;
  Weak<Label> m_textResetTime;
  Weak<Label> m_textHoldMax;
};

}  // namespace game
