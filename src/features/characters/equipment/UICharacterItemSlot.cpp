/*
 * Draws one equipment slot and sends a tap where the state of the slot leads. Bind uses the
 * picture that Read has stored, so Read must come first. SetInfo keeps the character, the
 * read-only flag and the worn piece, and CurrentState derives the state from them, so the plus
 * mark and OnClick follow the same rule.
 */
#include "features/characters/equipment/UICharacterItemSlot.h"

#include "engine/look/Attributes.h"
#include "features/characters/equipment/Equipment.h"
#include "features/characters/equipment/UIEquipmentPopup.h"
#include "features/characters/sheet/CharacterStatus.h"
#include "ui/routes/ItemRoutes.h"
#include "ui/widgets/UIItemIcon.h"

namespace game {
namespace {

const RegisterClass<UICharacterItemSlot> kClass;

}  // namespace

void UICharacterItemSlot::Read(Attributes& in) {
  int place = 0;
  in("place", place).PictureName("picture", m_picture);
  // The markup gives the type as a number: place="2" selects the EquipmentType whose value is 2.
  m_equipmentType = static_cast<EquipmentType>(place);
}

void UICharacterItemSlot::Bind(Binder& b) {
  Weak<Image> place;
  b("m_place", place)("m_uIItemIcon", m_uIItemIcon)("m_goPlus", m_goPlus)("m_noticeGo", m_noticeGo);
  b.On("OnClick", &UICharacterItemSlot::OnClick);
  if (place) place->SetPicture(m_picture);
}

void UICharacterItemSlot::SetInfo(const Ref<UICharacterItemData>& character, bool isShowing) {
  m_uICharacterItemData = character;
  m_isShowing = isShowing;
  // m_item must be set before CurrentState is asked below, since a worn piece decides the state
  // first.
  m_item = ItemInSlot(WornItems(*character), m_equipmentType);
  m_item ? m_uIItemIcon->Setup(m_item) : m_uIItemIcon->Hide();
  m_goPlus->SetActive(CurrentState() == SlotState::kEquipAble);
  m_noticeGo->SetActive(!isShowing && HasEquipmentNotice(*character->TempCharacterInfo, m_equipmentType));
}

UICharacterItemSlot::SlotState UICharacterItemSlot::CurrentState() const {
  if (m_item) return SlotState::kEquiped;
  const bool canEquip = !m_isShowing && !FreeItems(*m_uICharacterItemData->TempCharacterInfo, m_equipmentType).empty();
  return canEquip ? SlotState::kEquipAble : SlotState::kEquipDisable;
}

void UICharacterItemSlot::OnClick() {
  switch (CurrentState()) {
    case SlotState::kEquiped: return OpenWornItem();
    // An empty slot is disabled either because it is read-only or because no free piece fits;
    // m_isShowing tells the two apart.
    case SlotState::kEquipDisable: return Refuse(m_isShowing ? "" : "mn_character_09");
    case SlotState::kEquipAble:
      Accept();
      // The popup needs at least one free piece, and kEquipAble has just established that.
      return Ui().Open<UIEquipmentPopup>()->SetInfo(m_equipmentType, m_uICharacterItemData);
  }
}

void UICharacterItemSlot::OpenWornItem() const {
  using View = EquipmentInfoRoute::View;
  const View view = m_isShowing ? View::kReadOnlySlot : View::kOwned;
  LeadTo(EquipmentInfoRoute{.Item = m_item, .As = view, .Wearer = m_uICharacterItemData});
}

}  // namespace game
