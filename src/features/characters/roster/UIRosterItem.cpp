/*
 * Shows one character in the roster grid: the icon draws the character, and the badge follows the
 * equipment check made at each Setup.
 */
#include "features/characters/roster/UIRosterItem.h"

#include "features/characters/equipment/Equipment.h"

namespace game {
namespace {

const RegisterClass<UIRosterItem> kClass;

}  // namespace

void UIRosterItem::Bind(Binder& b) { b("m_icon", m_icon)("m_noticeGo", m_noticeGo); }

void UIRosterItem::Setup(const Ref<UICharacterItemData>& character) {
  m_icon->Setup(character);
  m_noticeGo->SetActive(HasEquipmentNotice(*character->TempCharacterInfo));
}

}  // namespace game
