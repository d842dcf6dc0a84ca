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
#include "player/PassManager.h"
#include "shell/UserManager.h"
#include "ui/kit/Tap.h"
#include "ui/widgets/UINoticeBase.h"
#include "ui/widgets/UINoticeGachaTen.h"

// What the badges of the main scene stand for. None of them points at a screen that the player cannot open.
namespace game {
namespace {

using std::ranges::any_of;

UINoticeBase::Condition On(UIType screen, UINoticeBase::Condition condition) {
  return [screen, condition = std::move(condition)] { return Ui().GetUI(screen) && condition(); };
}

UINoticeBase::Condition On(ContentLimitDataType gate, UIType screen, UINoticeBase::Condition condition) {
  return On(screen, [gate, condition = std::move(condition)] { return !IsLocked(gate) && condition(); });
}

// --- Battles beside the campaign

bool HasBountyTicket() {
  Player().RefreshBountyInfoCount();
  return Player().BountyInfo && Player().BountyInfo->Ticket > 0;
}

bool WaitsDungeon() {
  const auto dungeons = InstanceDungeonManager::Instance();
  if (!dungeons->InstanceDungeonInfo) dungeons->UpdateInstanceDungeonList();
  const auto& dungeon = dungeons->InstanceDungeonInfo;
  return dungeon && dungeon->LastClearedStage == 0 && dungeon->InstanceChracterPlayList.empty();
}

// --- Town

bool HasCompleteDispatch() {
  return Player().DispatchInfo && any_of(Player().DispatchInfo->MissionList, [](const auto& mission) {
           return mission->State == protocol::DispatchMissionState::ONGOING &&
                  mission->FinishTime <= TimeUtility::ServerBaseUtcNow();
         });
}

bool WaitsDispatch() {
  if (!Player().DispatchInfo) return false;
  const auto& missions = Player().DispatchInfo->MissionList;
  const auto isReady = [](const auto& mission) { return mission->State == protocol::DispatchMissionState::READY; };
  return HasCompleteDispatch() || (!missions.empty() && std::ranges::all_of(missions, isReady));
}

bool HasUnfoughtGuildHunt() {
  const auto isUnfought = [](const auto& hunt) { return hunt->HuntCount == 0; };
  return MyGuild().HasGuild() && any_of(MyGuild().GuildUserInfo()->GuildHuntCountInfos, isUnfought);
}

bool HasGuildApplicant() { return !MyGuild().JoinRquestPlayerList.empty(); }

// --- Side menu

bool HasPresentForComingBack() {
  return any_of(Data().EventDataStorage()->EventDataList(), [now = TimeUtility::ServerBaseUtcNow()](const auto& event) {
    return event->StartTime <= now && now <= event->EndTime && event->EventType == EventType::Attendance &&
           AttendanceManager::Instance()->AnyItemGetAble(event->EventIndex);
  });
}

bool HasRankingReward() { return !std::ranges::all_of(Player().RankingFirstAchieveInfoList, IsFirstAchieveReceived); }

// Requests that the friends' popup has shown may wait until the next day.
bool HasUnseenFriendRequest() {
  return !Player().FriendRequestList.empty() &&
         Player().IsDailyResetDue(UserManager::Instance()->GetDailyKeyTime(kFriendRequestsSeenKey));
}

bool HasFullBox() {
  return any_of(Player().Items, [](const auto& item) { return CanOpenPackage(*item); });
}

bool HasChapterPassReward() { return any_of(PassManager::ChapterPassIDs, PassManager::UpdatePassGetItem); }
bool HasMissionPassReward() { return PassManager::UpdateRepeatPassGetItem(PassManager::kMissionPassID); }
bool HasInfinityPassReward() { return any_of(PassManager::InfinityPassIDs, PassManager::UpdatePassGetItem); }
bool HasInstancePassReward() {
  return InstanceDungeonManager::Instance()->IsInstanceTime &&
         PassManager::UpdateRepeatPassGetItem(PassManager::kInstancePassID);
}

// --- Letters

bool HasLetter() {
  return Player().CharacterShopList && any_of(*Player().CharacterShopList, [](const auto& open) {
           const auto shop = Data().CharacterShopDataStorage()->GetCharacterShopData(open->CharacterShopID);
           return shop && UINoticeGachaTen::HasDrawWaiting(*shop, true);
         });
}

using Gate = ContentLimitDataType;

const RegisterNotice kNotices[] = {
    {"Bounty", On(Gate::kBounty, UIType::kBounty, HasBountyTicket)},
    {"InstanceDungeon", On(Gate::kInstanceDungeon, UIType::kInstanceDungeon, WaitsDungeon)},
    {"Dispatch", On(Gate::kDispatch, UIType::kDispatch, WaitsDispatch)},
    {"DispatchComplete", On(Gate::kDispatch, UIType::kDispatch, HasCompleteDispatch)},
    {"GuildHunt", On(Gate::kGuild, UIType::kGuild, HasUnfoughtGuildHunt)},
    {"GuildJoinList", On(Gate::kGuild, UIType::kGuild, HasGuildApplicant)},
    {"Event", On(Gate::kIconEvent, UIType::kEvent, HasPresentForComingBack)},
    {"ChapterPass", On(Gate::kIconShop, UIType::kPremiumShop, HasChapterPassReward)},
    {"MissionPass", On(Gate::kIconShop, UIType::kPremiumShop, HasMissionPassReward)},
    {"InfinityPass", On(Gate::kIconShop, UIType::kPremiumShop, HasInfinityPassReward)},
    {"InstancePass", On(Gate::kIconShop, UIType::kPremiumShop, HasInstancePassReward)},
    {"Post",
     On(UIType::kPost, [] { return any_of(Player().PostInfos, [](const auto& post) { return !post->IsReceived; }); })},
    {"FriendHeart", On(UIType::kFriends, HasHeartFromFriend)},
    {"FriendRequest", On(UIType::kFriends, HasUnseenFriendRequest)},
    {"RankingReward", On(UIType::kRankingBoard, HasRankingReward)},
    {"Inventory", On(UIType::kInventory, HasFullBox)},
    {"Shop", On(Gate::kCashShop, UIType::kShop, HasLetter)},

    // What stands for several others: tabs, and groups that are folded away.
    {"CharacterMenu", {"CharacterRoster", "CharacterStrengthen", "CharacterCollection"}},
    {"Contents", {"Bounty", "InstanceDungeon"}},
    {"Campaign", {"QuickAutoBattle"}},
    {"Voziv", {"Dispatch", "Facility", "LevelSync"}},
    {"Guild", {"GuildHunt", "GuildJoinList"}},
    {"PremiumShop", {"ChapterPass", "MissionPass", "InfinityPass", "InstancePass"}},
    {"Friends", {"FriendHeart", "FriendRequest"}},
    {"SideMenuLeft", {"Event"}},
    {"SideMenuRight", {"Post", "Friends", "RankingReward"}},
};

// --- Badges that never show, because their features are not built. A feature deletes its entry here and registers the
// real rule beside its own code.

bool Never() { return false; }

// A quick battle is free.
const RegisterNotice kQuickAutoBattle("QuickAutoBattle", Never);

}  // namespace
}  // namespace game
