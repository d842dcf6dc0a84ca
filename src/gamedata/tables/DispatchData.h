#pragma once

#include <cstdint>
#include <string>

#include "gamedata/Table.h"

namespace game {

struct DispatchData {
  std::int32_t ID = 0;
  std::int32_t Grade = 0;
  std::int32_t Ratio = 0;  // weight among the missions of its grade
  std::string Title;
  std::string Description;
  std::int32_t Duration = 0;            // minutes
  std::int32_t CharacterFaction01 = 0;  // realm that the slot asks for; 999: no slot
  std::int32_t CharacterGrade01 = 0;    // least grade; 999: no slot
  std::int32_t CharacterFaction02 = 0;
  std::int32_t CharacterGrade02 = 0;
  std::int32_t CharacterFaction03 = 0;
  std::int32_t CharacterGrade03 = 0;
  std::int32_t DispatchFaction01 = 0;
  std::int32_t DispatchGrade01 = 0;
  std::int32_t RewardIndex = 0;  // item
  std::int32_t RewardAmount = 0;

  void Read(Columns& in);
};

class DispatchDataStorage : public Table<DispatchData> {
 public:
  static constexpr TableSource kSource{"DispatchData", "dispatchdata"};

  Row<DispatchData> GetDispatchData(std::int32_t id) const { return Find(id); }
  const Dict& DispatchDataDict() const { return m_rows; }
};

}  // namespace game
