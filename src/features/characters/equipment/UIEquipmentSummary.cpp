/*
 * Copies the look and the power of an item into the bound widgets; the class keeps no reference to
 * the item, so a changed item needs Setup again, as UIEquipmentInfoPopup does after strengthening.
 */
#include "features/characters/equipment/UIEquipmentSummary.h"

#include "core/Numbers.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UIItemIcon.h"

namespace game {
namespace {

const RegisterClass<UIEquipmentSummary> kClass;

}  // namespace

void UIEquipmentSummary::Bind(Binder& b) {
  b("m_uIItemIcon", m_uIItemIcon)("m_textName", m_textName)("m_textCombatPower", m_textCombatPower);
}

void UIEquipmentSummary::Setup(const Ref<Item>& item) {
  m_uIItemIcon->Setup(item);
  m_textName->SetText(Texts().GetItemName(item->LogicData));
  m_textName->SetTint(SpriteManager::GetGradeTextColor(item->ItemGrade()));
  m_textCombatPower->SetText(ToFormatString(item->CombatPower));
}

}  // namespace game
