/*
 * Fills a row from one item and hands that item to the UIEquipmentChangePopup above it when a
 * button is tapped. Whether the item is worn decides which of the two buttons shows: a worn one
 * leads to ChangeEquipment, a free one to onEquipItem.
 */
#include "features/characters/equipment/UIEquipmentChangeItem.h"

#include "features/characters/equipment/UIEquipmentChangePopup.h"
#include "features/characters/equipment/UIEquipmentSummary.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {
namespace {

const RegisterClass<UIEquipmentChangeItem> kClass;

}  // namespace

void UIEquipmentChangeItem::Bind(Binder& b) {
  b("m_summary", m_summary)("m_uICharacterItem", m_uICharacterItem);
  b("m_goButtonChange", m_goButtonChange)("m_goButtonEquip", m_goButtonEquip);
  b.On("OnClickChange", &UIEquipmentChangeItem::OnClickChange).On("OnClickEquip", &UIEquipmentChangeItem::OnClickEquip);
}

void UIEquipmentChangeItem::Setup(const Ref<Item>& item) {
  m_item = item;
  m_summary->Setup(item);
  ShowTwin(m_goButtonChange, m_goButtonEquip, item->IsEquipped());
  // A free piece has no wearer to look up, and a wearer that is not found counts as none: either
  // way the character icon is hidden.
  const auto wearer =
      item->IsEquipped() ? Player().GetCharacterInfo(item->ItemInfo->Equipment->EquipedCharacterUID) : nullptr;
  m_uICharacterItem->SetActive(!!wearer);
  if (wearer) m_uICharacterItem->Setup(MakeRef<UICharacterItemData>(wearer), false);
}

void UIEquipmentChangeItem::OnClickChange() {
  GetNode().GetInParents<UIEquipmentChangePopup>()->ChangeEquipment(m_item);
}

void UIEquipmentChangeItem::OnClickEquip() { GetNode().GetInParents<UIEquipmentChangePopup>()->onEquipItem(m_item); }

}  // namespace game
