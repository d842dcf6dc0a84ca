/*
 * Reads the synergy tiers and gathers those of one bonus on request, by a scan of the whole table.
 */
#include "gamedata/tables/SynergyData.h"

#include <algorithm>

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void SynergyData::Read(Columns& in) {
  in.Id(ID);
  in("Category", Category);
  in("Type", Type);
  in("NumMember", NumMember);
  in("BuffType", BuffType);
  in("BuffString", BuffString);
  in("BuffValue", BuffValue);
}

List<Row<SynergyData>> SynergyDataStorage::GetSynergyDataList(SynergyCategoryType category, std::int32_t type) const {
  List<Row<SynergyData>> tiers;
  for (const auto& [id, row] : m_rows) {
    if (row.Category == category && row.Type == type) tiers.push_back(&row);
  }
  // Callers get the tiers by rising NumMember whatever the order of the rows; without a match the
  // list is empty.
  std::ranges::stable_sort(tiers, {}, [](Row<SynergyData> row) { return row->NumMember; });
  return tiers;
}

ADD_LOAD_STEPS(SynergyDataStorage);

}  // namespace game
