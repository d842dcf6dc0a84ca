#pragma once

#include <functional>

#include "protocol/growth/Ranking.h"
#include "ui/kit/Kit.h"

namespace game {

// Lets the player choose a ranking: the campaign's or, in a second row of tabs, one of the five towers'.
class UIRankingTabs : public Component {
 public:
  void Bind(Binder& b) override;

  std::function<void(protocol::RankingType)> OnChosen;

  // Marks the tabs of this ranking and calls OnChosen.
  void Choose(protocol::RankingType type);
  protocol::RankingType Chosen() const { return m_chosen; }
  // The room below the tabs that are shown. A list beside this node in the same parent takes that place.
  const engine::Placement& ListPlace() const;
  // Shows a badge on each tab that has a first achievement to claim. Until this is called the tabs have no badges.
  void UpdateNotices();

 private:
  void OnClickCampaign();
  void OnClickTower(int tower);

  protocol::RankingType m_chosen = protocol::RankingType::Chapter;
  List<Weak<Node>> m_tabMarks;   // campaign, towers
  List<Weak<Node>> m_listAreas;  // campaign, towers
  Weak<Node> m_towerBar;
  List<Weak<Node>> m_towerMarks;
};

}  // namespace game
