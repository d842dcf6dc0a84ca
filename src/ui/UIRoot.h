#pragma once

#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/Weak.h"

namespace game {

class UIMessagePopupInPopup;
class UIToastMessage;
class UITooltip;

// The layers of a scene's interface, from back to front: the screens, the popups with their backings, and on top the
// tooltip, the touch blockers, the loading layer and the toast. Every scene's blueprint uses UIRoot.xml.
struct UIRoot : public engine::Component {
  void Bind(engine::Binder& b) override;

  engine::Weak<engine::Node> m_canvasPopup;
  engine::Weak<engine::Node> m_blurBack;
  engine::Weak<engine::Node> m_dimBack;
  engine::Weak<engine::Node> m_touchDisable;       // invisible; blocks taps after Ui().TouchDisable()
  engine::Weak<engine::Node> m_popupTouchDisable;  // invisible; blocks taps while a popup closes
  engine::Weak<engine::Node> m_loading;
  engine::Weak<UIMessagePopupInPopup> m_messageInPopup;
  engine::Weak<UIToastMessage> m_toast;
  engine::Weak<UITooltip> m_tooltip;

 private:
  void OnClickBackground();
};

}  // namespace game
