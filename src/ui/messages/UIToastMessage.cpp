#include "ui/messages/UIToastMessage.h"

namespace game {
namespace {

const RegisterClass<UIToastMessage> kClass;

}  // namespace

void UIToastMessage::Bind(Binder& b) { b("m_text", m_text); }

void UIToastMessage::ShowToast(std::string_view message, Vec2 position) {
  Hide();  // hidden first, so that its animation begins anew
  m_text->SetText(message);
  GetNode().SetWorldPosition(position);
  Show();
}

}  // namespace game
