#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct FirstAchieveData {
  std::int32_t RankType = 0;
  std::int32_t RankIndex = 0;

  void Read(Columns& in);
};

class FirstAchieveDataStorage
    : public TwoKeyTable<FirstAchieveData, &FirstAchieveData::RankType, &FirstAchieveData::RankIndex> {
 public:
  static constexpr TableSource kSource{"FirstAchieveData", "firstachievedata"};

  Row<FirstAchieveData> GetFirstAchieveData(std::int32_t type, std::int32_t index) const {
    return FindBoth(type, index);
  }
  const Dict& FirstAchieveDataDict() const { return m_rows; }
};

}  // namespace game
