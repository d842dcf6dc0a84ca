#pragma once

#include <cstdint>
#include <string>

#include "gamedata/Table.h"

namespace game {

struct InstanceItemData {
  static constexpr std::int32_t kHpChargeItemID = 100;    // fills the health of the living
  static constexpr std::int32_t kRageChargeItemID = 101;  // fills their rage

  std::int32_t ID = 0;
  bool isConsumable = false;  // works once; else for the whole run
  std::int32_t AppearLimit = 0;
  std::int32_t BuffIndex = 0;  // 0: raises no stat
  float BuffValue = 0;
  std::int32_t Grade = 0;
  std::int32_t ApplySubject = 0;
  std::int32_t Ratio = 0;
  std::string Desc;  // text key; takes the value
  std::string Icon;

  void Read(Columns& in);
};

class InstanceItemDataStorage : public Table<InstanceItemData> {
 public:
  static constexpr TableSource kSource{"InstanceItemData", "instanceitemdata"};

  Row<InstanceItemData> GetInstanceItemData(std::int32_t id) const { return Find(id); }
  const Dict& InstanceItemDataDict() const { return m_rows; }
};

}  // namespace game
