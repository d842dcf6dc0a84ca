/*
 * Runs the seasons of one arena and keeps its players' entries and ranks. Nothing happens by a
 * timer: AdvanceTo catches up whenever someone looks, paying each missed day, closing a season
 * that is over and opening the next. The board holds no state itself but reads it from the Turn's
 * records each time, so several boards of one arena agree within a request. Ranks come from lists
 * that follow a changed entry only after Relist.
 */
#include "standin/server/arena/ArenaBoard.h"

#include <algorithm>

#include "core/TimeUtility.h"
#include "gamedata/tables/ArenaNormalRewardData.h"
#include "protocol/Wire.h"
#include "standin/server/Mail.h"
#include "standin/server/arena/ArenaRecords.h"
#include "standin/server/arena/ArenaSeason.h"
#include "standin/server/simulated/SimulatedArena.h"
#include "standin/server/simulated/SimulatedPlayers.h"

namespace game::server {

struct ArenaState {
  static constexpr std::string_view kKind = "arena";  // its key is the arena's id

  std::int32_t Season{};  // counted from 1
  bool IsRunning{};
  DateTime SeasonEnd{};
  // The daily reset up to which rewards have been paid.
  DateTime LastReset{};
  List<Text> Winners{};
  DateTime SeasonStart{};
};

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC(game::server::ArenaState)
PROTOCOL_CODEC(game::server::ArenaEntry)
}  // namespace protocol

