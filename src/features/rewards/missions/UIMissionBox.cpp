/*
 * Draws a reward box according to its state. Setup takes over a box, PlayReached moves it on to
 * reached, and both end in ShowState, which derives the check, glow, transparency and animation
 * from m_box.Is alone.
 */
#include "features/rewards/missions/UIMissionBox.h"

#include "core/Format.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIMissionBox> kClass;

constexpr float kReceivedAlpha = 0.5f;

}  // namespace

void UIMissionBox::Bind(Binder& b) {
  b("m_image", m_image)("m_animator", m_animator)("m_glow", m_glow)("m_effect", m_effect)("m_check", m_check);
  b("m_textThreshold", m_textThreshold).On("OnClick", &UIMissionBox::OnClick);
}

void UIMissionBox::Setup(const MissionBox& box, int number) {
  m_box = box;
  m_image->SetPicture(Sprites().GetRewardBoxSmallIcon(number));
  m_textThreshold->SetText(Format("{0:N0}", box.Threshold));
  // A box that is set up again must not keep the burst from an earlier PlayReached.
  m_effect->Hide();
  ShowState();
}

void UIMissionBox::PlayReached() {
  // This changes the row's own copy, not the mission group.
  m_box.Is = MissionBox::State::kReached;
  m_effect->Show();
  ShowState();
}

void UIMissionBox::ShowState() {
  const bool isReached = m_box.Is == MissionBox::State::kReached;
  const bool isReceived = m_box.Is == MissionBox::State::kReceived;
  m_image->GetNode().SetAlpha(isReceived ? kReceivedAlpha : 1);
  m_check->SetActive(isReceived);
  m_glow->SetActive(isReached);
  m_animator->Play(isReached ? "Action" : "Idle");
}

}  // namespace game
