#pragma once

#include "core/List.h"
#include "engine/Weak.h"
#include "ui/UIBase.h"

namespace engine {
class Animator;
}

namespace game {

class UIPopupInPopup;

// A popup: it lies on the stack of popups over a blurred or dimmed screen. Its blueprint has the states "Open", "Idle"
// and "Popup_Close"; the last one calls OnCloseEnd at its end. Derive from Popup<UIType::...>.
class UIPopup : public IUI {
 public:
  void Bind(engine::Binder& b) override;
  void Initialize() override;

  // Raises it over all others, with its sound. Opened again while it closes, it simply stays.
  void Open() override;
  // With its sound and animation; harmless on a hidden popup.
  void Close() override;
  bool OnBackPressed() override;  // first to the panels shown inside it
  bool IsAnimating() const override;
  bool CheckBackgroundClose() override { return true; }
  // Which backing its next openings raise. Answers the number, for Ui().Open(popup.SetBlur(false)).
  UIType SetBlur(bool isOn);

 protected:
  virtual void OpenInit() {}     // fill what does not depend on the caller
  virtual void CloseAction() {}  // before it leaves the stack
  virtual void OnOpenEnd() {}
  virtual void OnCloseEnd();
  // Takes the blur away at once, for a popup that hands over to a full screen.
  void CloseWithBackings();

  List<engine::Weak<UIPopupInPopup>> uIPopupInPopups;

 private:
  void LeaveStack(bool forceBackClose);

  engine::Weak<engine::Animator> m_animator;
  bool m_isBlurOn = true;
  bool m_isClosing = false;
};

template <UIType type, class Base = UIPopup>
using Popup = Screen<type, Base>;

// A panel that opens inside a popup. It joins no stack and darkens the popup by a picture of its own.
class UIPopupInPopup : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  virtual void Open();
  virtual void Close();
  virtual bool OnBackPressed();

 protected:
  virtual void OnOpenEnd();
  virtual void OnCloseEnd();

  List<engine::Weak<UIPopupInPopup>> uIPopupInPopups;

 private:
  engine::Weak<engine::Node> m_blurBackImage;
  engine::Weak<engine::Animator> m_animator;
};

}  // namespace game
