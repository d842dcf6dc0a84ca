#include "standin/server/Milestones.h"

#include <algorithm>

#include "gamedata/tables/StageInfoData.h"

namespace game::server {

using protocol::RankingType;

bool IsMilestone(const Turn& turn, const StageInfoData& stage) {
  const auto stages = turn.Data.StageInfoDataStorage();
  if (stage.StageType == StageType::kChapter) {
    return stage.ID == stages->GetChapterMaxStage(stage.ChapterNumber) || stage.ID == turn.Constants.CampaignStageLimit;
  }
  const auto isHigher = [&](const auto& floor) { return floor->StageSubType > stage.StageSubType; };
  return stage.StageSubType % 10 == 0 || std::ranges::none_of(stages->GetTypeStages(stage.StageType), isHigher);
}

void AddMilestone(Turn& turn, const StageInfoData& stage, DateTime clearTime) {
  const RankingType ranking =
      stage.StageType == StageType::kChapter ? RankingType::Chapter : static_cast<RankingType>(stage.StageType);
  turn.Mine.Milestones.push_back(MakeRef(protocol::RankingFirstAchieveInfo{
      .RankingType = ranking, .RankingIndex = stage.ID, .UID = turn.Player.UID, .ClearTime = clearTime}));
}

}  // namespace game::server
