/*
 * Works out on which lists an account or arena entry stands, and with what score and time. The
 * listings come from the present state of the record, so a list that no longer fits it is simply
 * missing from the result. The lists are found again by their names, so whoever looks one up has
 * to build the name with the same functions.
 */
#include "standin/server/Lists.h"

#include "core/Records.h"
#include "gamedata/tables/StageInfoData.h"

namespace game::server::lists {

using namespace protocol;

namespace {

// Nobody ever logs in to a simulated account, so it has the lowest score.
std::int64_t LoginScore(const Account& account) { return account.Player->ServerTime.Ticks; }

// Gives a default time where no clear of this type has been noted.
DateTime LatestClearTime(const Account& account, RankingType type) {
  const auto clear = FindBy(account.LatestClears, &RankingFirstAchieveInfo::RankingType, type);
  return clear ? clear->ClearTime : DateTime();
}

// A deleted account leaves these lists.
void AddLivingPlayer(std::vector<Listing>& listings, const ServerTables& data, const Account& account) {
  listings.push_back({Everybody(), LoginScore(account)});
  // Without a score or time, only the key orders this list.
  listings.push_back({WithCSID(account.Player->CSID)});
  const auto& stages = *data.StageInfoDataStorage();
  // The chapter is that of the stage to be played next: if the last cleared stage is followed by
  // the first of chapter 4, the player stands in chapter 4. Without a next stage there is no
  // chapter list.
  if (const auto next = stages.GetStageInfoData(stages.GetNextStageID(account.Player->LastClearedStage))) {
    listings.push_back({InChapter(next->ChapterNumber), LoginScore(account)});
  }
  // The list is named after the sender of the request, so it gathers the accounts which that
  // player has asked.
  for (const auto& request : account.FriendRequests) listings.push_back({AskedForFriendshipBy(request->Owner)});
  for (const RankingType type : kSortedValues<RankingType>) {
    const std::int32_t score = RankingScore(account, type);
    // A score of 0 means that nothing is cleared, and such a player is not ranked.
    if (score != 0) listings.push_back({Ranking(type), score, LatestClearTime(account, type)});
  }
}

}  // namespace

std::string WithID(std::string_view id) { return "id:" + std::string(id); }
std::string WithPlatform(std::string_view name) { return "platform:" + std::string(name); }
std::string WithCSID(std::string_view csid) { return "csid:" + std::string(csid); }
std::string Everybody() { return "everybody"; }
std::string InChapter(std::int32_t chapter) { return "chapter:" + std::to_string(chapter); }
std::string AskedForFriendshipBy(std::string_view uid) { return "asked:" + std::string(uid); }
std::string Ranking(RankingType type) { return "ranking:" + std::to_string(static_cast<int>(type)); }
// The name has to begin with kMilestones, so that a search by that prefix finds all milestones.
std::string WithMilestone(std::int32_t stageID) { return std::string(kMilestones) + std::to_string(stageID); }

// Type 2 and stage 105 give "victory:2:105".
std::string WithVictory(PlayType type, std::int32_t stageID) {
  return "victory:" + std::to_string(static_cast<int>(type)) + ":" + std::to_string(stageID);
}

std::string InArena(std::int32_t arenaID, std::int32_t season) {
  return "arena:" + std::to_string(arenaID) + ":" + std::to_string(season);
}

std::string DefendingInArena(std::int32_t arenaID, std::int32_t season) {
  // Arena 3 in season 12 gives "arena:3:12:defending". The name of the full list is a prefix of
  // this one, so the two must be compared as whole names.
  return InArena(arenaID, season) + ":defending";
}

std::vector<Listing> ListingsOf(const ServerTables& data, const Account& account) {
  std::vector<Listing> listings;
  // The ID, platforms, victories and milestones stay listed for a deleted account as well.
  if (!account.ID.IsEmpty()) listings.push_back({WithID(account.ID)});
  for (const Text& name : account.Platforms) listings.push_back({WithPlatform(name)});
  for (const auto& log : account.Victories) {
    listings.push_back({WithVictory(log->Type, log->Stage), LoginScore(account)});
  }
  for (const auto& milestone : account.Milestones) {
    // All scores here are 0, so the earliest clear comes first.
    listings.push_back({.List = WithMilestone(milestone->RankingIndex), .Time = milestone->ClearTime});
  }
  if (!account.IsDeleted) AddLivingPlayer(listings, data, account);
  return listings;
}

std::vector<Listing> ListingsOf(const ArenaEntry& entry) {
  if (entry.IsDeleted) return {};
  const ArenaInfo& info = *entry.Info;
  std::vector<Listing> listings{ByArenaScore(InArena(info.ArenaID, info.Season), entry)};
  if (entry.HasDefence) listings.push_back(ByArenaScore(DefendingInArena(info.ArenaID, info.Season), entry));
  return listings;
}

Listing ByArenaScore(std::string list, const ArenaEntry& entry) {
  return {std::move(list), entry.Info->Score, entry.Info->ScoreLastChangedTime};
}

std::int32_t RankingScore(const Account& account, RankingType type) {
  if (type == RankingType::Chapter) return account.Player->LastClearedStage;
  // Apart from Chapter, the number of a RankingType serves as the ID of its tower. A tower without
  // an entry scores 0.
  const auto tower = FindBy(account.Player->InfiniteDungeonInfo->ClearInfoList,
                            &InfiniteDungeonClearInfo::InfiniteDungeonID, static_cast<std::int32_t>(type));
  return tower ? tower->LastClearedStage : 0;
}

}  // namespace game::server::lists
