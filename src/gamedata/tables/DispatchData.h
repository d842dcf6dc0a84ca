#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "gamedata/Table.h"

namespace game {

// What a dispatch mission asks of one of its characters.
struct DispatchSlot {
  std::int32_t Realm = 0;
  std::int32_t Grade = 0;

  bool Accepts(std::int32_t realm, std::int32_t grade) const { return realm == Realm && grade >= Grade; }
};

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
  // The slots in use. The table fills them from the first pair of columns on.
  List<DispatchSlot> Slots() const;
};

class DispatchDataStorage : public Table<DispatchData> {
 public:
  static constexpr TableSource kSource{"DispatchData", "dispatchdata"};

  Row<DispatchData> GetDispatchData(std::int32_t id) const { return Find(id); }
  const Dict& DispatchDataDict() const { return m_rows; }
};

}  // namespace game
