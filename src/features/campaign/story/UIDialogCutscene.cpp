/*
 * Shows a cutscene picture and brings it in by sliding, shaking or fading, as the digits of its
 * type demand. Play sets the picture, its start position and its alpha first, and then starts one
 * motion task from that state. A new call stops the motion of the previous one.
 */
#include "features/campaign/story/UIDialogCutscene.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "core/Numbers.h"
#include "engine/FrameLoop.h"
#include "engine/animation/Tween.h"
#include "features/campaign/story/DialogManager.h"

namespace game {
namespace {

const RegisterClass<UIDialogCutscene> kClass;

constexpr float kSideDistance = 1000;
constexpr float kShakeStrength = 20;
constexpr float kShakesPerSecond = 10;  // each is one swing there and one back

// The count follows the time: 0.5 seconds give 5 shakes. Very short times still get one.
Task ShakeFor(Node& node, float seconds) {
  return engine::Shake(node, {kShakeStrength, kShakeStrength}, seconds, std::max(1, ToInt(seconds * kShakesPerSecond)));
}

}  // namespace

void UIDialogCutscene::Bind(Binder& b) { b("m_cutScene", m_cutScene); }

void UIDialogCutscene::Play(std::string_view cutscene, int type, float seconds) {
  // The digits are read apart: 131 shakes (hundreds 1), enters from side 3 (tens) and fades in
  // (units 1). Type 20 just slides in from side 2.
  const Motion motion{.From = type / 10 % 10, .Shakes = type / 100 == 1, .Fades = type % 10 == 1, .Seconds = seconds};
  // Stopped first, since a running motion would go on changing the offset and alpha set below.
  m_motion.Stop();
  m_cutScene->SetPicture(DialogManager::GetCutscene(cutscene));
  // MoveIn reads this offset as its starting point, so it must be set before the task starts.
  m_cutScene->GetNode().SetOffset(StartPosition(motion.From));
  m_cutScene->GetNode().SetAlpha(motion.Fades ? 0 : 1);
  if (seconds > 0) m_motion = Start(motion.From != 0 ? MoveIn(motion) : AppearInPlace(motion));
}

Vec2 UIDialogCutscene::StartPosition(int from) const {
  const Node& picture = m_cutScene->GetNode();
  // Half of both heights together puts the picture just past the edge: a screen of 1920 and a
  // picture of 1080 give 1500.
  const float beyondEdge = (engine::Frames().Screen().Size.Y + picture.Size().Y) / 2;
  switch (from) {
    case 0: return {};
    case 1: return {-kSideDistance, 0};
    case 2: return {kSideDistance, 0};
    case 3: return {0, -beyondEdge};
    case 4: return {0, beyondEdge};
    // An unknown side starts from wherever the picture is now; MoveIn still takes it to the
    // centre.
    default: return picture.Offset();
  }
}

// The camera does not move what lies on a canvas, so the node around the moving picture shakes in its place.
Task UIDialogCutscene::MoveIn(Motion motion) {
  Node& picture = m_cutScene->GetNode();
  // The start is captured once, as the offset changes with each step. From -1000, a share of 0.25
  // gives -750, and a share of 1 gives the resting place at 0.
  const auto step = [&picture, from = picture.Offset()](float share) { picture.SetOffset(from * (1 - share)); };
  std::vector<Task> tasks;
  tasks.push_back(engine::Vary(picture, step, motion.Seconds, engine::Ease::kOutQuad));
  if (motion.Shakes) tasks.push_back(ShakeFor(GetNode(), motion.Seconds));
  if (motion.Fades) tasks.push_back(engine::FadeTo(picture, 1, motion.Seconds));
  // Slide, shake and fade run side by side, each for the full time.
  return engine::Together(std::move(tasks));
}

// Here nothing else moves the picture, so it can shake itself. Without either flag the task ends
// at once.
Task UIDialogCutscene::AppearInPlace(Motion motion) {
  if (motion.Shakes) co_await ShakeFor(m_cutScene->GetNode(), motion.Seconds);
  if (motion.Fades) co_await engine::FadeTo(m_cutScene->GetNode(), 1, motion.Seconds);
}

}  // namespace game
