#pragma once

#include <string>

#include "model/EquipmentType.h"
#include "model/Item.h"
#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"

namespace game {

class UIItemIcon;

// One equipment slot on a character's sheet. It shows the worn piece, or a plus mark when a free piece fits.
//
//   <use blueprint="UICharacterItemSlot" id="m_uICharacterItemSlots[2]" place="2" picture="..."/>
class UICharacterItemSlot : public Component {
 public:
  void Read(Attributes& in) override;
  void Bind(Binder& b) override;
  // With isShowing the slot is read-only: it offers nothing and has no badge.
  void SetInfo(const Ref<UICharacterItemData>& character, bool isShowing);

 private:
  enum class SlotState { kEquiped, kEquipAble, kEquipDisable };

  SlotState CurrentState() const;
  void OnClick();
  void OpenWornItem() const;

  EquipmentType m_equipmentType = EquipmentType::kWeapon;
  std::string m_picture;  // of what belongs there
  Weak<UIItemIcon> m_uIItemIcon;
  Weak<Node> m_goPlus;
  Weak<Node> m_noticeGo;

  Ref<UICharacterItemData> m_uICharacterItemData;
  Ref<Item> m_item;  // empty when nothing is worn here
  bool m_isShowing = false;
};

}  // namespace game
