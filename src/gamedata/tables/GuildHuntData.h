#pragma once

#include <cstdint>

#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct GuildHuntData {
  std::int32_t StageInfoDataID = 0;
  game::GuildSeasonType SeasonType{};
  std::int32_t SeasonPeriod = 0;
  std::int32_t ChallengeDaily = 0;  // attempts of a member a day

  void Read(Columns& in);
};

class GuildHuntDataStorage : public Table<GuildHuntData> {
 public:
  static constexpr TableSource kSource{"GuildHuntData", ""};

  Row<GuildHuntData> GetGuildHuntData(std::int32_t id) const { return FindOrWarn(id); }
  const Dict& GuildHuntDataDict() const { return m_rows; }
};

}  // namespace game
