/*
 * Reads buffs and, as each row enters the table, notes whether its stat is a percentage.
 */
#include "gamedata/tables/BuffData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void BuffData::Read(Columns& in) {
  in.Id(ID);
  in("Name", Name);
  in("Buff", Buff);
  in("StatType", StatType);
  in("ValueType", ValueType);
  in("ValueAlgorithm", ValueAlgorithm);
  in("ValueDigits", ValueDigits);
  in("BuffType", BuffType);
  in("Effect", Effect);
  in("BuffX", BuffX);
  in("BuffY", BuffY);
  in("Icon", Icon);
}

bool BuffDataStorage::IsPercentStat(StatType statType) { return FindIn(s_isPercent, statType); }

void BuffDataStorage::Enter(std::int32_t, BuffData& row) {
  // The map is static and shared by all instances, so its entries outlive any one table. Once a
  // stat came with ValueType 1, a later row with 0 changes nothing.
  if (!s_isPercent.Contains(row.StatType)) s_isPercent.Add(row.StatType, row.ValueType == 1);
}

ADD_LOAD_STEPS(BuffDataStorage);

}  // namespace game
