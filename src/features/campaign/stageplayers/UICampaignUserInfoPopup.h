#pragma once

#include "features/campaign/stageplayers/UICampaignUserInfoItem.h"
#include "ui/lists/PooledList.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {

// Lists other players for one stage: those who have won it (StagePlayersRoute), or those at whom a marker of the stage
// map points (ApproachedPlayersRoute).
class UICampaignUserInfoPopup : public Popup<UIType::kCampaignUserInfo> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

 private:
  void ShowWinners(const StagePlayersRoute& route);
  void ShowApproached(const ApproachedPlayersRoute& route);

  Weak<Label> m_textTitle;
  Weak<Node> m_emptyGo;
  PooledList<UICampaignUserInfoItem> m_players;
};

}  // namespace game
