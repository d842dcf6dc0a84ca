/*
 * Reads the conditions for quick idle rewards, each a type with the value it is measured against.
 */
#include "gamedata/tables/AutoBattleQuickConditionData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void AutoBattleQuickConditionData::Read(Columns& in) {
  in.Id(id);
  in("ConditionType", ConditionType);
  in("ConditionIndex", ConditionIndex);
}

ADD_LOAD_STEPS(AutoBattleQuickConditionDataStorage);

}  // namespace game
