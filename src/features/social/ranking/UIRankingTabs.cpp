/*
 * Keeps the chosen ranking, marks its tabs and then tells the owner through OnChosen. The campaign
 * and the towers are the two main tabs, and a second row with the single towers is shown only
 * while one of them is chosen. The badges depend on whether a ranking has a reward left to claim.
 */
#include "features/social/ranking/UIRankingTabs.h"

#include "features/social/ranking/Rankings.h"
#include "player/FirstAchievements.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

using protocol::RankingType;

const RegisterClass<UIRankingTabs> kClass;

// Each of the first six names has a condition of its own, one for each ranking. The last one is
// made up of the five tower names, so a new tower has to be added there too.
const RegisterNotice kNotices[] = {
    {"RankingRewardMain", [] { return GetAbleRankingReward(RankingType::Chapter); }},
    {"RankingRewardNormal", [] { return GetAbleRankingReward(RankingType::InfiniteNormal); }},
    {"RankingRewardHalvenor", [] { return GetAbleRankingReward(RankingType::InfiniteHalvenor); }},
    {"RankingRewardVoziv", [] { return GetAbleRankingReward(RankingType::InfiniteVoziv); }},
    {"RankingRewardDaruzed", [] { return GetAbleRankingReward(RankingType::InfiniteDaruzed); }},
    {"RankingRewardOutlaw", [] { return GetAbleRankingReward(RankingType::InfiniteOutlaw); }},
    {"RankingRewardInfinite",
     {"RankingRewardNormal", "RankingRewardHalvenor", "RankingRewardVoziv", "RankingRewardDaruzed",
      "RankingRewardOutlaw"}},
};

int TabOf(RankingType type) { return type == RankingType::Chapter ? 0 : 1; }

}  // namespace

void UIRankingTabs::Bind(Binder& b) {
  b("m_tabMarks", m_tabMarks, 2)("m_listAreas", m_listAreas, 2);
  b("m_towerBar", m_towerBar)("m_towerMarks", m_towerMarks, kTowerCount);
  b.On("OnClickCampaign", &UIRankingTabs::OnClickCampaign).On("OnClickTower", &UIRankingTabs::OnClickTower);
}

void UIRankingTabs::Choose(RankingType type) {
  // Stored before OnChosen runs, because the owner's handler reads Chosen() or ListPlace().
  m_chosen = type;
  ShowOnly(m_tabMarks, TabOf(type));
  m_towerBar->SetActive(type != RankingType::Chapter);
  // Places count from the first tower, so the third tower has place 2.
  ShowOnly(m_towerMarks, static_cast<int>(type) - static_cast<int>(TowerRanking(0)));
  OnChosen(type);
}

const engine::Placement& UIRankingTabs::ListPlace() const {
  return m_listAreas[static_cast<std::size_t>(TabOf(m_chosen))]->Place();
}

void UIRankingTabs::UpdateNotices() {
  for (UINoticeBase* notice : GetNode().GetAllBelow<UINoticeBase>()) notice->UpdateAllNotices();
}

void UIRankingTabs::OnClickCampaign() {
  Accept(SoundType::sfx_UI_tab_change);
  Choose(RankingType::Chapter);
}

void UIRankingTabs::OnClickTower(int tower) {
  Accept(SoundType::sfx_UI_tab_change);
  // A tap on the tower already chosen does not call OnChosen again, whereas a tap on the campaign
  // tab does.
  if (TowerRanking(tower) != m_chosen) Choose(TowerRanking(tower));
}

}  // namespace game
