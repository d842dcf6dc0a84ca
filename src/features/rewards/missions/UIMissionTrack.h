#pragma once

#include <functional>

#include "features/rewards/missions/UIMissionBox.h"
#include "ui/kit/Kit.h"

namespace game {

class UIPackageRewardLayout;

// The points of the daily or weekly missions, as a bar with reward boxes on it. A tap on a box that cannot be opened
// shows what it holds.
class UIMissionTrack : public Component {
 public:
  void Bind(Binder& b) override;
  void OnHide() override;

  void Setup(const protocol::MissionGroupInfo& group);
  // Lets the bar grow from what it shows to the group's points; then the boxes that it has reached light up.
  void Grow(const Ref<protocol::MissionGroupInfo>& group);
  // Where the points fly to.
  Vec2 PointPosition() const { return m_pointImage->GetNode().WorldRect().Center(); }

  std::function<void()> ReachedBoxClicked;

 private:
  void ShowPoints(const protocol::MissionGroupInfo& group);
  List<UIMissionBox*> NewlyReachedBoxes(const protocol::MissionGroupInfo& group) const;
  Task GrowBar(float to, List<UIMissionBox*> reached);
  void OnClickBox(const UIMissionBox& box);
  Task ShowContents(MissionBox box, float x);

  Weak<Image> m_pointImage;
  Weak<Label> m_textPoint;
  Weak<Gauge> m_gauge;
  Weak<Animator> m_barAnimator;
  Weak<Node> m_boxes;
  Blueprint<UIMissionBox> m_boxTemplate;
  Weak<UIPackageRewardLayout> m_contents;
  TaskHandle m_growth;
};

}  // namespace game
