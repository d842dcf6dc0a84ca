/*
 * Holds every stat as one value per layer, with a cached total beside it. Each change to a value
 * ends in SumUp, so the total is up to date as soon as Set, Add, Remove or Clear returns. Add and
 * Remove work out the new running value and hand it to Set, while the presence bits let Remove and
 * Clear pass over entries that hold nothing.
 */
#include "battle/StatSheet.h"

namespace game::battle {
namespace {

constexpr std::uint32_t BitOf(StatLayer layer) { return 1U << static_cast<unsigned>(layer); }

}  // namespace

void StatSheet::SumUp(std::size_t row) {
  const auto part = [&](StatLayer layer) { return m_values[row][static_cast<std::size_t>(layer)]; };
  // Both sums take the layers in an order of their own, and each order is part of the result.
  const float flat = part(StatLayer::Base) + part(StatLayer::Equipment) + part(StatLayer::Buff) +
                     part(StatLayer::Temp) + part(StatLayer::Passive) + part(StatLayer::Encyclopedia) +
                     part(StatLayer::Facility) + part(StatLayer::Synergy) + part(StatLayer::InstanceDungeon);
  // The 1 makes the rates a bonus on top of the flat sum: a flat sum of 120 with rates of 0.25 and
  // 0.5 gives 120 * 1.75 = 210.
  const float rate = part(StatLayer::EquipmentRate) + 1.0F + part(StatLayer::EncyclopediaRate) +
                     part(StatLayer::FacilityRate) + part(StatLayer::BuffRate) + part(StatLayer::TempRate) +
                     part(StatLayer::PassiveRate) + part(StatLayer::SynergyRate) + part(StatLayer::InstanceDungeonRate);
  m_totals[row] = flat * rate;
}

void StatSheet::Set(StatLayer layer, StatType stat, float value) {
  const auto row = static_cast<std::size_t>(stat);
  if (row >= kStats) return;  // a broken buff row, whose stat nobody could read
  m_values[row][static_cast<std::size_t>(layer)] = value;
  // The bit marks the entry as present even when its value is 0, and only Clear takes it away
  // again.
  m_present[row] |= BitOf(layer);
  SumUp(row);
}

void StatSheet::Add(StatLayer layer, StatType stat, float value) {
  const auto row = static_cast<std::size_t>(stat);
  if (row < kStats) Set(layer, stat, m_values[row][static_cast<std::size_t>(layer)] + value);
}

void StatSheet::Remove(StatLayer layer, StatType stat, float value) {
  const auto row = static_cast<std::size_t>(stat);
  if (row >= kStats || (m_present[row] & BitOf(layer)) == 0) return;
  Set(layer, stat, m_values[row][static_cast<std::size_t>(layer)] - value);
}

void StatSheet::Clear(StatLayer layer) {
  for (std::size_t row = 0; row < kStats; ++row) {
    if ((m_present[row] & BitOf(layer)) == 0) continue;
    // Writing 0 also drops the rounding rest that earlier additions and removals left.
    m_values[row][static_cast<std::size_t>(layer)] = 0;
    m_present[row] &= ~BitOf(layer);
    SumUp(row);
  }
}

}  // namespace game::battle
