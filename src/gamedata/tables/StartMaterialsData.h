/*
 * Declares a table of materials, each row giving a type, an id and an amount, which callers walk
 * through as a whole.
 */
#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct StartMaterials {
  std::int32_t ID = 0;
  std::int32_t Type = 0;
  std::int32_t ReceiveID = 0;
  std::int32_t ReceiveNum = 0;

  void Read(Columns& in);
};

class StartMaterialsDataStorage : public Table<StartMaterials> {
 public:
  static constexpr TableSource kSource{"StartMaterials", ""};

  const Dict& StartMaterialsDataDict() const { return m_rows; }
};

}  // namespace game
