/*
 * Fills the stages of instance dungeons, finds the last slot of a dungeon and adds the table's
 * load steps.
 */
#include "gamedata/tables/InstanceStageData.h"

#include <algorithm>

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void InstanceStageData::Read(Columns& in) {
  in("SlotNumber", SlotNumber);
  in("DungeonIndex", DungeonIndex);
  in("StageType", StageType);
  in("ClearReward", ClearReward);
  in("StageModifier", StageModifier);
  for (int n = 1; n <= 5; ++n) {
    // An empty list is added too, so that list n - 1 stays that of column n: CharacterArrange03 is
    // at 2.
    CharacterArrangeList.push_back(in.Get<List<std::int32_t>>(ColumnName("CharacterArrange0").With(n)));
  }
}

std::int32_t InstanceStageDataStorage::GetInstanceLastSlot(std::int32_t dungeonIndex) const {
  std::int32_t last = 0;
  if (const Inner* slots = m_index.Find(dungeonIndex)) {
    // Takes the highest slot number rather than a count, so gaps and order do not matter: slots 1,
    // 2 and 5 give 5.
    for (const auto& [slot, row] : *slots) last = std::max(last, slot);
  }
  return last;
}

ADD_LOAD_STEPS(InstanceStageDataStorage);

}  // namespace game
