#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UICharacterItem;

// Shows the character of a pickup shop.
class UIPickupGachaInfoPopup : public Popup<UIType::kPickupGachaInfo> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int dataID);

 private:
  Weak<UICharacterItem> m_icon;
  Weak<Label> m_textName;
};

}  // namespace game
