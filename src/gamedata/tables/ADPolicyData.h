#pragma once

#include <cstdint>

#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct ADPolicyData {
  std::int32_t ID = 0;  // kind of advert
  RfreshType refreshType{};
  std::int32_t count = 0;     // views a period
  std::int32_t interval = 0;  // seconds between two views

  void Read(Columns& in);
};

class ADPolicyDataStorage : public Table<ADPolicyData> {
 public:
  static constexpr TableSource kSource{"ADPolicy", ""};

  Row<ADPolicyData> GetADPolicyData(std::int32_t id) const { return Find(id); }
  const Dict& ADPolicyDataDict() const { return m_rows; }
};

}  // namespace game
