#pragma once

#include "ui/kit/Kit.h"

namespace game {

// Makes room for more characters, for gems.
class UICharacterSlotExpandPopup : public Popup<UIType::kCharacterSlotExpand> {
 public:
  void Bind(Binder& b) override;
  void Close() override;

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
