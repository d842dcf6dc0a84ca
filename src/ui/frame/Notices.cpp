/*
 * Registers by name the conditions under which badges light up. The first part of the table joins
 * a name to a function that reads the player's data and answers yes or no, and the second part
 * joins a name to a list of other names. The functions run when a badge asks, not when the table
 * is built. Most read what the client already holds, so a badge is only as fresh as that data.
 */
#include "ui/frame/Notices.h"

#include <algorithm>

#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterShopData.h"
#include "gamedata/tables/EventData.h"
#include "model/ItemUse.h"
#include "player/AttendanceManager.h"
#include "player/ClientDataManager.h"
#include "player/FirstAchievements.h"
#include "player/FriendHearts.h"
#include "player/GuildManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/LocalChanges.h"
#include "player/PassManager.h"
#include "protocol/battle/Bounty.h"
#include "protocol/core/Post.h"
#include "protocol/growth/CharacterShop.h"
#include "protocol/growth/Dispatch.h"
#include "shell/UserManager.h"
#include "ui/kit/Tap.h"
#include "ui/widgets/UINoticeBase.h"
#include "ui/widgets/UINoticeGachaTen.h"

// What the badges of the main scene stand for. None of them points at a content that is still locked.
namespace game {
namespace {

using std::ranges::any_of;

// Tests the lock first, so the condition is not even called while the content is locked. For
// WaitsDungeon that also spares the request for the dungeon list.
UINoticeBase::Condition Behind(ContentLimitDataType gate, UINoticeBase::Condition condition) {
  return [gate, condition = std::move(condition)] { return !IsLocked(gate) && condition(); };
}

// --- Battles beside the campaign

bool HasBountyTicket() {
  // RefreshBountyInfoCount runs before Ticket is read, so the badge goes by the count as it stands
  // after the refresh. Without BountyInfo there is nothing to count and the badge stays dark.
  if (!Player().BountyInfo) return false;
  RefreshBountyInfoCount();
  return Player().BountyInfo->Ticket > 0;
}

bool WaitsDungeon() {
  const auto dungeons = InstanceDungeonManager::Instance();
  // The list is asked for only while there is none, and the pointer is read again afterwards
  // because it may still be null. The badge then needs a dungeon with no cleared stage and an
  // empty play list; a single cleared stage puts it out.
  if (!dungeons->InstanceDungeonInfo) dungeons->UpdateInstanceDungeonList();
  const auto& dungeon = dungeons->InstanceDungeonInfo;
  return dungeon && dungeon->LastClearedStage == 0 && dungeon->InstanceChracterPlayList.empty();
}

// --- Town

bool HasCompleteDispatch() {
  // The state stays ONGOING after the time has run out, so the finish time decides. A mission that
  // ends at 12:00:00 counts as complete from 12:00:00 on, by server time.
  return Player().DispatchInfo && any_of(Player().DispatchInfo->MissionList, [](const auto& mission) {
           return mission->State == protocol::DispatchMissionState::ONGOING &&
                  mission->FinishTime <= TimeUtility::ServerBaseUtcNow();
         });
}

// Lights when there is something to collect or when nobody has been sent out at all. Of three
// missions, three READY light it; two READY and one still running do not, until that one finishes.
// The check for an empty list is needed because all_of is true for no elements.
bool WaitsDispatch() {
  if (!Player().DispatchInfo) return false;
  const auto& missions = Player().DispatchInfo->MissionList;
  const auto isReady = [](const auto& mission) { return mission->State == protocol::DispatchMissionState::READY; };
  return HasCompleteDispatch() || (!missions.empty() && std::ranges::all_of(missions, isReady));
}

// HasGuild has to come first, since GuildUserInfo is dereferenced right after it. One hunt with a
// count of 0 is enough: counts of 2 and 0 light the badge, 2 and 1 do not.
bool HasUnfoughtGuildHunt() {
  const auto isUnfought = [](const auto& hunt) { return hunt->HuntCount == 0; };
  return MyGuild().HasGuild() && any_of(MyGuild().GuildUserInfo()->GuildHuntCountInfos, isUnfought);
}

bool HasGuildApplicant() { return !MyGuild().JoinRquestPlayerList.empty(); }

// --- Side menu

bool HasPresentForComingBack() {
  // The time is taken once, so all events are measured against the same moment, and both ends of
  // the period count as inside. AttendanceManager is asked only about attendance events that are
  // running.
  return any_of(Data().EventDataStorage()->EventDataList(), [now = TimeUtility::ServerBaseUtcNow()](const auto& event) {
    return event->StartTime <= now && now <= event->EndTime && event->EventType == EventType::Attendance &&
           AttendanceManager::Instance()->AnyItemGetAble(event->EventIndex);
  });
}

// An empty list gives no badge, because all_of is true for it.
bool HasRankingReward() { return !std::ranges::all_of(Player().RankingFirstAchieveInfoList, IsFirstAchieveReceived); }

// Requests that the friends' popup has shown do not light the badge again before the next day.
bool HasUnseenFriendRequest() {
  return !Player().FriendRequestList.empty() &&
         Player().IsDailyResetDue(UserManager::Instance()->GetDailyKeyTime(kFriendRequestsSeenKey));
}

bool HasFullBox() {
  return any_of(Player().Items, [](const auto& item) { return CanOpenPackage(*item); });
}

// any_of stops at the first pass that answers true, so UpdatePassGetItem is not called for the
// passes after it.
bool HasChapterPassReward() { return any_of(PassManager::ChapterPassIDs, PassManager::UpdatePassGetItem); }
bool HasMissionPassReward() { return PassManager::UpdateRepeatPassGetItem(PassManager::kMissionPassID); }
bool HasInfinityPassReward() { return any_of(PassManager::InfinityPassIDs, PassManager::UpdatePassGetItem); }
bool HasInstancePassReward() {
  return InstanceDungeonManager::Instance()->IsInstanceTime &&
         PassManager::UpdateRepeatPassGetItem(PassManager::kInstancePassID);
}

// --- Letters

bool HasLetter() {
  // The list may not have been fetched yet, and a shop without a row in the tables is passed over.
  return Player().CharacterShopList && any_of(*Player().CharacterShopList, [](const auto& open) {
           const auto shop = Data().CharacterShopDataStorage()->GetCharacterShopData(open->CharacterShopID);
           return shop && UINoticeGachaTen::HasDrawWaiting(*shop, true);
         });
}

using Gate = ContentLimitDataType;

// Names in a group have to match registered names letter for letter. A group may hold another
// group: SideMenuRight lists Friends, which lists FriendHeart and FriendRequest. Entries without
// Behind have no lock check here, so a new badge for a content that can be locked needs its gate.
const RegisterNotice kNotices[] = {
    {"Bounty", Behind(Gate::kBounty, HasBountyTicket)},
    {"InstanceDungeon", Behind(Gate::kInstanceDungeon, WaitsDungeon)},
    {"Dispatch", Behind(Gate::kDispatch, WaitsDispatch)},
    {"DispatchComplete", Behind(Gate::kDispatch, HasCompleteDispatch)},
    {"GuildHunt", Behind(Gate::kGuild, HasUnfoughtGuildHunt)},
    {"GuildJoinList", Behind(Gate::kGuild, HasGuildApplicant)},
    {"Event", Behind(Gate::kIconEvent, HasPresentForComingBack)},
    {"ChapterPass", Behind(Gate::kIconShop, HasChapterPassReward)},
    {"MissionPass", Behind(Gate::kIconShop, HasMissionPassReward)},
    {"InfinityPass", Behind(Gate::kIconShop, HasInfinityPassReward)},
    {"InstancePass", Behind(Gate::kIconShop, HasInstancePassReward)},
    {"Post", [] { return any_of(Player().PostInfos, [](const auto& post) { return !post->IsReceived; }); }},
    {"FriendHeart", HasHeartFromFriend},
    {"FriendRequest", HasUnseenFriendRequest},
    {"RankingReward", HasRankingReward},
    {"Inventory", HasFullBox},
    {"Shop", Behind(Gate::kCashShop, HasLetter)},

    // What stands for several others: tabs, and groups that are folded away.
    {"CharacterMenu", {"CharacterRoster", "CharacterStrengthen", "CharacterCollection"}},
    {"Contents", {"Bounty", "InstanceDungeon"}},
    {"Campaign", {"QuickAutoBattle"}},
    {"Voziv", {"Dispatch", "Facility", "LevelSync", "Guild"}},
    {"Guild", {"GuildHunt", "GuildJoinList"}},
    {"PremiumShop", {"ChapterPass", "MissionPass", "InfinityPass", "InstancePass"}},
    {"Friends", {"FriendHeart", "FriendRequest"}},
    {"SideMenuLeft", {"Event"}},
    {"SideMenuRight", {"Post", "Friends", "RankingReward"}},
};

}  // namespace
}  // namespace game
