#pragma once

#include <cstdint>
#include <string>

#include "gamedata/Table.h"

namespace game::server {

// One of the players whom the server plays itself. What the row does not say follows from the stage.
struct SimulatedPlayerData {
  std::int32_t ID = 0;  // the UID of the account
  std::string Nickname;
  std::int32_t ProfileImage = 0;
  std::int32_t Level = 0;
  std::int32_t Stage = 0;          // the last cleared campaign stage
  List<std::int32_t> Floors;       // how high the player tries to climb: the common tower, then those of the realms
  List<std::int32_t> Characters;   // the first five are the campaign party
  std::int32_t Days = 0;           // played before the account was added
  std::int32_t LoginMinutes = 0;   // from one login to the next
  std::int32_t AcceptSeconds = 0;  // until a friend request is accepted; 0: never
  bool AsksNewcomers = false;      // for friendship

  void Read(Columns& in);
};

class SimulatedPlayerDataStorage : public Table<SimulatedPlayerData> {
 public:
  static constexpr TableSource kSource{"SimulatedPlayerData", ""};

  Row<SimulatedPlayerData> GetSimulatedPlayerData(std::int32_t id) const { return Find(id); }
  const Dict& SimulatedPlayerDataDict() const { return m_rows; }
};

}  // namespace game::server
