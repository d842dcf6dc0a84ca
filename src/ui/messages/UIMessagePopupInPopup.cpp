#include "ui/messages/UIMessagePopupInPopup.h"

#include <utility>

#include "ui/messages/UIMessagePopup.h"

namespace game {
namespace {

const RegisterClass<UIMessagePopupInPopup> kClass;

}  // namespace

void UIMessagePopupInPopup::Bind(Binder& b) { b("m_popup", m_popup); }

void UIMessagePopupInPopup::Open() {
  m_popup->GetNode().SetTouchable(true);
  UIPopupInPopup::Open();
}

// The buttons are still visible while the message fades, but must not answer a second time.
void UIMessagePopupInPopup::Close() {
  m_popup->GetNode().SetTouchable(false);
  UIPopupInPopup::Close();
}

void UIMessagePopupInPopup::SetMessagePopup(MessageSettings settings) {
  settings.closeButton = true;
  settings.closeRunsOk = false;
  settings.backgroundCloses = false;
  settings.isPlainText = false;
  m_popup->SetMessage(std::move(settings));
}

}  // namespace game
