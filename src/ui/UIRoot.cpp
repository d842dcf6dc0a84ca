/*
 * Ties the layers of the scene's blueprint to the fields that UIManager switches, and turns a tap
 * on the background into closing a popup.
 */
#include "ui/UIRoot.h"

#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"
#include "ui/UIManager.h"
#include "ui/messages/UIMessagePopupInPopup.h"
#include "ui/messages/UIToastMessage.h"
#include "ui/messages/UITooltip.h"

namespace game {
namespace {

const engine::RegisterClass<UIRoot> kClass;

}  // namespace

void UIRoot::Bind(engine::Binder& b) {
  b("m_canvasPopup", m_canvasPopup)("m_blurBack", m_blurBack)("m_dimBack", m_dimBack);
  b("m_touchDisable", m_touchDisable)("m_popupTouchDisable", m_popupTouchDisable)("m_loading", m_loading);
  b("m_messageInPopup", m_messageInPopup)("m_toast", m_toast)("m_tooltip", m_tooltip);
  b.On("OnClickBackground", &UIRoot::OnClickBackground);
}

void UIRoot::OnClickBackground() {
  const auto popup = Ui().GetCurrentPopup();
  // Only the foremost popup is asked. If it refuses, the tap does not reach those below it.
  if (!popup || !popup->CheckBackgroundClose()) return;
  popup->Close();
}

}  // namespace game
