/*
 * Fills one row of the simulated players from its named columns and refuses a login interval that
 * is not positive.
 */
#include "standin/server/simulated/SimulatedPlayerData.h"

namespace game::server {

void SimulatedPlayerData::Read(Columns& in) {
  in.Id(ID);
  in("Nickname", Nickname);
  in("ProfileImage", ProfileImage);
  in("Level", Level);
  in("Stage", Stage);
  in("Floors", Floors);
  in("Characters", Characters);
  in("Days", Days);
  in("LoginMinutes", LoginMinutes);
  // LastLoginOf takes a remainder by this interval.
  if (LoginMinutes <= 0) throw DataError("LoginMinutes must be above 0");
  in("AcceptSeconds", AcceptSeconds);
  in("AsksNewcomers", AsksNewcomers);
}

}  // namespace game::server
