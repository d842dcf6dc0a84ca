#pragma once

#include <cstdint>

#include "gamedata/Stats.h"
#include "gamedata/Table.h"

namespace game {

struct StatusData {
  std::int32_t ID = 0;  // character id
  StatValues Base;      // of HP, attack and defence the constant term
  StatValues LevelFactors;

  void Read(Columns& in);
};

class StatusDataStorage : public Table<StatusData> {
 public:
  static constexpr TableSource kSource{"StatusDataModified", "statusdata"};

  Row<StatusData> GetStatusData(std::int32_t id) const { return Find(id); }
  const Dict& StatusDataDict() const { return m_rows; }
};

}  // namespace game
