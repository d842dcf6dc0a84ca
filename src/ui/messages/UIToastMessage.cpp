#include "ui/messages/UIToastMessage.h"

#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"

namespace game {

const engine::RegisterClass<UIToastMessage> kToastMessage;

void UIToastMessage::Bind(engine::Binder& b) { b("m_text", m_text); }

void UIToastMessage::ShowToast(std::string_view message, engine::Vec2 position) {
  Hide();  // shown again, its animation begins anew
  m_text->SetText(message);
  GetNode().SetWorldPosition(position);
  Show();
}

}  // namespace game
