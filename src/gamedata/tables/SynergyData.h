#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

// One tier of the bonus for party members of the same realm or job; a row for every count from 2 up.
struct SynergyData {
  std::int32_t ID = 0;
  SynergyCategoryType Category{};
  std::int32_t Type = 0;       // the realm or the job
  std::int32_t NumMember = 0;  // party members needed
  std::int32_t BuffType = 0;   // buff id of the bonus
  std::string BuffString;
  float BuffValue = 0;

  void Read(Columns& in);
};

class SynergyDataStorage : public Table<SynergyData> {
 public:
  static constexpr TableSource kSource{"SynergyData", "synergydata"};

  Row<SynergyData> GetSynergyData(std::int32_t id) const { return Find(id); }
  // The tiers of one bonus, smallest party first.
  List<Row<SynergyData>> GetSynergyDataList(SynergyCategoryType category, std::int32_t type) const;
  const Dict& SynergyDataDict() const { return m_rows; }
};

}  // namespace game
