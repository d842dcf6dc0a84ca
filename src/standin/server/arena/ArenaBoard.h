#pragma once

#include <string>
#include <string_view>

#include "gamedata/tables/ArenaInfoData.h"
#include "standin/server/Turn.h"
#include "standin/server/arena/ArenaEntry.h"

namespace game::server {

// One arena as a request finds it: its season, and the players in the order of their scores. No timer moves it. The
// first request after a daily reset sends the rewards, before it changes any score.
class ArenaBoard {
 public:
  using Entries = List<Ref<const ArenaEntry>>;

  // Refused for an arena without a row.
  ArenaBoard(Turn& turn, std::int32_t arenaID);
  // The arena as it is now; refused while no season is running.
  static ArenaBoard Open(Turn& turn, std::int32_t arenaID);
  static List<ArenaBoard> All(Turn& turn);

  std::int32_t ID() const { return m_id; }
  const ArenaInfoData& Rules() const { return *m_rules; }

  // --- Time
  // Sends the rewards that were due by then, and ends and begins seasons.
  void AdvanceTo(DateTime time);
  // Advances to the present, and tells whether a season is running.
  bool IsOpenNow();
  bool IsSeasonRunning() const;
  // A match that is dated earlier would have missed its season, or the rewards of its day.
  DateTime EarliestMatch() const;
  // The UIDs of the best three of the last season that has ended.
  List<Text> Winners() const;

  // --- Players
  // Empty for a player who has never been here. The entry may be that of an earlier season.
  Ref<const ArenaEntry> Find(std::string_view uid) const;
  // The player's entry, to change it. It is added, or renewed for a new day or season, if need be.
  ArenaEntry& Enter(std::string_view uid);
  // Call this after changing an entry's score, HasDefence or IsDeleted.
  void Relist(const ArenaEntry& entry);

  std::int32_t RankOf(const ArenaEntry& entry) const;
  // The best GroupNumber players, the best first.
  Entries Top() const;
  // The other players with a defence who stand at most `reach` places away, the best first.
  Entries DefendersNear(const ArenaEntry& entry, std::size_t reach) const;

 private:
  struct RewardMail;

  void BeginSeason(DateTime time, DateTime end);
  void EndSeason();
  void SendRewards(const RewardMail& mail);
  void RenewForSeason(ArenaEntry& entry);
  std::string KeyOf(std::string_view uid) const;
  Entries EntriesOn(const std::string& list, std::size_t firstPlace, std::size_t most) const;

  Turn& m_turn;
  std::int32_t m_id = 0;
  Row<ArenaInfoData> m_rules;
};

}  // namespace game::server
