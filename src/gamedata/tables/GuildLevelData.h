#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct GuildLevelData {
  std::int32_t ID = 0;             // the level
  std::int32_t ExpRequired = 0;    // to the next level; 0 at the top
  std::int32_t EmblemEnabled = 0;  // highest emblem
  std::int32_t MemberLimit = 0;

  void Read(Columns& in);
};

class GuildLevelDataStorage : public Table<GuildLevelData> {
 public:
  static constexpr TableSource kSource{"GuildLevelData", ""};

  Row<GuildLevelData> GetGuildLevelData(std::int32_t id) const { return FindOrWarn(id); }
  const Dict& GuildLevelDataDict() const { return m_rows; }
};

}  // namespace game
