#pragma once

#include <functional>

#include "protocol/growth/Ranking.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIItemIcon.h"

namespace game {

// A first achievement: who got there first and when, and the reward that the player can claim for it.
class UIRankingRewardItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<protocol::RankingFirstAchieveInfo>& achievement);

  std::function<void(const protocol::RankingFirstAchieveInfo&)> OnReceive;

 private:
  void ShowAchiever();
  void OnClickReceive();
  void OnClickInfo();

  Ref<protocol::RankingFirstAchieveInfo> m_achievement;
  Ref<protocol::PlayerInfo> m_achiever;  // empty when the answer did not tell who it is
  Weak<Image> m_imageProfile;
  Weak<Label> m_textNickName;
  Weak<Label> m_textTitle;
  Weak<Label> m_textTime;
  Weak<UIItemIcon> m_rewardIcon;
  Weak<Node> m_receiveButton;
  Weak<Node> m_checkGo;
};

}  // namespace game
