#pragma once

#include <functional>
#include <string>

#include "core/Ref.h"
#include "core/Row.h"
#include "engine/Component.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/controls/Slider.h"
#include "protocol/growth/Mission.h"

namespace game {

class UIRewardItem;
struct MissionData;

// Stages count within the chapter of the one to be cleared.
struct MissionProgress {
  int Count = 0;
  int Target = 0;
};
MissionProgress ProgressOf(const protocol::MissionInfo& info, const MissionData& mission);
std::string TitleOf(const MissionData& mission);

// One mission with its progress: a row of the mission popup, and the guide mission on the campaign screen.
class UIMissionItem : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;

  void Setup(Ref<protocol::MissionInfo> missionInfo);
  void OnClickShortcut(bool isGuide);
  void OnClickRecieve();

  const engine::Weak<engine::Image>& MissionPointImage() const { return m_missionPointImage; }

  Ref<protocol::MissionInfo> Data;
  // Its reward has arrived and the mission has left the player's list; the screen shows that.
  std::function<void(UIMissionItem&)> Received;

 private:
  void ShowReward(const MissionData& mission);
  void ShowProgress(const MissionData& mission);

  engine::Weak<engine::Image> m_missionPointImage;
  engine::Weak<engine::Label> m_textPoint;
  engine::Weak<UIRewardItem> m_rewardItem;
  engine::Weak<engine::Label> m_textTitle;
  engine::Weak<engine::Label> m_textProgress;
  engine::Weak<engine::Gauge> m_progress;
  engine::Weak<engine::Image> m_bar;
  engine::Weak<engine::Node> m_receiveButton;
  engine::Weak<engine::Node> m_shortcutButton;
  engine::Weak<engine::Node> m_inProgress;
};

}  // namespace game
