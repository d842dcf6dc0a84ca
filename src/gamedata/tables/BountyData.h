/*
 * Describes a bounty and its table, where rows are found by ID.
 */
#pragma once

#include <cstdint>

#include "core/DateTime.h"
#include "core/List.h"
#include "gamedata/Table.h"

namespace game {

struct BountyData {
  std::int32_t ID = 0;
  // The position in the list carries the difficulty, so sorting it or dropping an entry would
  // shift the levels.
  List<std::int32_t> LevelStages;  // easiest first
  // A list, as one bounty can be open on several weekdays.
  List<Weekday> EntryDay;          // when it is open
  std::int32_t RewardDisplay = 0;  // item shown

  void Read(Columns& in);
};

class BountyDataStorage : public Table<BountyData> {
 public:
  static constexpr TableSource kSource{"BountyData", "bountydata"};

  Row<BountyData> GetBountyData(std::int32_t id) const { return Find(id); }
  const Dict& BountyDataDict() const { return m_rows; }

 private:
  void Finish(LoadedFrom from) override { SortAfterLogin(from); }
};

}  // namespace game
