#pragma once

#include <cstdint>
#include <string>

#include "gamedata/Table.h"

namespace game {

struct FacilityLevelData {
  std::int32_t FacilityType = 0;
  std::int32_t Level = 0;      // 0: not built yet
  std::int32_t LimitType = 0;  // 999 marks the top level
  std::int32_t LimitIndex = 0;
  std::int32_t FeeIndex1 = 0;  // items that the next level costs
  std::int32_t FeeAmount1 = 0;
  std::int32_t FeeIndex2 = 0;
  std::int32_t FeeAmount2 = 0;
  std::int32_t FeeIndex3 = 0;
  std::int32_t FeeAmount3 = 0;
  std::string BannerImage;

  void Read(Columns& in);
};

class FacilityLevelDataStorage
    : public TwoKeyTable<FacilityLevelData, &FacilityLevelData::FacilityType, &FacilityLevelData::Level> {
 public:
  static constexpr TableSource kSource{"FacilityLevelData", "facilityleveldata"};

  Row<FacilityLevelData> GetFacilityLevelData(std::int32_t type, std::int32_t level) const {
    return FindBoth(type, level);
  }
  const Dict& FacilityLevelDataDict() const { return m_rows; }
  // One cap for all facilities: the top level of the table's last facility.
  static std::int32_t MaxLevel() { return s_maxLevel; }

 private:
  void Enter(std::int32_t id, FacilityLevelData& row) override;

  inline static std::int32_t s_maxLevel = 0;
};

}  // namespace game
