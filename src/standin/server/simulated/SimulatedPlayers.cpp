#include "standin/server/simulated/SimulatedPlayers.h"

#include "core/Numbers.h"

namespace game::server {

Row<SimulatedPlayerData> SimulatedPlayerOf(const ServerTables& data, const Account& account) {
  if (!account.ID.IsEmpty()) return {};
  return data.SimulatedPlayers.GetSimulatedPlayerData(ParseInt(account.Player->UID).value_or(0));
}

DateTime LastLoginOf(const SimulatedPlayerData& player, DateTime time) {
  // The shift keeps players with the same interval from logging in together.
  const TimeSpan shift = TimeSpan::FromMinutes(player.ID);
  return time - TimeSpan{(time + shift).Ticks % TimeSpan::FromMinutes(player.LoginMinutes).Ticks};
}

}  // namespace game::server
