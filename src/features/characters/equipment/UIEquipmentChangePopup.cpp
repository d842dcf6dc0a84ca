/*
 * Fills the list of alternatives for one worn piece and sends the request that the tapped row asks
 * for. SetInfo must run first, as the swap needs the stored piece and the equip request the stored
 * character. Both requests get the same callback, which has the character sheet redrawn and closes
 * the popup.
 */
#include "features/characters/equipment/UIEquipmentChangePopup.h"

#include "features/characters/equipment/Equipment.h"
#include "features/characters/equipment/UIEquipmentSummary.h"
#include "features/characters/sheet/UICharacterInfo.h"

namespace game {
namespace {

const RegisterClass<UIEquipmentChangePopup> kClass;

}  // namespace

void UIEquipmentChangePopup::Bind(Binder& b) { b("m_summary", m_summary)("m_alternatives", m_alternatives); }

void UIEquipmentChangePopup::SetInfo(const Ref<Item>& item, const Ref<UICharacterItemData>& wearer) {
  m_item = item;
  m_character = wearer->TempCharacterInfo;
  m_summary->Setup(item);
  m_alternatives.Initialize(BestFirst(Alternatives(*m_character, *item)));
}

void UIEquipmentChangePopup::ChangeEquipment(const Ref<Item>& changeItem) {
  RequestSwap(m_item, changeItem, RedrawSheetAndClose());
}

void UIEquipmentChangePopup::onEquipItem(const Ref<Item>& item) {
  RequestEquip(*m_character, {item}, RedrawSheetAndClose());
}

Call<> UIEquipmentChangePopup::RedrawSheetAndClose() {
  return Alive(this, [this] {
    Ui().Get<UICharacterInfo>()->OnEquipped();
    Close();
  });
}

}  // namespace game
