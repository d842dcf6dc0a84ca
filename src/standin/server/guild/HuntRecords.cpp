/*
 * Stores the battles of guilds in two kinds of record: a short list of plays for each guild and
 * hunt, and the full log of each battle, with the play UID as the link between them. Seasons are
 * not stored but calculated from the date by SeasonOf, and a record's SeasonID tells whether its
 * plays still count. Reading leaves an outdated record alone; the next RecordHunt replaces it
 * through PlaysToChange.
 */
#include "standin/server/guild/HuntRecords.h"

#include <algorithm>

#include "gamedata/tables/GuildHuntData.h"
#include "protocol/Wire.h"

namespace game::server {

struct GuildHuntRecord {
  static constexpr std::string_view kKind = "guild hunt";  // its key is "guild UID/hunt ID"

  // Zero in a new record. Seasons count from 1, so PlaysToChange treats a new record like an
  // outdated one and sets it up.
  std::int32_t SeasonID{};
  HuntPlays Plays{};
};

// A log is large and seldom read, so each has a record of its own.
struct GuildHuntLog {
  static constexpr std::string_view kKind = "guild hunt log";  // its key is "guild UID/play UID"

  Ref<protocol::PlayLogInfo> Log{};
};

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC(game::server::GuildHuntRecord)
PROTOCOL_CODEC(game::server::GuildHuntLog)
}  // namespace protocol

namespace game::server {

using namespace protocol;

namespace {

std::string RecordKey(const Text& guildUid, std::int32_t huntID) {
  return guildUid.Str() + "/" + std::to_string(huntID);
}

std::string LogKey(const Text& guildUid, const Text& playUid) { return guildUid.Str() + "/" + playUid.Str(); }

// The first battle of a new season removes those of the last one.
HuntPlays& PlaysToChange(Turn& turn, const Text& guildUid, const HuntSeason& season) {
  auto& record = turn.Records.Change<GuildHuntRecord>(RecordKey(guildUid, season.HuntID));
  if (record.SeasonID != season.ID) {
    // The logs must go first, because the old list of plays is what tells their keys.
    for (const auto& play : record.Plays) turn.Records.Remove<GuildHuntLog>(LogKey(guildUid, play->PlayUID));
    record = {.SeasonID = season.ID};
  }
  return record.Plays;
}

}  // namespace

HuntSeason SeasonOf(const Turn& turn, std::int32_t huntID) {
  const auto hunt = turn.Data.GuildHuntDataStorage()->GetGuildHuntData(huntID);
  Require(!!hunt, Reason::kGuildHuntInvalidID);
  const DateTime firstMonday = DateTime::From(2001, 1, 1, turn.Constants.DailyRefreshTime);
  // A period below 1 counts as 1, which also keeps the divisor below from being zero.
  const std::int64_t days = std::max(hunt->SeasonPeriod, 1) * (hunt->SeasonType == GuildSeasonType::Week ? 7 : 1);
  // The division drops the part of the season that has passed. With a period of two weeks, day 30
  // gives 30 / 14 = 2, so the season began on day 28 and has ID 3.
  const std::int64_t passed = (turn.Now - firstMonday).TotalDays() / days;
  const DateTime start = firstMonday + TimeSpan::FromDays(passed * days);
  return {huntID, static_cast<std::int32_t>(passed + 1), start, start + TimeSpan::FromDays(days)};
}

List<HuntSeason> Seasons(const Turn& turn) {
  List<HuntSeason> seasons;
  for (const auto& [id, hunt] : turn.Data.GuildHuntDataStorage()->GuildHuntDataDict()) {
    seasons.push_back(SeasonOf(turn, id));
  }
  return seasons;
}

HuntPlays PlaysOf(const Turn& turn, const Text& guildUid, const HuntSeason& season) {
  const auto record = turn.Records.Read<GuildHuntRecord>(RecordKey(guildUid, season.HuntID));
  // The plays of an earlier season may still be stored, but they are not given out.
  return record && record->SeasonID == season.ID ? record->Plays : HuntPlays();
}

Ref<PlayLogInfo> HuntLogOf(const Turn& turn, const Text& guildUid, const Text& playUid) {
  const auto record = turn.Records.Read<GuildHuntLog>(LogKey(guildUid, playUid));
  return record ? record->Log : nullptr;
}

std::int32_t HuntDamageOf(const PlayLogInfo& log) {
  // The first character in the enemy's list is taken for the boss.
  Require(log.Enemy && !log.Enemy->GameCharacterLogInfoList.empty(), Reason::KPlayLogInvalid);
  return std::max(log.Enemy->GameCharacterLogInfoList[0]->DamageTaken, 0);
}

void RecordHunt(Turn& turn, const Text& guildUid, const Ref<PlayLogInfo>& log) {
  // HuntDamageOf refuses a log without a boss here, before anything is stored.
  const auto play = MakeRef(GuildHuntPlayInfo{.UID = log->Player->BasicInfo->UserUID,
                                              .GuildUID = guildUid,
                                              .PlayUID = log->PlayUID,
                                              .Damage = HuntDamageOf(*log),
                                              .PlayTime = log->FinishTime});
  // The battle goes into the season of the turn's present time, whatever the log's FinishTime
  // says. Nothing looks for an equal PlayUID, so a caller who may repeat a battle has to check
  // first.
  PlaysToChange(turn, guildUid, SeasonOf(turn, log->TypeID)).push_back(play);
  turn.Records.Change<GuildHuntLog>(LogKey(guildUid, log->PlayUID)).Log = log;
}

}  // namespace game::server
