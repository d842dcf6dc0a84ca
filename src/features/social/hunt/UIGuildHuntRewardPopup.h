#pragma once

#include "features/social/hunt/UIGuildHuntItem.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIPackageRewardLayout.h"

namespace game {

// The guild's best battle of the season, and the reward of the step that it reached.
class UIGuildHuntRewardPopup : public Popup<UIType::kGuildHuntReward> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const Ref<protocol::GuildHuntPlayInfo>& play, const protocol::PlayerInfo& player);

 private:
  Weak<UIGuildHuntItem> m_huntItem;
  Weak<Node> m_rewardGo;
  Weak<UIPackageRewardLayout> m_rewardLayout;
};

}  // namespace game
