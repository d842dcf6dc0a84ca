#pragma once

#include <cstdint>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "gamedata/Stats.h"
#include "gamedata/Table.h"

namespace game {

struct CharacterLevelData {
  std::int32_t ExpConsume = 0;  // the price of going from this level to the next
  std::int32_t CoinConsume = 0;
  std::int32_t PillConsume = 0;
  std::int32_t ConsumeCount = 0;      // resonance points to pass this level
  StatValues Stats;                   // what the level gives to the base stats
  std::int32_t LevelUpSkillSlot = 0;  // 1: the next level can open a skill level

  void Read(Columns& in);
};

// What it costs to go from one level to another.
struct LevelUpNeed {
  std::int32_t Exp = 0;
  std::int32_t Coin = 0;
  std::int32_t Pill = 0;
};

class CharacterLevelDataStorage : public Table<CharacterLevelData> {
 public:
  static constexpr TableSource kSource{"CharacterLevelDataModified", "characterleveldata"};

  Row<CharacterLevelData> GetCharacterLevelData(std::int32_t level) const { return Find(level); }
  // Levels from 1 to one above the last; anything else throws AbsentError.
  LevelUpNeed GetLevelUpNeed(std::int32_t currentLevel, std::int32_t targetLevel) const;
  bool EnoughLevelUpConsume(std::int32_t currentLevel, std::int32_t targetLevel, std::int64_t exp, std::int64_t coin,
                            std::int64_t pill, std::int32_t& needExp, std::int32_t& needCoin,
                            std::int32_t& needPill) const;
  // The highest level just past a skill level, up to the target, that can be paid; 0 when there is none.
  std::int32_t GetSkillLevelAbleConsume(std::int32_t currentLevel, std::int32_t targetLevel, std::int64_t exp,
                                        std::int64_t coin, std::int64_t pill) const;
  const Dict& CharacterLevelDataDict() const { return m_rows; }

 private:
  // Of all levels up to and including one.
  struct Total {
    std::int64_t Exp = 0;
    std::int64_t Coin = 0;
    std::int64_t Pill = 0;
  };

  void Finish(LoadedFrom from) override;

  OrderedMap<std::int32_t, Total> m_totals;
  List<std::int32_t> m_skillLevels;  // the levels before a skill level, then the last level
};

}  // namespace game
