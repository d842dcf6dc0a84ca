/*
 * Pictures the ranking board and the popup of its rewards, choosing the tab of InfiniteNormal for
 * one picture of each.
 */
#include "app/gallery/GallerySamples.h"
#include "features/social/ranking/UIRankingBoard.h"
#include "features/social/ranking/UIRankingRewardPopup.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

using protocol::RankingType;

void ShowTowerRanking() { Ui().Open<UIRankingBoard>()->Tabs().Choose(RankingType::InfiniteNormal); }

// One reward is claimed before, so that both kinds of row are seen.
void ShowFirstAchievements() {
  // The player must have at least one first achievement listed for the Chapter ranking.
  const auto first = Player().GetRankingFirstAchieveInfo(RankingType::Chapter)[0];
  // The board and its reward popup open only in the answer, so that the claim is settled before
  // the rows are shown.
  Api().SendRankingRewardRequest(first->RankingType, first->RankingIndex,
                                 [](const RewardResult&) { Ui().Open<UIRankingBoard>()->OnClickReward(); });
}

void ShowTowerAchievements() { Ui().Open<UIRankingRewardPopup>()->Tabs().Choose(RankingType::InfiniteNormal); }

const RegisterSamples kSamples{
    {.Screen = UIType::kRankingBoard, .Variant = "tower", .Open = ShowTowerRanking},
    {.Screen = UIType::kRankingReward, .Open = ShowFirstAchievements},
    {.Screen = UIType::kRankingReward, .Variant = "tower", .Open = ShowTowerAchievements},
};

}  // namespace
}  // namespace game
