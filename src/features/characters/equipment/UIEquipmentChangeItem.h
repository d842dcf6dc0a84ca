#pragma once

#include "model/Item.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterItem;
class UIEquipmentSummary;

// One row of UIEquipmentChangePopup: a free piece to put on, or a worn one to swap, with its wearer.
class UIEquipmentChangeItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<Item>& item);

 private:
  void OnClickChange();
  void OnClickEquip();

  Weak<UIEquipmentSummary> m_summary;
  Weak<UICharacterItem> m_uICharacterItem;
  Weak<Node> m_goButtonChange;
  Weak<Node> m_goButtonEquip;
  Ref<Item> m_item;
};

}  // namespace game
