#pragma once

#include "engine/Component.h"
#include "ui/Appearance.h"

namespace game {

// A panel that opens inside a popup. It joins no stack, and what darkens the popup behind it is part of its own look:
//
//   <node class="UILetterPanel" style="popup" hidden="true">
//     <image style="shade"/><use blueprint="PopupFrame" size="600 500"> ...
class UIPopupInPopup : public engine::Component {
 public:
  virtual void Open();
  virtual void Close();
  // The popup around it hands on the back key, to the foremost panel first.
  virtual bool OnBackPressed();

 protected:
  virtual void OnOpenEnd() {}
  virtual void OnCloseEnd() {}

 private:
  Appearance m_appearance{*this};
};

}  // namespace game
