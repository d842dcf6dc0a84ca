#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct StageInfoData {
  std::int32_t ID = 0;
  std::string StageName;
  std::string BackgroundImage;
  std::int32_t ConditionStageIndex = 0;  // to be cleared before; 0: none
  std::int32_t ClearRewardIndex = 0;     // package ids
  std::int32_t ClearRewardIndex2 = 0;
  std::int32_t ClearRewardIndex3 = 0;
  game::StageType StageType{};
  std::int32_t StageSubType = 0;  // campaign: style of the icon; towers: the floor
  std::int32_t ChapterNumber = 0;
  std::int32_t IconConnectDirection = 0;
  std::int32_t BossCharacterNumber = 0;  // slot of the boss, from 1; 0: none
  std::int32_t FixCharacterID_01 = 0;    // joins the player's party; 0: none
  std::int32_t PartyCount = 0;           // parties that fight one after the other
  std::int32_t MonsterID_01 = 0;         // the first party
  std::int32_t MonsterID_02 = 0;
  std::int32_t MonsterID_03 = 0;
  std::int32_t MonsterID_04 = 0;
  std::int32_t MonsterID_05 = 0;
  List<std::int32_t> MonsterIDs;  // party after party, five slots each; 0: empty

  void Read(Columns& in);
};

class StageInfoDataStorage : public Table<StageInfoData> {
 public:
  static constexpr TableSource kSource{"StageInfoDataModified", "stageinfodata"};

  Row<StageInfoData> GetStageInfoData(std::int32_t id) const { return Find(id); }
  // The campaign stages of a chapter, and the stages of a type, as they were loaded.
  const List<Row<StageInfoData>>& GetChapterStages(std::int32_t chapterID) const {
    return GroupIn(m_chapters, chapterID);
  }
  const List<Row<StageInfoData>>& GetTypeStages(StageType stageType) const { return GroupIn(m_types, stageType); }
  // 0 for a chapter without stages.
  std::int32_t GetChapterMaxStage(std::int32_t chapterID) const;
  // The campaign stage after this one; after 0 the first; 0 after the last.
  std::int32_t GetNextStageID(std::int32_t stageID) const { return FindIn(m_nextStages, stageID); }
  // The campaign stage so many places further on, or back; stops at both ends.
  std::int32_t GetStageIDModify(std::int32_t stageID, std::int32_t stageModifier) const;
  const Dict& StageInfoDataDict() const { return m_rows; }
  const OrderedMap<std::int32_t, std::int32_t>& NextStageIDDict() const { return m_nextStages; }

 private:
  void Enter(std::int32_t id, StageInfoData& row) override;
  void Finish(LoadedFrom from) override;

  OrderedMap<std::int32_t, std::int32_t> m_nextStages;
  RowGroups<StageType, StageInfoData> m_types;
  RowGroups<std::int32_t, StageInfoData> m_chapters;
  List<Row<StageInfoData>> m_campaign;
};

}  // namespace game
