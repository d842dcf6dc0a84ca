/*
 * Keeps blocks of equipment stats by id. A row does not hold its id, which is known only to the
 * table, and gets its values through the shared stat block.
 */
#pragma once

#include <cstdint>

#include "gamedata/Stats.h"
#include "gamedata/Table.h"

namespace game {

// What equipment of one quality adds to each stat.
struct ItemStatusData {
  StatValues Stats;

  // The member pointer tells the stat block to go by the Equipment member of StatInfo.
  void Read(Columns& in) { Stats.Read(in, &StatInfo::Equipment); }
  float GetStatus(StatType statType) const { return Stats[statType]; }
};

class ItemStatusDataStorage : public Table<ItemStatusData> {
 public:
  static constexpr TableSource kSource{"ItemStatusDataModified", "itemstatusdata"};

  Row<ItemStatusData> GetItemStatusData(std::int32_t id) const { return Find(id); }
  const Dict& ItemStatusDataDict() const { return m_rows; }
};

}  // namespace game
