/*
 * Lists the free pieces for a slot and keeps the selected one in m_currentItem, which the icons
 * read back through CurrentItem to draw their ring. SetInfo fills the list and selects its first
 * entry; a tap on an icon calls SetCurrentItem again, and OnEquip sends whatever is selected then.
 */
#include "features/characters/equipment/UIEquipmentPopup.h"

#include <utility>

#include "features/characters/equipment/Equipment.h"
#include "features/characters/equipment/UIEquipmentSummary.h"
#include "features/characters/sheet/UICharacterInfo.h"
#include "ui/widgets/UIStatusView.h"

namespace game {
namespace {

const RegisterClass<UIEquipmentPopup> kClass;

}  // namespace

void UIEquipmentPopup::Bind(Binder& b) {
  b("m_summary", m_summary)("m_uIStatusView", m_uIStatusView)("m_currentItems", m_currentItems);
  b.On("OnEquip", &UIEquipmentPopup::OnEquip);
}

void UIEquipmentPopup::SetInfo(EquipmentType slot, const Ref<UICharacterItemData>& character) {
  m_character = character->TempCharacterInfo;
  m_currentItems.Initialize(BestFirst(FreeItems(*m_character, slot)));
  SetCurrentItem(m_currentItems.Entries()[0]);
}

void UIEquipmentPopup::SetCurrentItem(Ref<Item> item) {
  m_currentItem = std::move(item);
  m_summary->Setup(m_currentItem);
  m_uIStatusView->SetInfo(m_currentItem->BuffValueDict, false);
  // Comes after m_currentItem is set, as the icons compare themselves with it.
  m_currentItems.Refresh();
}

void UIEquipmentPopup::OnEquip() {
  RequestEquip(*m_character, {m_currentItem}, Alive(this, [this] {
    Ui().Get<UICharacterInfo>()->OnEquipped();
    Close();
  }));
}

}  // namespace game
