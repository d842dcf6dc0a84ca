#pragma once

#include "features/characters/equipment/UIEquipItemIcon.h"
#include "model/EquipmentType.h"
#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/lists/PooledList.h"

namespace game {

class UIEquipmentSummary;
class UIStatusView;

// Offers the free pieces that fit an empty slot, and puts the selected one on.
class UIEquipmentPopup : public Popup<UIType::kEquipmentPopup, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;

  // At least one free piece must fit the slot. The best one is selected.
  void SetInfo(EquipmentType slot, const Ref<UICharacterItemData>& character);
  void SetCurrentItem(Ref<Item> item);
  const Ref<Item>& CurrentItem() const { return m_currentItem; }

 private:
  void OnEquip();

  Weak<UIEquipmentSummary> m_summary;
  Weak<UIStatusView> m_uIStatusView;
  PooledList<UIEquipItemIcon> m_currentItems;

  Ref<TempCharacterInfo> m_character;
  Ref<Item> m_currentItem;
};

}  // namespace game
