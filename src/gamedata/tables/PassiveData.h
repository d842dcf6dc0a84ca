#pragma once

#include <cstdint>

#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct PassiveData {
  PassiveType Type{};
  std::int32_t Buff1 = 0;  // a buff, of which most types take only the stat, flat or rate; 0 none
  float BuffValue1 = 0;
  std::int32_t Buff2 = 0;
  float BuffValue2 = 0;
  float Value1 = 0;  // what the six values mean is the type's affair
  float Value2 = 0;
  float Value3 = 0;
  float Value4 = 0;
  float Value5 = 0;
  float Value6 = 0;

  void Read(Columns& in);
};

class PassiveDataStorage : public Table<PassiveData> {
 public:
  static constexpr TableSource kSource{"PassiveData", "passivedata"};

  Row<PassiveData> GetPassiveData(std::int32_t id) const { return Find(id); }
  const Dict& PassiveDataDict() const { return m_rows; }
};

}  // namespace game
