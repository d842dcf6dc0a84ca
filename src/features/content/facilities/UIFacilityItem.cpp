/*
 * Draws the button of one facility, grey or open according to its gate, and opens that facility on
 * the screen when clicked. SetInfo() and the unlock tutorial share ShowLocked(), so both give the
 * same two looks.
 */
#include "features/content/facilities/UIFacilityItem.h"

#include "core/Format.h"
#include "features/content/facilities/FacilityDisplay.h"
#include "features/content/facilities/UIFacility.h"
#include "ui/kit/TouchBlock.h"

namespace game {
namespace {

const RegisterClass<UIFacilityItem> kClass;

}  // namespace

void UIFacilityItem::Bind(Binder& b) {
  b("m_uiGrayScaleGroup", m_uiGrayScaleGroup)("m_image", m_image)("m_textName", m_textName);
  b("m_textDescription", m_textDescription)("m_textLevel", m_textLevel);
  b("m_levelupNotice", m_levelupNotice).On("OnClickItem", &UIFacilityItem::OnClickItem);
}

void UIFacilityItem::SetInfo() {
  m_image->SetPicture(FacilityPicture(Type()));
  m_textName->SetText(FacilityName(Type()));
  m_textDescription->SetText(FacilityDescription(Type()));
  const bool isLocked = IsLocked(FacilityGate(Type()));
  ShowLocked(isLocked);
  GetNode().Get<Animator>()->Play(isLocked ? "Idle" : "Idle2");
  m_levelupNotice->SetActive(HasFacilityNotice(Type()));
}

void UIFacilityItem::ShowLocked(bool isLocked) {
  SetGrey(*m_uiGrayScaleGroup, isLocked);
  m_textLevel->SetActive(!isLocked);
  m_textLevel->SetText(Format("Lv.{0}", FacilityLevel(Type())));
}

// Shows the button as locked whatever its gate says, plays the animation for a second and leaves
// it unlocked. The block lives as long as the coroutine, so it covers the whole wait.
Task UIFacilityItem::StartUnlockFacilityTutorial() {
  const TouchBlock block;
  ShowLocked(true);
  GetNode().Get<Animator>()->Play("Action");
  co_await Seconds(1);
  ShowLocked(false);
}

void UIFacilityItem::OnClickItem() {
  // The panel changes only if Gated() returns true for this facility's gate.
  if (Gated(FacilityGate(Type()), SoundType::sfx_UI_button_onclick_true)) Ui().Get<UIFacility>()->OnPanel(Type());
}

}  // namespace game
