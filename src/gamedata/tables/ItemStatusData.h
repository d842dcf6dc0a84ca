#pragma once

#include <cstdint>

#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

// What equipment of one quality adds to each stat.
struct ItemStatusData {
  float HPBase = 0;
  float AtkBase = 0;
  float BlowDefBase = 0;
  float SlashDefBase = 0;
  float CriPer = 0;
  float CriDmg = 0;
  float HitRatio = 0;
  float EvdRatio = 0;
  float BlkRatio = 0;
  float AtkSpeed = 0;
  float MoveSpeed = 0;
  float NearDmgReduction = 0;
  float FarDmgReduction = 0;
  float DmgReduction = 0;
  float DmgReflect = 0;
  float DmgHeal = 0;

  void Read(Columns& in);
  // 0 for a stat without a column.
  float GetStatus(StatType statType) const;
};

class ItemStatusDataStorage : public Table<ItemStatusData> {
 public:
  static constexpr TableSource kSource{"ItemStatusDataModified", "itemstatusdata"};

  Row<ItemStatusData> GetItemStatusData(std::int32_t id) const { return Find(id); }
  const Dict& ItemStatusDataDict() const { return m_rows; }
};

}  // namespace game
