/*
 * Notes when a player clears a stage or floor, records whoever is first at a milestone, and sets
 * the gauges of passes. IsMilestone() serves both RecordClear() and CountChapters(), so a chapter
 * counts as done by the same rule that makes its end a milestone.
 */
#include "standin/server/Milestones.h"

#include <algorithm>

#include "gamedata/tables/StageInfoData.h"

namespace game::server {

using protocol::PassInfo;
using protocol::RankingFirstAchieveInfo;
using protocol::RankingType;

namespace {

bool IsMilestone(const Turn& turn, const StageInfoData& stage) {
  const auto stages = turn.Data.StageInfoDataStorage();
  if (stage.StageType == StageType::kChapter) {
    // The campaign limit counts as an end even in the middle of a chapter.
    return stage.ID == stages->GetChapterMaxStage(stage.ChapterNumber) || stage.ID == turn.Constants.CampaignStageLimit;
  }
  const auto isHigher = [&](const auto& floor) { return floor->StageSubType > stage.StageSubType; };
  // A tower of 45 floors has milestones at 10, 20, 30, 40 and 45.
  return stage.StageSubType % 10 == 0 || std::ranges::none_of(stages->GetTypeStages(stage.StageType), isHigher);
}

}  // namespace

void RecordClear(Turn& turn, const StageInfoData& stage, DateTime clearTime) {
  const RankingType ranking =
      stage.StageType == StageType::kChapter ? RankingType::Chapter : static_cast<RankingType>(stage.StageType);
  const RankingFirstAchieveInfo clear{
      .RankingType = ranking, .RankingIndex = stage.ID, .UID = turn.Player.UID, .ClearTime = clearTime};
  *FindOrAdd(turn.Mine.LatestClears, &RankingFirstAchieveInfo::RankingType, ranking) = clear;
  // Whoever is first in the store stays first, also when a simulated player is added whose past lies further back.
  if (IsMilestone(turn, stage) && !turn.All().First(lists::WithMilestone(stage.ID))) {
    // This is a copy, so later clears that overwrite the entry in LatestClears leave the milestone
    // alone.
    turn.Mine.Milestones.push_back(MakeRef(RankingFirstAchieveInfo(clear)));
  }
}

void SetGauge(Turn& turn, std::initializer_list<std::int32_t> passes, std::int32_t gauge) {
  for (const std::int32_t pass : passes) FindOrAdd(turn.Player.PassList, &PassInfo::PassID, pass)->Guage = gauge;
}

void CountChapters(Turn& turn) {
  const auto last = turn.Data.StageInfoDataStorage()->GetStageInfoData(turn.Player.LastClearedStage);
  if (!last) return;
  // On the last stage of chapter 4 the gauge is 4, on an earlier one 3.
  SetGauge(turn, {1, 5}, IsMilestone(turn, *last) ? last->ChapterNumber : last->ChapterNumber - 1);
}

}  // namespace game::server
