#include "ui/messages/UITooltip.h"

#include "engine/FrameLoop.h"
#include "engine/Input.h"

namespace game {
namespace {

const RegisterClass<UITooltip> kClass;

}  // namespace

void UITooltip::Bind(Binder& b) { b("m_textTooltip", m_textTooltip); }

void UITooltip::OnUpdate(float) {
  if (engine::Input::Create().WasReleased()) Hide();
}

void UITooltip::SetTooltip(std::string text, Vec2 position) {
  const bool isThere = IsActive() && m_textTooltip->GetText() == text && m_prePos == position;
  Hide();
  m_showing.Stop();
  if (isThere) return;
  m_prePos = position;
  m_textTooltip->SetText(text);
  m_showing = Ui().StartTask(ShowNextFrame(position));
}

// Shown one frame later: the release of the tap that asked for it would hide it again.
Task UITooltip::ShowNextFrame(Vec2 position) {
  const Weak<UITooltip> self = this;
  co_await NextFrame();
  if (!self) co_return;
  Show();
  GetNode().LayoutNow();
  GetNode().SetWorldPosition(position);
  SetBoundInRect(GetNode(), engine::Frames().Root(), BoundCheck::kBoth);
}

}  // namespace game
