#pragma once

#include "features/characters/equipment/UIEquipmentChangeItem.h"
#include "net/client/Call.h"
#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/lists/PooledList.h"

namespace game {

// Lists what a character could wear in place of a piece: the free pieces, and those that other characters wear.
class UIEquipmentChangePopup : public Popup<UIType::kEquipmentChangePopup, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;

  void SetInfo(const Ref<Item>& item, const Ref<UICharacterItemData>& wearer);
  // Swaps the current piece with one that another character wears.
  void ChangeEquipment(const Ref<Item>& changeItem);
  // Puts a free piece on in place of the current one.
  void onEquipItem(const Ref<Item>& item);

 private:
  Call<> RedrawSheetAndClose();

  Weak<UIEquipmentSummary> m_summary;
  PooledList<UIEquipmentChangeItem> m_alternatives;

  Ref<Item> m_item;
  Ref<TempCharacterInfo> m_character;
};

}  // namespace game
