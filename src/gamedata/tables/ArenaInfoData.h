/*
 * Keeps the settings of each arena, found by row id: its season, rating, tickets, opponent
 * refreshes, rewards and mail texts. While rows load, Enter notes the global arena's id in a
 * static, so GlobalArenaID can be asked without a storage at hand, but only after loading does it
 * give a real id.
 */
#pragma once

#include <cstdint>
#include <string>

#include "core/DateTime.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct ArenaInfoData {
  // The type needs its game:: because the member bears the same name.
  game::ArenaType ArenaType{};
  game::ArenaSeasonType SeasonType{};
  std::int32_t SeasonPeriod = 0;
  std::int32_t SeasonStartDay = 0;
  DateTime StartTime;
  DateTime EndTime;
  std::int32_t RatingDefault = 0;
  std::int32_t WeightValueWin = 0;
  std::int32_t WeightValueDefeat = 0;
  std::int32_t GroupNumber = 0;
  std::int32_t RecordNumber = 0;
  std::int32_t TicketDaily = 0;  // free tickets a day
  std::int32_t TicketPrice = 0;  // of one more
  std::int32_t AutoMatchExpireTime = 0;
  std::int32_t RefreshFreeCount = 0;
  std::int32_t RefreshPrice = 0;  // cash for other opponents
  std::int32_t MatchWinRewardPackageID = 0;
  std::int32_t MatchDefeatRewardPackageID = 0;
  std::string RewardDailyMailSender;
  std::string RewardDailyMailTitle;
  std::string RewardDailyMailDesc;
  std::string RewardSeasonMailSender;
  std::string RewardSeasonMailTitle;
  std::string RewardSeasonMailDesc;

  void Read(Columns& in);
};

class ArenaInfoDataStorage : public Table<ArenaInfoData> {
 public:
  static constexpr TableSource kSource{"ArenaInfoData", ""};

  Row<ArenaInfoData> GetArenaInfoData(std::int32_t id) const { return Find(id); }
  // The arena that all servers share; 0 until a table named one.
  static std::int32_t GlobalArenaID() { return s_globalArenaId; }
  const Dict& ArenaInfoDataDict() const { return m_rows; }

 private:
  void Enter(std::int32_t id, ArenaInfoData& row) override;

  // Shared by all storages of this class, so it outlives the table that set it.
  inline static std::int32_t s_globalArenaId = 0;
};

}  // namespace game