namespace game::server {

// Package picks the column of the reward row, so that daily and season rewards can share
// SendRewards.
struct ArenaBoard::RewardMail {
  std::int32_t ArenaNormalRewardData::*Package;
  std::string_view Sender;
  std::string_view Title;
  std::string_view Description;
};

namespace {

constexpr std::size_t kWinnerCount = 3;
constexpr TimeSpan kDay = TimeSpan::FromDays(1);

// A copy to look at, which marks nothing as changed. An arena that has never run has season 0 and
// is not running.
ArenaState StateOf(Turn& turn, std::int32_t arenaID) {
  const auto state = turn.Records.Read<ArenaState>(std::to_string(arenaID));
  return state ? *state : ArenaState();
}

ArenaState& StateToChange(Turn& turn, std::int32_t arenaID) {
  return turn.Records.Change<ArenaState>(std::to_string(arenaID));
}

}  // namespace

ArenaBoard::ArenaBoard(Turn& turn, std::int32_t arenaID)
    : m_turn(turn), m_id(arenaID), m_rules(turn.Data.ArenaInfoDataStorage()->GetArenaInfoData(arenaID)) {
  Require(!!m_rules, Reason::kArenaInvalidID);
}

ArenaBoard ArenaBoard::Open(Turn& turn, std::int32_t arenaID) {
  ArenaBoard board(turn, arenaID);
  Require(board.IsOpenNow(), Reason::kArenaExpired);
  return board;
}

List<ArenaBoard> ArenaBoard::All(Turn& turn) {
  List<ArenaBoard> boards;
  for (const auto& [id, row] : turn.Data.ArenaInfoDataStorage()->ArenaInfoDataDict()) boards.emplace_back(turn, id);
  return boards;
}

// --- Time

void ArenaBoard::AdvanceTo(DateTime time) {
  const ArenaInfoData& rules = Rules();
  if (IsSeasonRunning()) {
    const DateTime end = std::min(StateOf(m_turn, m_id).SeasonEnd, rules.EndTime);
    // One round for each full day, up to now or the end of the season, whichever is earlier. With
    // LastReset on Monday at 05:00 and the time Thursday 04:00, Tuesday and Wednesday are paid,
    // and LastReset becomes Wednesday 05:00. The state is read again in each round because the
    // loop moves it.
    while (StateOf(m_turn, m_id).LastReset + kDay <= std::min(time, end)) {
      SendRewards({&ArenaNormalRewardData::DailyRewardPackageID, rules.RewardDailyMailSender,
                   rules.RewardDailyMailTitle, rules.RewardDailyMailDesc});
      DateTime& lastReset = StateToChange(m_turn, m_id).LastReset;
      lastReset = lastReset + kDay;
    }
    // The last daily rewards have been sent by now, so those of the season come after them.
    if (end <= time) EndSeason();
  }
  // A season that has just ended can be followed by a new one in the same call. Seasons missed in
  // between are not made up for; only the one that belongs to this time begins.
  if (IsSeasonRunning() || time < rules.StartTime || rules.EndTime <= time) return;
  const DateTime nextEnd = ArenaSeasonEnd(rules, time, m_turn.Constants.DailyRefreshTime);
  const bool isBreak = nextEnd <= time;  // between two global seasons
  // That season has already been held here, so its winners stand until the next one.
  if (isBreak && nextEnd <= StateOf(m_turn, m_id).SeasonEnd) return;
  BeginSeason(time, nextEnd);
  if (isBreak) EndSeason();  // A server that is new at that time has winners to show, too.
}

bool ArenaBoard::IsOpenNow() {
  AdvanceTo(m_turn.Now);
  return IsSeasonRunning() && Rules().StartTime <= m_turn.Now;
}

bool ArenaBoard::IsSeasonRunning() const { return StateOf(m_turn, m_id).IsRunning; }
DateTime ArenaBoard::EarliestMatch() const {
  const ArenaState state = StateOf(m_turn, m_id);
  // A season can start after the reset that LastReset names, so the later of the two counts. Days
  // before LastReset have already been rewarded.
  return std::max(state.LastReset, state.SeasonStart);
}
List<Text> ArenaBoard::Winners() const { return StateOf(m_turn, m_id).Winners; }

// Each season has lists of its own, so nobody's score has to be reset here. Real players join when they come.
void ArenaBoard::BeginSeason(DateTime time, DateTime end) {
  ArenaState& state = StateToChange(m_turn, m_id);
  ++state.Season;
  state.IsRunning = true;
  state.SeasonStart = time;
  state.SeasonEnd = end;
  // Goes back to the reset before the start, so the first daily reward may come in less than a
  // day. With a reset at 05:00, a season begun at 12:00 pays first at 05:00 the next morning.
  state.LastReset = TimeUtility::CalculateLastHourResetTime(time, m_turn.Constants.DailyRefreshTime);
  EnterSimulatedPlayers(m_turn, *this);
}

// The winners stay through the next season and are replaced only when that one ends. SeasonEnd is
// left as it is, because AdvanceTo compares it during a break.
void ArenaBoard::EndSeason() {
  SendRewards({&ArenaNormalRewardData::SeasonRewardPackageID, Rules().RewardSeasonMailSender,
               Rules().RewardSeasonMailTitle, Rules().RewardSeasonMailDesc});
  ArenaState& state = StateToChange(m_turn, m_id);
  state.IsRunning = false;
  state.Winners.clear();
  for (const auto& entry : EntriesOn(lists::InArena(m_id, state.Season), 0, kWinnerCount)) {
    state.Winners.push_back(entry->PlayerUID);
  }
}

void ArenaBoard::SendRewards(const RewardMail& mail) {
  std::int32_t rank = 0;
  for (const auto& entry : Top()) {
    // The rank is counted before anyone is skipped, so a simulated player keeps the place: behind
    // one at rank 1, a real player is paid for rank 2.
    const auto row = m_turn.Data.ArenaNormalRewardDataStorage()->GetArenaRewardDataByRank(m_id, ++rank);
    if (!row || SimulatedPlayerOf(m_turn.Data, *m_turn.All().Find(entry->PlayerUID))) continue;
    SendMail(m_turn, m_turn.Records.Change<Account>(entry->PlayerUID),
             {.Title = KeyedText(mail.Title),
              .Description = KeyedText(mail.Description, std::to_string(rank)),
              .Rewards = RewardsOfPackage(m_turn, (*row).*mail.Package),
              .Sender = KeyedText(mail.Sender)});
  }
}

// --- Players

std::string ArenaBoard::KeyOf(std::string_view uid) const { return std::to_string(m_id) + "/" + std::string(uid); }

Ref<const ArenaEntry> ArenaBoard::Find(std::string_view uid) const {
  return m_turn.Records.Read<ArenaEntry>(KeyOf(uid));
}

// Gives the entry ready for use, whatever state it was in: a missing one is added, one from
// another season starts over, and the daily allowances are set, not added to, so unused ones do
// not pile up. The board should have been advanced before, as the season is taken from the stored
// state. To look without joining, there is Find.
ArenaEntry& ArenaBoard::Enter(std::string_view uid) {
  const ArenaState state = StateOf(m_turn, m_id);
  ArenaEntry& entry = m_turn.Records.Change<ArenaEntry>(KeyOf(uid));
  // A record just added has no Info yet. Its season is unset, so the next check gives it the
  // starting score.
  if (!entry.Info) entry = {.PlayerUID = uid, .Info = MakeRef(protocol::ArenaInfo{.UID = KeyOf(uid), .ArenaID = m_id})};
  protocol::ArenaInfo& info = *entry.Info;
  if (info.Season != state.Season) RenewForSeason(entry);
  if (m_turn.IsNewDay(info.LastCheckTime)) {
    info.FreeTicketCount = Rules().TicketDaily;
    info.MatchingResetCount = Rules().RefreshFreeCount;
    info.LastCheckTime = m_turn.Now;
  }
  info.ExpireTime = std::min(state.SeasonEnd, Rules().EndTime);
  return entry;
}

void ArenaBoard::RenewForSeason(ArenaEntry& entry) {
  protocol::ArenaInfo& info = *entry.Info;
  KeepLatestRecords(m_turn, entry, 0);
  info.MatchingList.clear();
  info.Season = StateOf(m_turn, m_id).Season;
  info.Score = Rules().RatingDefault;
  info.ScoreLastChangedTime = m_turn.Now;
  // Puts the entry on the new season's list at once, so that its rank can be told in the same
  // request.
  Relist(entry);
}

void ArenaBoard::Relist(const ArenaEntry& entry) { m_turn.Records.Relist<ArenaEntry>(KeyOf(entry.PlayerUID)); }

std::int32_t ArenaBoard::RankOf(const ArenaEntry& entry) const {
  const auto listing = lists::ByArenaScore(lists::InArena(m_id, entry.Info->Season), entry);
  // Places count from 0 and ranks from 1.
  return static_cast<std::int32_t>(m_turn.Records.Lists().PlaceOf(listing, KeyOf(entry.PlayerUID))) + 1;
}

ArenaBoard::Entries ArenaBoard::Top() const {
  return EntriesOn(lists::InArena(m_id, StateOf(m_turn, m_id).Season), 0,
                   static_cast<std::size_t>(Rules().GroupNumber));
}

ArenaBoard::Entries ArenaBoard::DefendersNear(const ArenaEntry& entry, std::size_t reach) const {
  const std::string list = lists::DefendingInArena(m_id, entry.Info->Season);
  const std::size_t place = m_turn.Records.Lists().PlaceOf(lists::ByArenaScore(list, entry), KeyOf(entry.PlayerUID));
  // Near the top there are fewer places above: at place 3 with a reach of 8, 12 places are read
  // from 0 on. At place 20, 17 are read from 12 on, which leaves 16 once the player is removed.
  const std::size_t above = std::min(place, reach);
  Entries near = EntriesOn(list, place - above, above + 1 + reach);
  RemoveBy(near, &ArenaEntry::PlayerUID, entry.PlayerUID);
  return near;
}

ArenaBoard::Entries ArenaBoard::EntriesOn(const std::string& list, std::size_t firstPlace, std::size_t most) const {
  Entries entries;
  const auto collect = [&](const std::string& key) {
    // Returning false ends the walk. A list that ends sooner gives fewer entries than asked for.
    if (entries.size() == most) return false;
    entries.push_back(m_turn.Records.Read<ArenaEntry>(key));
    return true;
  };
  m_turn.Records.Lists().Walk(list, collect, firstPlace);
  return entries;
}

}  // namespace game::server
