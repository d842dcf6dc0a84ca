#include "features/campaign/tutorial/UITutorial.h"

#include <algorithm>

#include "engine/Input.h"
#include "engine/Touch.h"
#include "engine/animation/Tween.h"
#include "features/campaign/tutorial/TutorialManager.h"

namespace game {
namespace {

const RegisterClass<UITutorial> kClass;

constexpr float kVeilFadeSeconds = 0.2F;

// One round of the drag hint: the finger comes down, moves, and rests for what is left of the round.
constexpr float kDragPressSeconds = 1.0F / 6;
constexpr float kDragMoveSeconds = 2.0F / 3;
constexpr float kDragRestSeconds = 1.0F / 6;

// A button may be disabled under the finger: a hero can fall in the very frame in which the skill became ready.
bool CanBeTapped(Checked<Node> target) {
  const auto takesTap = [](const engine::TouchTarget* part) {
    return part->Takes(engine::Touch::kPress) || part->Takes(engine::Touch::kClick);
  };
  return target && std::ranges::any_of(target->GetAllBelow<engine::TouchTarget>(), takesTap);
}

}  // namespace

void UITutorial::Bind(Binder& b) {
  b("m_veil", m_veil)("m_glow", m_glow)("m_touchDisable", m_touchDisable)("m_hints", m_hints)("m_finger", m_finger);
  b("m_textBox", m_textBox)("m_textBoxPlaces", m_textBoxPlaces, 2)("m_text", m_text)("m_tapAnywhere", m_tapAnywhere);
  b("m_messageShade", m_messageShade).On("OnClickSkip", &UITutorial::OnClickSkip);
}

void UITutorial::OnOpen() {
  m_veil->SetAlpha(0);
  HideStep();
}

// --- A step

void UITutorial::SetInfo(const TutorialData& step) {
  m_isStepShown = true;
  m_hints->Show();
  ShowText(step);
  SetNeedsTargetTap(step.TouchContinue && Target());
  if (m_needsTargetTap) {
    m_finger->Play("Touch");
  } else if (Target() && m_character) {
    m_dragLoop = Start(LoopDrag(m_character->Shown()->WorldPosition(), Target()->WorldPosition()));
  }
}

void UITutorial::ShowText(const TutorialData& step) {
  const auto position = static_cast<TextBoxPos>(step.TextPos);
  if (position == TextBoxPos::None) return;
  if (position == TextBoxPos::Top) m_textBox->SetParent(*m_textBoxPlaces[0]);
  if (position == TextBoxPos::Bottom) m_textBox->SetParent(*m_textBoxPlaces[1]);
  m_text->SetText(Texts().GetString(step.TextID));
  m_textBox->Show();
}

void UITutorial::SetNeedsTargetTap(bool needsTargetTap) {
  m_needsTargetTap = needsTargetTap;
  m_finger->SetActive(needsTargetTap);
  m_touchDisable->SetActive(!needsTargetTap);
  m_tapAnywhere->SetActive(!needsTargetTap);
}

void UITutorial::HideStep() {
  m_isStepShown = false;
  m_dragLoop.Stop();
  m_character.reset();
  m_target.reset();
  m_textBox->Hide();
  SetNeedsTargetTap(false);
}

Task UITutorial::LoopDrag(Vec2 from, Vec2 to) {
  m_tapAnywhere->Hide();
  m_finger->Show();
  m_finger->GetNode().SetScale(1);
  while (true) {
    m_finger->GetNode().SetWorldPosition(from);
    m_finger->Play("Move");
    co_await Seconds(kDragPressSeconds);
    co_await engine::MoveTo(m_finger->GetNode(), to, kDragMoveSeconds);
    co_await Seconds(kDragRestSeconds);
  }
}

// --- Each frame. It comes after the manager's task has seen the frame's tap, which may have hidden the target.

void UITutorial::OnAnimate(float seconds) {
  const float change = (m_isStepShown ? seconds : -seconds) / kVeilFadeSeconds;
  m_veil->SetAlpha(std::clamp(m_veil->Alpha() + change, 0.0F, 1.0F));
  m_messageShade->SetActive(Ui().IsOpen(UIType::kMessagePopup));
  m_glow->SetActive(static_cast<bool>(Target()));
  if (m_needsTargetTap && !CanBeTapped(Target())) SetNeedsTargetTap(false);
  if (Target()) FollowTarget();
}

// The target may still move: its popup opens, or its list scrolls.
void UITutorial::FollowTarget() {
  const engine::Rect target = Target()->WorldRect();
  m_glow->SetSize(target.Size());
  m_glow->SetWorldPosition(target.Center());
  if (!m_needsTargetTap) return;
  Node& finger = m_finger->GetNode();
  finger.SetWorldPosition(target.Center());
  // The hand hangs below its tip, on the right. Where the screen has no room for that, it is turned over.
  const engine::Rect screen = GetNode().WorldRect();
  const bool hasRoomRight = target.Center().X + finger.Size().X < screen.Max.X;
  const bool hasRoomBelow = target.Center().Y - finger.Size().Y > screen.Min.Y;
  finger.SetScale({hasRoomRight ? 1.0F : -1.0F, hasRoomBelow ? 1.0F : -1.0F});
}

// --- Taps

bool UITutorial::DidTapEndStep() const {
  const engine::Input& pointer = *engine::Input::Instance();
  const auto isInTarget = [this](const Weak<Node>& node) { return node && m_target && m_target->Contains(*node); };
  if (!m_needsTargetTap) {
    return pointer.Pressed() == m_veil || pointer.Pressed() == m_touchDisable || isInTarget(pointer.Pressed());
  }
  return isInTarget(pointer.Selected()) && !pointer.WasDrag() &&
         pointer.Selected()->WorldRect().Contains(pointer.Position());
}

void UITutorial::OnClickSkip() {
  Accept();
  Tutorials().SkipTutorial();
}

}  // namespace game
