/*
 * Keeps the experience and reward package of each account level. The level is the row id, so the
 * record does not repeat it.
 */
#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct AccountLevelData {
  std::int32_t NextAccountLevelExp = 0;
  std::int32_t RewardIPackageID = 0;

  void Read(Columns& in);
};

class AccountLevelDataStorage : public Table<AccountLevelData> {
 public:
  static constexpr TableSource kSource{"AccountLevelData", "accountleveldata"};

  // Empty, without a warning, for a level that the table lacks.
  Row<AccountLevelData> GetAccountLevelData(std::int32_t level) const { return Find(level); }
  const Dict& AccountLevelDataDict() const { return m_rows; }
};

}  // namespace game
