#include "features/characters/equipment/UICharacterItemSlot.h"

#include "engine/look/Attributes.h"
#include "features/characters/sheet/CharacterStatus.h"
#include "gamedata/tables/ItemData.h"
#include "ui/widgets/UIItemIcon.h"

namespace game {
namespace {

const RegisterClass<UICharacterItemSlot> kClass;

}  // namespace

void UICharacterItemSlot::Read(Attributes& in) { in("place", m_equipmentType).PictureName("picture", m_picture); }

void UICharacterItemSlot::Bind(Binder& b) {
  Weak<Image> place;
  b("m_place", place)("m_uIItemIcon", m_uIItemIcon).On("OnClick", &UICharacterItemSlot::OnClick);
  if (place) place->SetPicture(m_picture);
}

void UICharacterItemSlot::SetInfo(const UICharacterItemData& character) {
  m_uIItemIcon->Hide();
  for (const auto& item : WornItems(character)) {
    if (item->LogicData->SubCategory != m_equipmentType) continue;
    m_uIItemIcon->Setup(item);
    return m_uIItemIcon->Show();
  }
}

void UICharacterItemSlot::OnClick() { LeadTo(UIType::kEquipmentPopup); }

}  // namespace game
