#pragma once

#include "features/social/ranking/UIRankMark.h"
#include "protocol/growth/Ranking.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {

// A row of the ranking board: the rank, the player's card and the last stage that this player has cleared.
class UIRankingItem : public Component {
 public:
  void Bind(Binder& b) override;

  void Setup(const Ref<protocol::RankingInfo>& info);
  // Shows the player's own row, also when the ranking does not list the player.
  void SetMyInfo(protocol::RankingType type);

 private:
  void ShowRank(const Ref<protocol::RankingInfo>& info);
  void OnClickInfo();

  Ref<protocol::PlayerInfo> m_player;  // empty when the answer did not tell who it is
  protocol::RankingType m_type = protocol::RankingType::Chapter;
  Weak<UIProfilePanel> m_profilePanel;
  Weak<UIRankMark> m_rankMark;
  Weak<Label> m_textScore;
  Weak<Node> m_infoButton;
  Weak<Node> m_infoOff;
};

}  // namespace game
