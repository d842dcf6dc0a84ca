#pragma once

#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"

namespace game {

// Makes room for more characters, for cash.
class UICharacterSlotExpandPopup : public Popup<UIType::kCharacterSlotExpand, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;

 protected:
  void OpenInit() override;

 private:
  void OnClickExpand();

  Weak<Label> m_textCurrentSlotNum;
  Weak<Label> m_textNextSlotNum;
  Weak<Label> m_textPriceValue;
  Weak<Label> m_textMessage;
};

}  // namespace game
