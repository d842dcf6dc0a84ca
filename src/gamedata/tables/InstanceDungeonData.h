/*
 * Keeps the instance dungeons by id, each with its time window and its list of revive prices. Read
 * fills one row, and the storage hands rows out by id or as the whole dictionary.
 */
#pragma once

#include <cstdint>
#include <string>

#include "core/DateTime.h"
#include "core/List.h"
#include "gamedata/Table.h"

namespace game {

struct InstanceDungeonData {
  std::int32_t ID = 0;
  std::string Title;
  std::int32_t ResetPeriod = 0;
  DateTime StartTime;
  DateTime EndTime;
  // The length is thus the number of revives: with 10, 20 and 30 the third costs 30 and there is
  // no fourth.
  List<std::int32_t> ReviveCost;  // in cash, one price for each revive allowed

  void Read(Columns& in);
};

class InstanceDungeonDataStorage : public Table<InstanceDungeonData> {
 public:
  static constexpr TableSource kSource{"InstanceDungeonData", ""};

  Row<InstanceDungeonData> GetInstanceDungeonData(std::int32_t id) const { return Find(id); }
  const Dict& InstanceDungeonDataDict() const { return m_rows; }
};

}  // namespace game
