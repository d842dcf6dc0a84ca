#pragma once

#include "model/Item.h"
#include "ui/kit/Kit.h"

namespace game {

class UIItemIcon;

// A piece of equipment in one line: its icon, its name in the colour of its grade, and its power.
class UIEquipmentSummary : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<Item>& item);

 private:
  Weak<UIItemIcon> m_uIItemIcon;
  Weak<Label> m_textName;
  Weak<Label> m_textCombatPower;
};

}  // namespace game
