#pragma once

#include <functional>
#include <string>

#include "core/Row.h"
#include "protocol/growth/Mission.h"
#include "ui/kit/Kit.h"

namespace game {

class UIRewardItem;
struct MissionData;

// The "3/10" of a mission. A mission to clear a stage counts only the stages of that stage's chapter.
struct MissionProgress {
  int Count = 0;
  int Target = 0;
};
MissionProgress ProgressOf(const protocol::MissionInfo& info, const MissionData& mission);
std::string TitleOf(const MissionData& mission);

// One mission with its progress: a row of the mission popup, and the guide mission on the campaign screen.
class UIMissionItem : public Component {
 public:
  void Bind(Binder& b) override;

  void Setup(Ref<protocol::MissionInfo> missionInfo);
  void OnClickShortcut(bool isGuide);
  void OnClickRecieve();

  const Weak<Image>& MissionPointImage() const { return m_missionPointImage; }

  Ref<protocol::MissionInfo> Data;
  // Called when the reward has arrived and the mission has left the player's list, so that the screen can refresh.
  std::function<void(int missionID)> Received;

 private:
  void ShowReward(const MissionData& mission);
  void ShowProgress(const MissionData& mission);

  Weak<Image> m_missionPointImage;
  Weak<Label> m_textPoint;
  Weak<UIRewardItem> m_rewardItem;
  Weak<Label> m_textTitle;
  Weak<Label> m_textProgress;
  Weak<Gauge> m_progress;
  Weak<Image> m_bar;
  Weak<Node> m_receiveButton;
  Weak<Node> m_shortcutButton;
  Weak<Node> m_inProgress;
};

}  // namespace game
