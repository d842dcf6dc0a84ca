#pragma once

#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/Weak.h"

namespace game {

class UIMessagePopupInPopup;
class UIToastMessage;
class UITooltip;

// The layers of a scene's interface, from the back to the front: screens; popups, with what darkens the scene behind
// them; what covers everything. Every scene's blueprint uses UIRoot.xml.
struct UIRoot : public engine::Component {
  void Bind(engine::Binder& b) override;

  engine::Weak<engine::Node> m_canvasPopup;
  engine::Weak<engine::Node> m_blurBack;
  engine::Weak<engine::Node> m_dimBack;
  engine::Weak<engine::Node> m_touchDisable;       // unseen; for animations that nobody may interrupt
  engine::Weak<engine::Node> m_popupTouchDisable;  // unseen; while a popup closes
  engine::Weak<engine::Node> m_loading;
  engine::Weak<UIMessagePopupInPopup> m_messageInPopup;
  engine::Weak<UIToastMessage> m_toast;
  engine::Weak<UITooltip> m_tooltip;

 private:
  void OnClickBackground();
};

}  // namespace game
