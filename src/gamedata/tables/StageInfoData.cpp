/*
 * Reads stage rows and builds the indexes that the lookups use. As each row is loaded, Enter files
 * it by type; a campaign row also goes under its chapter, under the stage it follows and into one
 * flat list. Finish then sorts that list by ID, and GetStageIDModify counts its steps by position
 * there. The indexes hold the addresses of rows, so a row has to stay in place once it is entered.
 */
#include "gamedata/tables/StageInfoData.h"

#include <algorithm>

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void StageInfoData::Read(Columns& in) {
  in.Id(ID);
  in("StageName", StageName);
  in("BackgroundImage", BackgroundImage);
  in("ConditionStageIndex", ConditionStageIndex);
  in("ClearRewardIndex", ClearRewardIndex);
  in("ClearRewardIndex2", ClearRewardIndex2);
  in("ClearRewardIndex3", ClearRewardIndex3);
  in("StageType", StageType);
  in("StageSubType", StageSubType);
  in("ChapterNumber", ChapterNumber);
  in("IconConnectDirection", IconConnectDirection);
  in("BossCharacterNumber", BossCharacterNumber);
  in("FixCharacterID_01", FixCharacterID_01);
  in("PartyCount", PartyCount);
  in("MonsterID_01", MonsterID_01);
  in("MonsterID_02", MonsterID_02);
  in("MonsterID_03", MonsterID_03);
  in("MonsterID_04", MonsterID_04);
  in("MonsterID_05", MonsterID_05);
  MonsterIDs = {MonsterID_01, MonsterID_02, MonsterID_03, MonsterID_04, MonsterID_05};
  // These columns have no fields of their own. With the five above they make 25 slots, so slot s
  // of party p, both from 0, is at 5 * p + s.
  for (int n = 6; n <= 25; ++n) MonsterIDs.push_back(in.Get<std::int32_t>(ColumnName("MonsterID_").With(n, 2)));
}

std::int32_t StageInfoDataStorage::GetChapterMaxStage(std::int32_t chapterID) const {
  std::int32_t last = 0;
  for (const Row<StageInfoData> stage : GetChapterStages(chapterID)) last = std::max(last, stage->ID);
  return last;
}

std::int32_t StageInfoDataStorage::GetStageIDModify(std::int32_t stageID, std::int32_t stageModifier) const {
  // Without stages the upper bound below would be -1, under the lower bound 0, which std::clamp
  // does not allow.
  if (m_campaign.empty()) return 0;
  // The sum is made in 64 bits so that a large modifier cannot overflow. Of 10 stages, place 8
  // plus 5 gives 13, which is cut to 9, the last.
  const std::int64_t place = std::int64_t{m_campaign.IndexOf(Find(stageID))} + stageModifier;
  const auto last = static_cast<std::int64_t>(m_campaign.size()) - 1;
  return m_campaign[static_cast<std::size_t>(std::clamp<std::int64_t>(place, 0, last))]->ID;
}

void StageInfoDataStorage::Enter(std::int32_t id, StageInfoData& row) {
  m_types[row.StageType].push_back(&row);
  if (row.StageType != StageType::kChapter) return;
  m_nextStages.Add(row.ConditionStageIndex, id);  // a stage has one successor; two are a mistake in the table
  m_chapters[row.ChapterNumber].push_back(&row);
  m_campaign.push_back(&row);
}

void StageInfoDataStorage::Finish(LoadedFrom) {
  std::ranges::sort(m_campaign, {}, [](Row<StageInfoData> row) { return row->ID; });
}

ADD_LOAD_STEPS(StageInfoDataStorage);

}  // namespace game
