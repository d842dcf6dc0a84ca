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
  // Raises it over all others, with its sound. Opened again while it closes, it simply stays.
  void Open() override;
  // With its sound and animation; a popup that is closed or closing stays as it is.
  void Close() override { LeaveStack(false); }
  bool OnBackPressed() override;  // first to the panels shown inside it
  bool IsAnimating() const override { return m_appearance.IsMoving(); }
  bool CheckBackgroundClose() override { return true; }
  // Which backing its next openings raise. Answers the number, for Ui().Open(popup.SetBlur(false)).
  UIType SetBlur(bool isOn);

 protected:
  virtual void OpenInit() {}     // fill what does not depend on the caller
  virtual void CloseAction() {}  // before it leaves the stack
  virtual void OnOpenEnd() {}
  virtual void OnCloseEnd() {}  // it is hidden now
  // Takes the blur away at once, for a popup that hands over to a full screen.
  void CloseWithBackings() { LeaveStack(true); }
  // Shows its opening once more.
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
