#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct StatusData {
  std::int32_t ID = 0;  // character id
  float HPConst = 0;    // the constant terms
  float AtkConst = 0;
  float BlowDefConst = 0;
  float SlashDefConst = 0;
  float HPCoef = 0;  // factors on the values of the level
  float AtkCoef = 0;
  float BlowDefCoef = 0;
  float SlashDefCoef = 0;
  float CriPer = 0;
  float CriDmg = 0;
  float HitRatio = 0;
  float EvdRatio = 0;
  float AtkSpeed = 0;   // 1 is normal speed
  float MoveSpeed = 0;  // factor on the speed of the character's row
  float BlkRatio = 0;
  float NearDmgReduction = 0;  // these two never enter the base stat
  float FarDmgReduction = 0;
  float DmgReduction = 0;
  float DmgReflect = 0;
  float DmgHeal = 0;

  void Read(Columns& in);
};

class StatusDataStorage : public Table<StatusData> {
 public:
  static constexpr TableSource kSource{"StatusDataModified", "statusdata"};

  Row<StatusData> GetStatusData(std::int32_t id) const { return Find(id); }
  const Dict& StatusDataDict() const { return m_rows; }
};

}  // namespace game
