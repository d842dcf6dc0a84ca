/*
 * Reads one condition as an id, a type and an index.
 */
#include "gamedata/AutoBattleQuickConditionData.h"

#include "gamedata/Columns.h"

namespace game {

void AutoBattleQuickConditionData::Read(Columns& in) {
  in.Id(id);
  in("ConditionType", ConditionType);
  in("ConditionIndex", ConditionIndex);
}

}  // namespace game
