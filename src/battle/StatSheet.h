#pragma once

#include <array>
#include <cstdint>

#include "gamedata/Enums.h"

namespace game::battle {

// Where a part of a stat comes from. Flat parts are added up and multiplied by the sum of the rates.
enum class StatLayer {
  Base,
  Equipment,
  EquipmentRate,
  Encyclopedia,
  EncyclopediaRate,
  Facility,
  FacilityRate,
  Buff,
  BuffRate,
  Passive,
  PassiveRate,
  Temp,
  TempRate,
  Synergy,
  SynergyRate,
  InstanceDungeon,
  InstanceDungeonRate,
  kCount
};

// The rate layer that stands beside a flat one.
constexpr StatLayer RateOf(StatLayer flat) { return static_cast<StatLayer>(static_cast<int>(flat) + 1); }

// All stats of a fighter, split by origin. A layer keeps its running sum: taking away what was added leaves the tiny
// rest that single precision leaves, and that rest is part of the battle.
class StatSheet {
 public:
  float Total(StatType stat) const {
    const auto row = static_cast<std::size_t>(stat);
    return row < kStats ? m_totals[row] : 0;
  }

  void Set(StatLayer layer, StatType stat, float value);
  void Add(StatLayer layer, StatType stat, float value);
  // Does nothing when the layer has no entry for the stat.
  void Remove(StatLayer layer, StatType stat, float value);
  void Clear(StatLayer layer);

 private:
  static constexpr std::size_t kStats = static_cast<std::size_t>(StatType::kCount);
  static constexpr std::size_t kLayers = static_cast<std::size_t>(StatLayer::kCount);

  void SumUp(std::size_t row);

  std::array<std::array<float, kLayers>, kStats> m_values{};
  std::array<std::uint32_t, kStats> m_present{};  // a bit for each layer
  std::array<float, kStats> m_totals{};           // kept, since stats are read far more often than they change
};

}  // namespace game::battle
