#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct EncyclopediaData {
  std::int32_t ID = 0;          // level of the collection
  std::int32_t NextEncExp = 0;  // 0 at the last level
  std::int32_t Buff1 = 0;       // buffs that this level adds; 0 none
  float BuffValue1 = 0;
  std::int32_t Buff2 = 0;
  float BuffValue2 = 0;

  void Read(Columns& in);
};

class EncyclopediaDataStorage : public Table<EncyclopediaData> {
 public:
  static constexpr TableSource kSource{"EncyclopediaData", "encyclopediadata"};

  Row<EncyclopediaData> GetEncyclopediaData(std::int32_t id) const { return Find(id); }
  const Dict& EncyclopediaDataDict() const { return m_rows; }

 private:
  void Finish(LoadedFrom from) override { SortAfterLogin(from); }
};

}  // namespace game
