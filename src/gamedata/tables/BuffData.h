#pragma once

#include <cstdint>
#include <string>

#include "core/OrderedMap.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct BuffData {
  std::int32_t ID = 0;
  std::string Name;       // shown when the buff starts; empty: no notice
  game::BuffType Buff{};  // what it does
  game::StatType StatType{};
  std::int32_t ValueType = 0;       // 1: shown as a percentage
  std::int32_t ValueAlgorithm = 0;  // 0 adds to the stat, else to its rate
  float ValueDigits = 0;
  std::int32_t BuffType = 0;  // 0 beneficial, 1 harmful
  std::int32_t Effect = 0;
  std::int32_t BuffX = 0;  // offset of the effect
  std::int32_t BuffY = 0;
  std::string Icon;

  void Read(Columns& in);
};

class BuffDataStorage : public Table<BuffData> {
 public:
  static constexpr TableSource kSource{"BuffData", "buffdata"};

  Row<BuffData> GetBuffData(std::int32_t id) const { return Find(id); }
  // Whether screens show this stat as a percentage: the first buff of the stat that was ever loaded decides.
  static bool IsPercentStat(StatType statType);
  const Dict& BuffDataDict() const { return m_rows; }

 private:
  void Enter(std::int32_t id, BuffData& row) override;

  inline static OrderedMap<StatType, bool> s_isPercent;
};

}  // namespace game
