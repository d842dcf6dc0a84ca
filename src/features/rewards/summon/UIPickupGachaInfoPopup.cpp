/*
 * Fills the popup with the icon and the name of one character, both looked up by the same design
 * data ID.
 */
#include "features/rewards/summon/UIPickupGachaInfoPopup.h"

#include "features/rewards/summon/GachaRules.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {
namespace {

const RegisterClass<UIPickupGachaInfoPopup> kClass;

}  // namespace

void UIPickupGachaInfoPopup::Bind(Binder& b) { b("m_icon", m_icon)("m_textName", m_textName); }

void UIPickupGachaInfoPopup::SetInfo(int dataID) {
  m_icon->Setup(DesignCharacter(dataID), false);
  m_textName->SetText(CharacterNameOf(dataID));
}

}  // namespace game
