/*
 * Keeps the stages of instance dungeons under two keys, the dungeon and then the slot within it. A
 * row has no id of its own, so a stage is looked up by both numbers. The last slot comes from the
 * same index, which tells a caller where a dungeon ends.
 */
#pragma once

#include <cstdint>

#include "core/List.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct InstanceStageData {
  std::int32_t SlotNumber = 0;  // from 1
  std::int32_t DungeonIndex = 0;
  game::InstanceDungeonStageType StageType{};
  std::int32_t ClearReward = 0;
  std::int32_t StageModifier = 0;
  List<List<std::int32_t>> CharacterArrangeList;  // five lists

  void Read(Columns& in);
};

// The order of the two member pointers is the order of the arguments to FindBoth; swapping one
// without the other would look up the wrong stage.
class InstanceStageDataStorage
    : public TwoKeyTable<InstanceStageData, &InstanceStageData::DungeonIndex, &InstanceStageData::SlotNumber> {
 public:
  static constexpr TableSource kSource{"InstanceStageData", "instancestagedata"};

  Row<InstanceStageData> GetInstanceStageData(std::int32_t dungeonIndex, std::int32_t slotNumber) const {
    return FindBoth(dungeonIndex, slotNumber);
  }
  const Dict& InstanceStageDataDict() const { return m_rows; }
  // 0 for a dungeon without slots.
  std::int32_t GetInstanceLastSlot(std::int32_t dungeonIndex) const;
};

}  // namespace game
