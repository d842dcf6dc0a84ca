/*
 * Keeps friends, posts, rankings, character shops, events, the resonating level and advert
 * counters of the ClientDataManager up to date. Records are looked up by one key field, and
 * several methods create a missing one on first use. The rewards for first achievements are sorted
 * by type in UpdateRankingFirstAchieveList, which must run again whenever their list changes,
 * since the getter reads only the sorted dictionary. Shops and adverts are judged by the server's
 * clock, which the login must have set.
 */
#include <algorithm>

#include "core/Records.h"
#include "core/TimeUtility.h"
#include "gamedata/AdvertRules.h"
#include "gamedata/Data.h"
#include "gamedata/ShopRules.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/CharacterShopData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/ShopInfoData.h"
#include "player/ClientDataManager.h"
#include "player/FirstAchievements.h"
#include "player/LevelSyncManager.h"
#include "protocol/growth/CharacterShop.h"
#include "protocol/growth/Event.h"
#include "protocol/growth/Friend.h"
#include "protocol/growth/SyncCenter.h"

namespace game {
namespace {

using protocol::RankingType;

bool IsPickupShop(int characterShopID) {
  const auto row = Data().ShopInfoDataStorage()->GetShopInfoData(characterShopID);
  // The prefix game:: names the rule for a design row, not this function. An unknown ID counts as
  // no pickup shop.
  return row && game::IsPickupShop(*row);
}

bool IsShopOpen(const protocol::CharacterShopInfo& shop, DateTime now) {
  const auto row = Data().CharacterShopDataStorage()->GetCharacterShopData(shop.CharacterShopID);
  // The shop needs a row in both tables, and both its own expiry and the general period must hold.
  // The limits belong to the period: a shop whose EndTime is exactly now is still open.
  return row && Data().ShopInfoDataStorage()->GetShopInfoData(shop.CharacterShopID) && shop.ExpireTime >= now &&
         row->StartTime <= now && now <= row->EndTime;
}

Row<ADPolicyData> PolicyOf(protocol::ADType adType) {
  return Data().ADPolicyDataStorage()->GetADPolicyData(static_cast<int>(adType));
}

}  // namespace

void ClientDataManager::InviteFriend(const Ref<protocol::PlayerInfo>& player) {
  PlayerInfoAddRequests.push_back(player);
}

void ClientDataManager::AddFriend(const List<Ref<protocol::PlayerInfo>>& players) {
  const auto addRelationship = [this](const std::string& owner, const std::string& friendUID) {
    FriendRelationshipInfos.push_back(
        MakeRef(protocol::FriendRelationshipInfo{.Owner = owner, .FriendUID = friendUID}));
  };
  Append(FriendPlayerInfos, players);
  for (const auto& player : players) {
    // A friendship is kept as two records, one for each direction: for the user A and the friend
    // B, A to B and B to A. RemoveFriend therefore searches both fields.
    addRelationship(UserUID, player->UID);
    addRelationship(player->UID, UserUID);
  }
}

void ClientDataManager::RemoveFriend(const Ref<protocol::PlayerInfo>& player) {
  RemoveBy(FriendRelationshipInfos, &protocol::FriendRelationshipInfo::FriendUID, player->UID);
  RemoveBy(FriendRelationshipInfos, &protocol::FriendRelationshipInfo::Owner, player->UID);
  RemoveRecords(FriendPlayerInfos, {player});  // removed last: the player may be the list's own entry
}

void ClientDataManager::RemoveFriendRequest(const List<Ref<protocol::PlayerInfo>>& players) {
  RemoveRecords(FriendRequestList, players);
}

void ClientDataManager::RemovePost(const Ref<protocol::PostInfo>& post) { RemoveRecords(PostInfos, {post}); }

Ref<protocol::PlayerInfo> ClientDataManager::GetRankingPlayerInfo(RankingType rankingType, std::string_view uid) const {
  const auto* players = RankingPlayerDict.Find(rankingType);
  // Null stands both for a type without a list and for a player who is not in it.
  return players ? FindBy(*players, &protocol::PlayerInfo::UID, uid) : nullptr;
}

Ref<protocol::RankingInfo> ClientDataManager::GetRankingInfo(RankingType rankingType, std::string_view uid) const {
  const auto* rankings = RankingInfoDict.Find(rankingType);
  return rankings ? FindBy(*rankings, &protocol::RankingInfo::UID, uid) : nullptr;
}

// The towers' floors of the running season (20 to 24) have no rewards for the first who reach them.
void ClientDataManager::UpdateRankingFirstAchieveList() {
  RankingFirstAchieveInfoDict.Clear();
  for (const RankingType type :
       {RankingType::Chapter, RankingType::InfiniteNormal, RankingType::InfiniteVoziv, RankingType::InfiniteDaruzed,
        RankingType::InfiniteOutlaw, RankingType::InfiniteHalvenor}) {
    // The empty lists decide which types are kept: an info whose type was not entered here finds
    // no list below and is dropped.
    RankingFirstAchieveInfoDict.Add(type, {});
  }
  for (const auto& info : RankingFirstAchieveInfoList) {
    auto* ofType = RankingFirstAchieveInfoDict.Find(info->RankingType);
    if (ofType) ofType->push_back(info);
  }
}

List<Ref<protocol::RankingFirstAchieveInfo>> ClientDataManager::GetRankingFirstAchieveInfo(
    RankingType rankingType) const {
  const auto* infos = RankingFirstAchieveInfoDict.Find(rankingType);
  // The list is returned by value, so a caller may loop over it while the dictionary changes, but
  // its records are shared.
  return infos ? *infos : List<Ref<protocol::RankingFirstAchieveInfo>>();
}

void ClientDataManager::AddRankingFirstAchieveReward(RankingType rankingType, int index) {
  for (const auto& info : GetRankingFirstAchieveInfo(rankingType)) {
    // Index 0 means all rewards of the type, any other value just the one with that RankingIndex.
    // Those already received are passed over, so they are not listed twice.
    const bool isMeant = index == 0 || info->RankingIndex == index;
    if (isMeant && !IsFirstAchieveReceived(info)) RankingFirstAchieveRewardRecevedList.push_back(info);
  }
}

void ClientDataManager::TidyCharacterShopList() {
  if (!CharacterShopList) return;
  // Read once, so that all shops are judged by the same moment.
  const DateTime now = TimeUtility::ServerBaseUtcNow();
  std::erase_if(*CharacterShopList, [now](const auto& shop) { return !IsShopOpen(*shop, now); });
  const auto pickup = std::find_if(CharacterShopList->begin(), CharacterShopList->end(),
                                   [](const auto& shop) { return IsPickupShop(shop->CharacterShopID); });
  // Brings the first pickup shop to the front and keeps the order of the others: A, B, P, C
  // becomes P, A, B, C.
  if (pickup != CharacterShopList->end()) std::rotate(CharacterShopList->begin(), pickup, pickup + 1);
}

void ClientDataManager::AddCharacterShopMileage(int characterShopID, bool isTen) {
  // Other shops collect no mileage. In a pickup shop a Count of 5 becomes 15 with isTen and 6
  // without.
  if (!IsPickupShop(characterShopID)) return;
  FindOrAdd(CharacterShopMileageList, &protocol::CharacterShopMileageInfo::CharacterShopID, characterShopID)->Count +=
      isTen ? 10 : 1;
}

void ClientDataManager::UpdateEventList(int eventID) {
  // An event that the login did not list is added and marked as finished at once.
  FindOrAdd(EventList, &protocol::EventInfo::EventID, eventID)->IsFinish = true;
}

// Rises by one level at most, since the screens send one step at a time.
void ClientDataManager::UpdateResonationgLevel(int count) {
  // The row belongs to the level before the gain. With 90 held, a count of 30 and a ConsumeCount
  // of 100, the level rises and 20 remain. Without a row the experience still grows but the level
  // stays.
  const auto level = Data().CharacterLevelDataStorage()->GetCharacterLevelData(ResonatingLevelInfo->Level);
  ResonatingLevelInfo->EXP += count;
  if (!level || ResonatingLevelInfo->EXP < level->ConsumeCount) return;
  ResonatingLevelInfo->EXP -= level->ConsumeCount;
  ++ResonatingLevelInfo->Level;
  // Follows the increment, so that the new level is passed on, and precedes the list's update.
  LevelSyncManager::Instance()->SetSyncLevel(ResonatingLevelInfo->Level);
  LevelSyncManager::Instance()->UpdateLevelSyncList();
}

Ref<protocol::ADCountInfo> ClientDataManager::GetADCountInfo(protocol::ADType adType) const {
  const auto known = FindBy(ADCountInfos, &protocol::ADCountInfo::ADType, adType);
  // A copy, so that resetting the count below leaves the stored record alone. Changing the result
  // therefore has no effect on ADCountInfos; views are recorded through IncreaseADCountInfo.
  const auto views = MakeRef(known ? protocol::ADCountInfo(*known) : protocol::ADCountInfo{.ADType = adType});
  const auto policy = PolicyOf(adType);
  const DateTime now = TimeUtility::ServerBaseUtcNow();
  if (policy && IsAdvertPeriodOver(*policy, views->LastCheckTime, now, GameConstants().DailyRefreshTime)) {
    views->Count = 0;  // the time of the last view stays, since the interval between two views goes on
  }
  return views;
}

bool ClientDataManager::IsAdViewable(protocol::ADType adType) const {
  const auto policy = PolicyOf(adType);
  const auto counter = GetADCountInfo(adType);
  // The counter already starts from 0 again if the policy's period is over. An advert type without
  // a policy cannot be viewed.
  if (!policy || counter->Count >= policy->count) return false;
  // With an interval of 300, a last view 299 seconds ago still refuses and one 300 seconds ago
  // allows. An interval of 0 asks for no wait.
  return counter->LastCheckTime + TimeSpan::FromSeconds(policy->interval) <= TimeUtility::ServerBaseUtcNow() ||
         policy->interval == 0;
}

void ClientDataManager::IncreaseADCountInfo(protocol::ADType adType) {
  // Read before LastCheckTime is renewed, since an ended period is recognised by the old time. A
  // stored 5 from a former period counts as 0 here, so 1 is stored.
  const int views = GetADCountInfo(adType)->Count;
  const auto counter = FindOrAdd(ADCountInfos, &protocol::ADCountInfo::ADType, adType);
  counter->Count = views + 1;
  counter->LastCheckTime = TimeUtility::ServerBaseUtcNow();
}

}  // namespace game
