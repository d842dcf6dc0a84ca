/*
 * Plays the sounds and animations of a panel inside a popup, whose back key closes the panel
 * first.
 */
#include "ui/UIPopupInPopup.h"

#include "ui/kit/Sound.h"

namespace game {

void UIPopupInPopup::Open() {
  m_appearance.Enter([this] { OnOpenEnd(); });
  PlaySound(SoundType::sfx_UI_popup_open);
}

void UIPopupInPopup::Close() {
  // A repeated Close() must not play the sound or start the leaving again.
  if (!IsActive() || m_appearance.IsLeaving()) return;
  PlaySound(SoundType::sfx_UI_popup_close);
  m_appearance.Leave([this] { OnCloseEnd(); });
}

bool UIPopupInPopup::OnBackPressed() {
  if (!IsVisible()) return false;
  Close();
  return true;
}

}  // namespace game
