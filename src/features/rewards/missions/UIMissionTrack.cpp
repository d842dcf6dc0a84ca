/*
 * Draws the points of a mission group as a bar with reward boxes at their thresholds. Setup shows
 * a group at once, while Grow moves the bar on from its present value and then lights the boxes it
 * has reached. Grow depends on an earlier Setup: the rows still hold the old states, and comparing
 * them with the group's reached tiers tells which boxes are new. A tap goes to ReachedBoxClicked
 * or opens a bubble with the contents.
 */
#include "features/rewards/missions/UIMissionTrack.h"

#include <cmath>

#include "core/Format.h"
#include "engine/Input.h"
#include "engine/animation/Tween.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/MissionProgressRewardData.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UIPackageRewardLayout.h"

namespace game {
namespace {

const RegisterClass<UIMissionTrack> kClass;

constexpr float kGrowSeconds = 0.583f;

// The last threshold stands for the full length, so the list must not be empty. The bar and the
// boxes use the same scale, which makes the bar meet a box at its threshold.
float ShareOfTrack(int points) { return Share(points, Player().GameConstants().MissionProgressThreshold.back()); }

}  // namespace

void UIMissionTrack::Bind(Binder& b) {
  b("m_pointImage", m_pointImage)("m_textPoint", m_textPoint)("m_gauge", m_gauge)("m_barAnimator", m_barAnimator);
  b("m_boxes", m_boxes)("m_boxTemplate", m_boxTemplate)("m_contents", m_contents);
}

void UIMissionTrack::OnHide() { m_contents->Hide(); }

void UIMissionTrack::Setup(const protocol::MissionGroupInfo& group) {
  m_growth.Stop();
  // A growth stopped midway never gets to the line that makes the boxes touchable again, so it is
  // done here.
  m_boxes->SetTouchable(true);
  ShowPoints(group);
  m_gauge->SetValue(ShareOfTrack(PointsOf(group)));
  int number = 0;
  ShowRows(*m_boxes, m_boxTemplate, BoxesOf(group), [&](UIMissionBox& row, const MissionBox& box) {
    row.Setup(box, ++number);
    row.GetNode().SetOffset({ShareOfTrack(box.Threshold) * m_boxes->Size().X, 0});
    row.Clicked = [this](const UIMissionBox& clicked) { OnClickBox(clicked); };
  });
}

void UIMissionTrack::ShowPoints(const protocol::MissionGroupInfo& group) {
  m_pointImage->SetPicture(Sprites().Get("MissionSprites", static_cast<int>(group.Type)));
  m_textPoint->SetText(Format("{0:N0}", PointsOf(group)));
}

void UIMissionTrack::Grow(const Ref<protocol::MissionGroupInfo>& group) {
  ShowPoints(*group);
  m_growth.Stop();
  m_growth = Start(GrowBar(ShareOfTrack(PointsOf(*group)), NewlyReachedBoxes(*group)));
}

List<UIMissionBox*> UIMissionTrack::NewlyReachedBoxes(const protocol::MissionGroupInfo& group) const {
  const List<int> reached = ReachedTiers(group);
  List<UIMissionBox*> boxes;
  for (UIMissionBox* box : m_boxes->GetAllBelow<UIMissionBox>()) {
    // A box that an earlier Grow has lit is no longer kAhead, so its burst does not play twice.
    if (box->Box().Is == MissionBox::State::kAhead && reached.Contains(box->Box().Tier)) boxes.push_back(box);
  }
  return boxes;
}

Task UIMissionTrack::GrowBar(float to, List<UIMissionBox*> reached) {
  const float from = m_gauge->Value();
  // Without more points than the bar shows, nothing is played.
  if (from >= to) co_return;
  m_boxes->SetTouchable(reached.empty());  // A tap on a box that is about to light up would only show what it holds.
  m_barAnimator->Play("Action");
  // From 0.2 to 0.6, the bar stands at 0.4 when half is done.
  const std::function<void(float)> step = [=, this](float done) { m_gauge->SetValue(std::lerp(from, to, done)); };
  co_await engine::Vary(GetNode(), step, kGrowSeconds);
  for (UIMissionBox* box : reached) box->PlayReached();
  m_boxes->SetTouchable(true);
}

void UIMissionTrack::OnClickBox(const UIMissionBox& box) {
  // The listener calls Accept itself, so this returns before the tooltip sound.
  if (box.Box().Is == MissionBox::State::kReached) return ReachedBoxClicked();
  Accept(SoundType::sfx_UI_tooltip_);
  Start(ShowContents(box.Box(), box.GetNode().WorldPosition().X));
}

// The box comes by value because the task runs on over several frames, while its row may be set up
// anew.
Task UIMissionTrack::ShowContents(MissionBox box, float x) {
  co_await NextFrame();  // The release that asked for the contents would hide them again.
  const auto row = Data().MissionProgressRewardDataStorage()->GetMissionProgressRewardData(box.Tier);
  m_contents->SetInfo(row->PackageIndex);
  m_contents->SetChecked(box.Is == MissionBox::State::kReceived);
  Node& bubble = m_contents->GetNode();
  bubble.Show();
  // The bubble has new contents, so it is laid out before it is placed and held within the track's
  // width.
  bubble.LayoutNow();
  bubble.SetWorldPosition({x, bubble.WorldPosition().Y});
  SetBoundInRect(bubble, GetNode(), BoundCheck::kHorizontal);
  co_await Until([] { return engine::Input::Create().WasReleased(); });
  m_contents->Hide();
}

}  // namespace game
