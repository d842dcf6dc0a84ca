#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <string_view>

#include "gamedata/Columns.h"
#include "gamedata/Enums.h"

namespace game {

// What a stat is called, and the columns that hold its numbers. Where it has no column it is 0.
struct StatInfo {
  StatType Stat = StatType::None;
  std::string_view Name;   // the key of its name
  ColumnName Character;    // of StatusDataModified: what a character has of it
  ColumnName Equipment;    // of ItemStatusDataModified
  ColumnName CombatPower;  // of GameConstants: what 1 of it is worth
  // Only for a stat that grows with level and grade: what CharacterLevelDataModified gives for a level, and the factor
  // on it in StatusDataModified.
  ColumnName Level;
  ColumnName LevelFactor;

  constexpr bool GrowsWithLevel() const { return !Level.Text().empty(); }
};

// A character's power is added up in this order.
inline constexpr std::array<StatInfo, static_cast<std::size_t>(StatType::kCount)> kStats{{
    {StatType::None},
    {StatType::HP, "mn_character_11", "HPConst", "HPBase", "HPCombat", "HP", "HPCoef"},
    {StatType::Barrier, "mn_character_107"},
    {StatType::Atk, "mn_character_14", "AtkConst", "AtkBase", "AttCombat", "Atk", "ATKCoef"},
    {StatType::SlashDef, "mn_character_13", "SlashDefConst", "SlashDefBase", "DefCombat", "SlashDef", "SlashDefCoef"},
    {StatType::BlowDef, "mn_character_12", "BlowDefConst", "BlowDefBase", "DefCombat", "BlowDef", "BlowDefCoef"},
    {StatType::CriPer, "mn_character_19", "CriPer", "CriPer", "CriPerCombat"},
    {StatType::CriDmg, "mn_character_20", "CriDmg", "CriDmg", "CriDmgCombat"},
    {StatType::HitRatio, "mn_character_103", "HitRatio", "HitRatio", "HitRatioCombat"},
    {StatType::EvdRatio, "mn_character_18", "EvdRatio", "EvdRatio", "EvdRatioCombat"},
    {StatType::BlkRatio, "mn_character_17", "BlkRatio", "BlkRatio", "BlkRatioCombat"},
    {StatType::MoveSpeed, "mn_character_16", "MoveSpeed", "MoveSpeed"},               // 1 is the character's own speed
    {StatType::AtkSpeed, "mn_character_15", "AtkSpeed", "AtkSpeed", "AttSpdCombat"},  // 1 is normal speed
    {StatType::DmgReduction, "mn_character_21", "DmgReduction", "DmgReduction", "DmgReductionCombat"},
    {StatType::DmgReflect, "mn_character_104", "DmgReflect", "DmgReflect", "DmgReflectCombat"},
    {StatType::DmgHeal, "mn_character_105", "DmgHeal", "DmgHeal", "DmgHealCombat"},
    {StatType::Rage, "mn_character_106"},
    {StatType::NearDmgReduction, "mn_character_101", {}, "NearDmgReduction"},  // nobody has it of his own
    {StatType::FarDmgReduction, "mn_character_102", {}, "FarDmgReduction"},    // nor this
}};
static_assert(std::ranges::all_of(kStats, [](const StatInfo& row) { return &row == &kStats[std::size_t(row.Stat)]; }),
              "each stat of StatType has its row in kStats, in the same order");

// A number that is no stat, as a newer server's tables may hold, is treated like None.
constexpr const StatInfo& InfoOf(StatType stat) {
  const auto place = static_cast<std::size_t>(stat);
  return kStats[place < kStats.size() ? place : 0];
}

// A value for each stat, read from the columns that kStats names.
class StatValues {
 public:
  void Read(Columns& in, ColumnName StatInfo::*column) {
    for (std::size_t i = 0; i < kStats.size(); ++i) {
      if (const ColumnName& name = kStats[i].*column; !name.Text().empty()) in(name, m_values[i]);
    }
  }
  float operator[](StatType stat) const { return m_values[static_cast<std::size_t>(InfoOf(stat).Stat)]; }

 private:
  std::array<float, kStats.size()> m_values{};
};

}  // namespace game
