/*
 * Fights the chapter stage with the most rewards and checks that the result screen shows them
 * without scrolling.
 */
#include "app/StageTest.h"
#include "gamedata/tables/PackageData.h"
#include "gamedata/tables/StageInfoData.h"
#include "ui/widgets/UIRewardItem.h"

using namespace game;

namespace {

using StageRewards = StageTest;

std::size_t RewardCountOf(Row<StageInfoData> stage) {
  return Data().PackageDataStorage()->GetPackageDataList(stage->ClearRewardIndex).size();
}

// When stages tie, max returns the first of them. It needs at least one chapter stage.
Row<StageInfoData> RichestStage() {
  return std::ranges::max(Data().StageInfoDataStorage()->GetTypeStages(StageType::kChapter), {}, RewardCountOf);
}

// Nothing on the result screen tells that its list could be scrolled.
TEST_F(StageRewards, ThoseOfTheRichestStageAreAllInSight) {
  Arrive(0, [](protocol::UserLoginResultMessage& player) {
    // Marks the stage that the richest one depends on as cleared, so that Play leads to the
    // richest.
    player.LastClearedStage = RichestStage()->ConditionStageIndex;
  });
  Tap(kPlay);
  Fight();
  Look("richest-stage");
  Node& list = person->Find("m_uiRewardGridController");
  const auto isInSight = [&list](const UIRewardItem* cell) {
    return cell->GetNode().IsVisible() && list.WorldRect().Contains(cell->GetNode().WorldRect().Center());
  };
  EXPECT_GE(std::ranges::count_if(list.GetAllBelow<UIRewardItem>(), isInSight), RewardCountOf(RichestStage()));
}

}  // namespace
