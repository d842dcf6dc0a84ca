#pragma once

#include "engine/Component.h"
#include "ui/Appearance.h"

namespace game {

// A panel that opens inside a popup. UIManager does not know it, so its own look has to darken the popup behind it:
//
//   <node class="UILetterPanel" style="popup" hidden="true">
//     <image style="shade"/><use blueprint="PopupFrame" size="600 500"> ...
class UIPopupInPopup : public engine::Component {
 public:
  virtual void Open();
  virtual void Close();
  // The surrounding popup calls this for its panels, the foremost first. Returns true when the panel has closed.
  virtual bool OnBackPressed();

 protected:
  virtual void OnOpenEnd() {}
  virtual void OnCloseEnd() {}

 private:
  Appearance m_appearance{*this};
};

}  // namespace game
