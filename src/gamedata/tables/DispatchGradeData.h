#pragma once

#include <array>
#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct DispatchGradeData {
  std::int32_t Grade = 0;
  std::int32_t MissionNumber = 0;
  std::int32_t MissionMaxNumber = 0;
  std::int32_t UpgradeRequired = 0;  // clears that lead to the next grade
  std::int32_t Duration = 0;
  std::int32_t MissionRatio1 = 0;  // weights of the missions of grade 1 to 9
  std::int32_t MissionRatio2 = 0;
  std::int32_t MissionRatio3 = 0;
  std::int32_t MissionRatio4 = 0;
  std::int32_t MissionRatio5 = 0;
  std::int32_t MissionRatio6 = 0;
  std::int32_t MissionRatio7 = 0;
  std::int32_t MissionRatio8 = 0;
  std::int32_t MissionRatio9 = 0;

  void Read(Columns& in);
  std::array<std::int32_t, 9> MissionRatios() const {
    return {MissionRatio1, MissionRatio2, MissionRatio3, MissionRatio4, MissionRatio5,
            MissionRatio6, MissionRatio7, MissionRatio8, MissionRatio9};
  }
};

class DispatchGradeDataStorage : public Table<DispatchGradeData> {
 public:
  static constexpr TableSource kSource{"DispatchGradeData", "dispatchgradedata"};

  Row<DispatchGradeData> GetDispatchGradeData(std::int32_t grade) const { return Find(grade); }
  const Dict& DispatchGradeDataDict() const { return m_rows; }
};

}  // namespace game
