/*
 * Answers the guild hunt requests: it begins and ends battles, lists the plays of a season and
 * ranks players and guilds by damage. A start only checks the day's attempts; the finish uses one
 * up, records the battle for the player's present guild and pays a reward that depends on the
 * damage. Lists that show other members' plays get them through PlaysUntilNow, so that the
 * simulated members have hunted before anything is sorted or summed. Totals are added up in
 * copies, and the recorded plays stay as they are.
 */
#include <algorithm>
#include <limits>

#include "gamedata/tables/GuildHuntData.h"
#include "gamedata/tables/GuildHuntRewardData.h"
#include "standin/server/Answers.h"
#include "standin/server/Decks.h"
#include "standin/server/Missions.h"
#include "standin/server/PlayLogs.h"
#include "standin/server/Players.h"
#include "standin/server/Reward.h"
#include "standin/server/guild/Guilds.h"
#include "standin/server/guild/HuntRecords.h"
#include "standin/server/simulated/SimulatedGuilds.h"

namespace game::server {

using namespace protocol;

namespace {

// Limits the lists of latest plays and the ranking of guilds. The ranking of a guild's players is
// not cut.
constexpr std::size_t kMostListed = 100;

// Fighting

// Refused when the player has used all attempts of the day.
std::int32_t& UsedAttempts(Turn& turn, std::int32_t huntID) {
  const auto hunt = turn.Data.GuildHuntDataStorage()->GetGuildHuntData(huntID);
  Require(!!hunt, Reason::kGuildHuntInvalidID);
  // A reference into the player's membership, so that GuildHuntFinish can count up in place. It
  // relies on the membership having an entry for each hunt in the table.
  std::int32_t& used = FindBy(Membership(turn).GuildHuntCountInfos, &GuildHuntCountInfo::HuntID, huntID)->HuntCount;
  Require(used < hunt->ChallengeDaily, Reason::kGuildHuntCountNotEnough);
  return used;
}

GuildHuntStartResult GuildHuntStart(Turn& turn, const GuildHuntStartRequest& request) {
  Require(HasGuild(turn.Mine), Reason::kGuildInfoNotExists);
  // Called for its checks alone. The attempt is counted in GuildHuntFinish.
  UsedAttempts(turn, request.GuildHuntID);
  StoreDeck(turn, {DeckType::GuildHunt, request.Deck});
  // Not null here, because UsedAttempts has already refused an unknown ID.
  const auto hunt = turn.Data.GuildHuntDataStorage()->GetGuildHuntData(request.GuildHuntID);
  return {.PlayLog = BeginBattle(turn, {.Player = PartyOf(turn.Data, turn.Mine, request.Deck),
                                        .Type = PlayType::GuildHunt,
                                        .Stage = hunt->StageInfoDataID,
                                        .TypeID = request.GuildHuntID})};
}

// A player who was sent away during the battle gets his reward, but the damage counts for no guild.
GuildHuntFinishResult GuildHuntFinish(Turn& turn, const GuildHuntFinishRequest& request) {
  const auto log = EndBattle(turn, request.PlayLog, PlayType::GuildHunt);
  const std::int32_t damage = HuntDamageOf(*log);
  // The limit is checked again before counting. With 3 attempts a day, the third finish raises the
  // count from 2 to 3, and a further one is refused even if its battle was begun earlier.
  ++UsedAttempts(turn, log->TypeID);
  Achieve(turn, Feat::kGuildHunt);
  if (HasGuild(turn.Mine)) RecordHunt(turn, Membership(turn).GuildUID, log);
  Reward reward(turn);
  const auto step = turn.Data.GuildHuntRewardDataStorage()->CalculateGuildHuntRewardData(log->TypeID, damage);
  if (step) reward.Package(step->ResultRewardPackageID);
  return {.RewardResult = reward.Result(), .Damage = damage};
}

// Records

HuntPlays PlaysUntilNow(Turn& turn, const Text& guildUid, const HuntSeason& season) {
  // Must run before the plays are read, or the newest battles of the simulated members would be
  // missing from the answer.
  LetSimulatedMembersHunt(turn, guildUid, season);
  return PlaysOf(turn, guildUid, season);
}

// Empty for a season that is over.
HuntPlays PlaysOfSeason(Turn& turn, const Text& guildUid, std::int32_t huntID, std::int32_t seasonID) {
  const HuntSeason season = SeasonOf(turn, huntID);
  return season.ID == seasonID ? PlaysUntilNow(turn, guildUid, season) : HuntPlays();
}

HuntPlays PlaysOfAllHunts(Turn& turn, const Text& guildUid) {
  HuntPlays plays;
  for (const HuntSeason& season : Seasons(turn)) Append(plays, PlaysUntilNow(turn, guildUid, season));
  return plays;
}

HuntPlays LatestFirst(HuntPlays plays) {
  // Among plays of the same time, the one later in the list comes first. A and B at 12:00 and C at
  // 11:00 are reversed to C, B, A and sorted to B, A, C. Without the reversal, A would stay ahead
  // of B.
  std::ranges::reverse(plays);
  std::ranges::stable_sort(plays, std::greater(), [](const auto& play) { return play->PlayTime; });
  // Cut after sorting, so that the oldest plays are the ones dropped. The minimum keeps resize
  // from filling a short list with null entries.
  plays.resize(std::min(plays.size(), kMostListed));
  return plays;
}

HuntPlays BestFirst(HuntPlays plays) {
  // Plays with equal damage keep their order, so the one earlier in the list counts as the better.
  std::ranges::stable_sort(plays, std::greater(), [](const auto& play) { return play->Damage; });
  return plays;
}

GuildHuntInfoResult GetGuildHuntInfo(Turn& turn, const GuildHuntInfoRequest&) {
  GuildHuntInfoResult result;
  for (const HuntSeason& season : Seasons(turn)) {
    result.GuildHuntInfos.push_back(MakeRef(GuildHuntInfo{season.HuntID, season.ID, season.End}));
    // Only the player's own plays are kept, so the simulated members need not hunt first.
    HuntPlays mine = PlaysOf(turn, Membership(turn).GuildUID, season);
    std::erase_if(mine, [&](const auto& play) { return play->UID != turn.Player.UID; });
    result.MyGuildHuntInfoDict.Add(season.HuntID, LatestFirst(mine));
  }
  return result;
}

GuildHuntListResult GuildHuntList(Turn& turn, const GuildHuntListRequest& request) {
  return {.HuntList = LatestFirst(PlaysOfSeason(turn, request.GuildUID, request.GuildHuntID, request.SeasonID))};
}

GuildHuntBestUserResult GuildHuntBestUser(Turn& turn, const GuildHuntBestUserRequest& request) {
  const HuntPlays plays = BestFirst(PlaysOfSeason(turn, request.GuildUID, request.GuildHuntID, request.seasonID));
  // Also ends requests for a season that is over, whose list is empty. The next line needs a first
  // element.
  Require(!plays.empty(), Reason::kGuildHuntBestUserNotExists);
  return {.GuildHuntInfo = plays[0], .PlayerInfo = PlayerOf(turn.Data, *turn.All().Find(plays[0]->UID))};
}

GuildHuntPlayLogResult GuildHuntPlayLog(Turn& turn, const GuildHuntPlayLogRequest& request) {
  return {.PlayLog = HuntLogOf(turn, Membership(turn).GuildUID, request.PlayUID)};
}

// Rankings

// The guilds that have done damage in this season, each with its TotalDamage, the best first.
List<Ref<GuildInfo>> RankedGuilds(Turn& turn) {
  List<Ref<GuildInfo>> ranked;
  for (const auto& guild : turn.Records.ReadAll<Guild>()) {
    // A copy, because the damage is added to it and the guild's record must not change.
    const auto info = MakeRef(GuildInfo(*guild->Info));
    for (const auto& play : PlaysOfAllHunts(turn, info->UID)) info->TotalDamage += play->Damage;
    if (info->TotalDamage > 0) ranked.push_back(info);
  }
  std::ranges::stable_sort(ranked, std::greater(), [](const auto& guild) { return guild->TotalDamage; });
  return ranked;
}

// Ranks count from 0, and a guild without damage has -1.
GuildHuntRankingResult GuildHuntRanking(Turn& turn, const GuildHuntRankingRequest& request) {
  auto guilds = RankedGuilds(turn);
  const auto asked = FindBy(guilds, &GuildInfo::UID, request.guildUID);
  // Taken before the list is cut: a guild in place 150 learns its rank 149, although the list ends
  // after 100.
  const std::int32_t rank = guilds.IndexOf(asked);
  guilds.resize(std::min(guilds.size(), kMostListed));
  return {.GuildInfoList = guilds, .MyGuildTotalDamage = asked ? asked->TotalDamage : 0, .MyGuildRank = rank};
}

// Each player has one row: his best battle, whose report the row opens, with the damage of all his battles.
GuildHuntUserRankingResult GuildHuntUserRanking(Turn& turn, const GuildHuntUserRankingRequest& request) {
  HuntPlays totals;
  for (const auto& play : BestFirst(PlaysOfAllHunts(turn, request.guildUID))) {
    if (const auto total = FindBy(totals, &GuildHuntPlayInfo::UID, play->UID)) {
      // Adds no more than still fits: 300,000,000 on top of 2,000,000,000 stops at 2,147,483,647
      // and does not overflow.
      total->Damage += std::min(play->Damage, std::numeric_limits<std::int32_t>::max() - total->Damage);
    } else {
      // The plays come best first, so the first one seen of a player is his best. It is copied
      // because the sums go into its Damage.
      totals.push_back(MakeRef(GuildHuntPlayInfo(*play)));
    }
  }
  // Sorted again, since sums can change the order: one battle of 50 comes before 40 and 30, but 70
  // comes before 50.
  return {.GuildHuntInfoList = BestFirst(totals)};
}

// The handlers are local to this file, so one that is not listed here cannot be reached.
const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(GuildHuntStart);
  answers.On(GuildHuntFinish);
  answers.On(GetGuildHuntInfo);
  answers.On(GuildHuntList);
  answers.On(GuildHuntBestUser);
  answers.On(GuildHuntPlayLog);
  answers.On(GuildHuntRanking);
  answers.On(GuildHuntUserRanking);
});

}  // namespace
}  // namespace game::server
