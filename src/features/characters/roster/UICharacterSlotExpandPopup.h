#pragma once

#include "engine/Weak.h"
#include "engine/controls/Label.h"
#include "ui/UIPopup.h"

namespace game {

// Makes room for more characters, for gems.
class UICharacterSlotExpandPopup : public Popup<UIType::kCharacterSlotExpand> {
 public:
  void Bind(engine::Binder& b) override;
  void Close() override;

 protected:
  void OpenInit() override;

 private:
  void OnClickExpand();

  engine::Weak<engine::Label> m_textCurrentSlotNum;
  engine::Weak<engine::Label> m_textNextSlotNum;
  engine::Weak<engine::Label> m_textPriceValue;
  engine::Weak<engine::Label> m_textMessage;
};

}  // namespace game
