/*
 * Draws one slot of a mission and reports to the staffing popup when its toggle is switched on. It
 * keeps no pick of its own: the popup passes the requirement and the picked character again after
 * each change.
 */
#include "features/content/dispatch/UIDispatchNeedCharacterSlot.h"

#include "features/content/dispatch/UIDispatchSelectPopup.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {
namespace {

const RegisterClass<UIDispatchNeedCharacterSlot> kClass;

}  // namespace

void UIDispatchNeedCharacterSlot::Bind(Binder& b) {
  b("m_uiCharacterItem", m_uiCharacterItem)("m_backImage", m_backImage)("m_realmImage", m_realmImage);
  b("m_textGrade", m_textGrade).On("OnChangeToggle", &UIDispatchNeedCharacterSlot::OnChangeToggle);
}

void UIDispatchNeedCharacterSlot::SetInfo(const DispatchSlot& slot, const Ref<TempCharacterInfo>& picked) {
  m_backImage->SetPicture(Sprites().GetGradeBGSprite(slot.Grade));
  m_backImage->SetTint(SpriteManager::GetIconGradeColor(slot.Grade));
  m_realmImage->SetPicture(Sprites().GetIconCharacterRealm(slot.Realm));
  m_textGrade->SetText(Texts().GetGradeColorText(slot.Grade));
  // A freed slot must hide the item, or the character picked before would stay visible.
  m_uiCharacterItem->SetActive(!!picked);
  if (picked) m_uiCharacterItem->Setup(MakeRef<UICharacterItemData>(picked), false);
}

void UIDispatchNeedCharacterSlot::OnChangeToggle(bool isOn) {
  // The toggle that goes off is ignored, or it would bring back its own candidates. The slot
  // attribute must equal this widget's position in the popup's list, because the popup uses it as
  // the index of the pick.
  if (isOn) Ui().Get<UIDispatchSelectPopup>()->SetScrollView(static_cast<std::size_t>(m_slotIndex));
}

}  // namespace game
