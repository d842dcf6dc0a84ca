/*
 * Works out what levelling up costs from running totals kept for each level. Finish builds the
 * totals from the rows, after which the price between two levels is one subtraction instead of a
 * loop. Both affordability checks go through GetLevelUpNeed and so share its limits on levels.
 */
#include "gamedata/tables/CharacterLevelData.h"

#include <algorithm>

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void CharacterLevelData::Read(Columns& in) {
  in("ExpConsume", ExpConsume);
  in("CoinConsume", CoinConsume);
  in("PillConsume", PillConsume);
  in("ConsumeCount", ConsumeCount);
  Stats.Read(in, &StatInfo::Level);
  in("LevelUpSkillSlot", LevelUpSkillSlot);
}

LevelUpNeed CharacterLevelDataStorage::GetLevelUpNeed(std::int32_t currentLevel, std::int32_t targetLevel) const {
  // A row's price leads from its level to the next, hence the minus 1: going from 3 to 5 costs
  // rows 3 and 4, which is total 4 less total 2.
  const Total& from = m_totals.At(currentLevel - 1);
  const Total& to = m_totals.At(targetLevel - 1);
  // Totals have 64 bits and a need has 32, so a larger sum stops at the limit instead of wrapping
  // round.
  const auto clamped = [](std::int64_t need) {
    return static_cast<std::int32_t>(std::clamp<std::int64_t>(need, INT32_MIN, INT32_MAX));
  };
  return {clamped(to.Exp - from.Exp), clamped(to.Coin - from.Coin), clamped(to.Pill - from.Pill)};
}

bool CharacterLevelDataStorage::EnoughLevelUpConsume(std::int32_t currentLevel, std::int32_t targetLevel,
                                                     std::int64_t exp, std::int64_t coin, std::int64_t pill,
                                                     std::int32_t& needExp, std::int32_t& needCoin,
                                                     std::int32_t& needPill) const {
  const LevelUpNeed need = GetLevelUpNeed(currentLevel, targetLevel);
  // Set before the comparison, so the caller has the price even when the answer is false.
  needExp = need.Exp;
  needCoin = need.Coin;
  needPill = need.Pill;
  return exp >= needExp && coin >= needCoin && pill >= needPill;
}

std::int32_t CharacterLevelDataStorage::GetSkillLevelAbleConsume(std::int32_t currentLevel, std::int32_t targetLevel,
                                                                 std::int64_t exp, std::int64_t coin,
                                                                 std::int64_t pill) const {
  std::int32_t target = targetLevel;
  // Goes down through the intervals between neighbouring entries. With entries 10, 20, 30 and
  // target 25, the first candidate is 21; if that is too dear, the target drops to 19 and the next
  // pass tries 11.
  for (std::size_t i = m_skillLevels.size(); i-- > 1;) {
    const std::int32_t skillLevel = m_skillLevels[i - 1];
    if (target < skillLevel || target >= m_skillLevels[i]) continue;
    const std::int32_t candidate = skillLevel + 1;
    // Candidates further down are lower still, so the search can end here.
    if (currentLevel >= candidate) return 0;
    const LevelUpNeed need = GetLevelUpNeed(currentLevel, candidate);
    if (exp >= need.Exp && coin >= need.Coin && pill >= need.Pill) return candidate;
    target = skillLevel - 1;
  }
  return 0;
}

void CharacterLevelDataStorage::Finish(LoadedFrom from) {
  // Comes first because the sums below follow the order of the rows.
  SortAfterLogin(from);
  Total total;
  std::int32_t last = 0;
  // Going up from level 1 reads entry 0, which has to exist and cost nothing.
  m_totals.Add(0, total);
  for (const auto& [level, row] : m_rows) {
    total = {total.Exp + row.ExpConsume, total.Coin + row.CoinConsume, total.Pill + row.PillConsume};
    m_totals.Add(level, total);
    if (row.LevelUpSkillSlot == 1) m_skillLevels.push_back(level);
    last = level;
  }
  // Closes the topmost interval for the search in GetSkillLevelAbleConsume.
  m_skillLevels.push_back(last);
}

ADD_LOAD_STEPS(CharacterLevelDataStorage);

}  // namespace game
