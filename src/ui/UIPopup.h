#pragma once

#include <functional>

#include "ui/Appearance.h"
#include "ui/UIBase.h"
#include "ui/UIPopupInPopup.h"

namespace game {

// A popup: it lies on the stack of popups over a blurred or dimmed screen. Its look has the style "popup", whose
// animation has the states "Open", "Idle" and "Popup_Close". Derive from Popup<UIType::...>.
class UIPopup : public IUI {
 public:
  // Shows the popup in front of all others and plays its sound. Opening it while it closes cancels the closing.
  void Open() override;
  // Closes the popup with its sound and animation. Does nothing when it is closed or closing.
  void Close() override { LeaveStack(false); }
  bool OnBackPressed() override;  // closes an open UIPopupInPopup first, else the popup
  bool IsAnimating() const override { return m_appearance.IsMoving(); }
  bool CheckBackgroundClose() override { return true; }
  // Chooses a blurred or a dimmed backing for later openings. Returns the UIType, for Ui().Open(popup.SetBlur(false)).
  UIType SetBlur(bool isOn);

 protected:
  virtual void OpenInit() {}     // called at each opening, before the caller hands over its data
  virtual void CloseAction() {}  // called when the closing begins
  virtual void OnOpenEnd() {}    // called when the opening animation has ended
  virtual void OnCloseEnd() {}   // called when the popup is hidden
  // Closes the popup and removes the blur even when other popups are open. Use it when a full screen follows.
  void CloseWithBackings() { LeaveStack(true); }
  // Plays the opening animation again.
  void ReplayOpening() { m_appearance.ReplayOpening(); }
  // Runs an action of the caller, which may be empty, before the popup closes. Returns false when the action has opened
  // this popup anew: it then shows the next question or reward and must stay.
  bool RunBeforeClose(std::function<void()> action);
  bool IsClosedOrClosing() const { return !IsActive() || m_appearance.IsLeaving(); }

 private:
  void LeaveStack(bool forceBackClose);

  Appearance m_appearance{*this};
  bool m_isBlurOn = true;
  int m_timesOpened = 0;
};

template <UIType type, class Base = UIPopup>
using Popup = Screen<type, Base>;

}  // namespace game
