/*
 * Draws one piece of the popup's grid and passes a tap up to the popup, which holds the selection.
 * The ring comes from comparing the piece with the popup's CurrentItem in Setup, so a new
 * selection shows once Setup runs again.
 */
#include "features/characters/equipment/UIEquipItemIcon.h"

#include "features/characters/equipment/UIEquipmentPopup.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UIItemIcon.h"

namespace game {
namespace {

const RegisterClass<UIEquipItemIcon> kClass;

}  // namespace

void UIEquipItemIcon::Bind(Binder& b) {
  b("m_icon", m_icon)("m_toggleOnGo", m_toggleOnGo)("m_toggleOnImage", m_toggleOnImage);
  b.On("OnClick", &UIEquipItemIcon::OnClick);
}

// The icon must stand below a UIEquipmentPopup in the node tree.
UIEquipmentPopup& UIEquipItemIcon::Owner() const { return *GetNode().GetInParents<UIEquipmentPopup>(); }

void UIEquipItemIcon::Setup(const Ref<Item>& item) {
  m_icon->Setup(item);
  m_toggleOnImage->SetPicture(Sprites().GetGradeRoundSprite(item->ItemGrade()));
  m_toggleOnGo->SetActive(item == Owner().CurrentItem());
}

void UIEquipItemIcon::OnClick() {
  Accept(SoundType::sfx_UI_toggle_onoff);
  Owner().SetCurrentItem(m_icon->Item);
}

}  // namespace game
