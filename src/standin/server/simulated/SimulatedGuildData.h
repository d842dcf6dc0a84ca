#pragma once

#include <cstdint>
#include <string>

#include "gamedata/Table.h"
#include "protocol/growth/Guild.h"

namespace game::server {

// A guild of simulated players.
struct SimulatedGuildData {
  std::int32_t ID = 0;  // below 1000; players find the guild 101 by searching for "G101"
  std::string Name;
  std::string Notice;
  std::int32_t Emblem = 0;
  protocol::GuildJoinType JoinType{};
  std::int32_t RequiredLevel = 0;
  std::int32_t ContributionPerDay = 0;  // for each of a member's Days; the guild's level follows from it
  List<std::int32_t> Members;           // rows of SimulatedPlayerData: the leader, an elder, then the others
  List<std::string> Messages;           // for the board; the members write them in turn

  void Read(Columns& in);
};

class SimulatedGuildDataStorage : public Table<SimulatedGuildData> {
 public:
  static constexpr TableSource kSource{"SimulatedGuildData", ""};

  const Dict& SimulatedGuildDataDict() const { return m_rows; }
};

}  // namespace game::server
