#include "ui/UIPopup.h"

#include <algorithm>

#include "ui/UIManager.h"
#include "ui/kit/Sound.h"

namespace game {

void UIPopup::Open() {
  ++m_timesOpened;
  PlaySound(SoundType::sfx_UI_popup_open);
  if (m_appearance.IsLeaving()) Ui().PopupTouchEnable();
  Ui().OpenPopup(*this, m_isBlurOn);
  m_appearance.Enter([this] { OnOpenEnd(); });
  OpenInit();
}

void UIPopup::LeaveStack(bool forceBackClose) {
  if (m_appearance.IsLeaving()) return;
  if (!IsActive()) return Ui().ClosePopup(*this, forceBackClose);  // it may have stepped aside while it was open
  Ui().PopupTouchDisable();
  PlaySound(SoundType::sfx_UI_popup_close);
  CloseAction();
  Ui().ClosePopup(*this, forceBackClose);
  m_appearance.Leave([this] {
    Ui().PopupTouchEnable();
    // An inner popup that was still open or closing must not be there at the next opening.
    for (UIPopupInPopup* inner : GetNode().GetAllBelow<UIPopupInPopup>()) inner->GetNode().Hide();
    OnCloseEnd();
  });
}

// The action is a copy, because opening the popup anew replaces the one that the popup holds.
bool UIPopup::RunBeforeClose(std::function<void()> action) {
  const int timesOpened = m_timesOpened;
  if (action) action();
  if (m_timesOpened == timesOpened) return true;
  ReplayOpening();
  return false;
}

bool UIPopup::OnBackPressed() {
  const auto panels = GetNode().GetAllBelow<UIPopupInPopup>();
  const bool isTaken = std::any_of(panels.rbegin(), panels.rend(), [](auto* panel) { return panel->OnBackPressed(); });
  if (!isTaken) Close();
  return true;
}

UIType UIPopup::SetBlur(bool isOn) {
  m_isBlurOn = isOn;
  return GetUIType();
}

}  // namespace game
