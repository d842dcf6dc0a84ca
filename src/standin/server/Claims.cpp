/*
 * Pays out what a player has earned: missions, passes, attendance, events, ranking milestones and
 * items that are used. A claim is checked against the player's progress, marked as received in the
 * player's records and then added to a Reward. Those marks are what stops a second payment, so a
 * mark and its reward belong together. For progress boxes, passes and ranking milestones an ID or
 * index of 0 asks for everything that is due. Refusing after a mark was set is harmless, because
 * Conversation commits nothing for a refused request.
 */
#include <algorithm>

#include "gamedata/tables/AttendanceData.h"
#include "gamedata/tables/EventData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/MissionData.h"
#include "gamedata/tables/MissionProgressRewardData.h"
#include "gamedata/tables/PackageData.h"
#include "gamedata/tables/PassData.h"
#include "protocol/Growth.h"
#include "protocol/core/NotSent.h"
#include "standin/server/Answers.h"
#include "standin/server/Idle.h"
#include "standin/server/Missions.h"
#include "standin/server/Players.h"
#include "standin/server/Reward.h"
#include "standin/server/guild/Guilds.h"

namespace game::server {

using namespace protocol;

namespace {

// Missions

constexpr std::int32_t kMissionPass = 2;

// Achievements pay items, all others points. One request is about missions of one type.
MissionRewardResult MissionReward(Turn& turn, const MissionRewardRequest& request) {
  Reward reward(turn);
  // Sums up the points of this request alone for the answer, while the group's MissionPoint keeps
  // the running total.
  const auto points = MakeRef<MissionPointInfo>();
  for (const std::int32_t id : request.MissionList) {
    const auto data = turn.Data.MissionDataStorage()->GetMissionData(id);
    Require(!!data, Reason::kMissionInvalidID);
    points->Type = static_cast<MissionType>(data->Type);
    const auto group = MissionsOf(turn, points->Type);
    const auto mission = FindBy(group->MissionList, &MissionInfo::MissionID, id);
    Require(!!mission, Reason::kMissionNotExists);
    // ClearIndex is the count at which the mission is complete; going beyond it is fine.
    Require(mission->Count >= data->ClearIndex, Reason::kMissionNotCompleted);
    // The claimed mission leaves the list and its ID is noted. If the same ID comes twice in one
    // request, the second finds no mission and the whole request is refused.
    RemoveRecords(group->MissionList, {mission});
    turn.Mine.ClaimedMissions.push_back(id);
    if (points->Type == MissionType::Achievement) {
      reward.Item(data->RewardIndex, data->RewardAmount);
    } else {
      // The same amount goes to three places: the answer, the total that MissionProgressReward
      // compares with its boxes, and the gauge of the mission pass. A mission worth 10 raises each
      // of them by 10.
      points->Point += data->RewardAmount;
      group->MissionPoint->Point += data->RewardAmount;
      FindOrAdd(turn.Player.PassList, &PassInfo::PassID, kMissionPass)->Guage += data->RewardAmount;
    }
  }
  // For achievements the sum is still 0 here, as they pay items instead of points.
  ContributeToGuild(turn, points->Point);
  return {.RewardResult = reward.ResultIfAny(), .MissionPoint = points};
}

MissionProgressRewardResult MissionProgressReward(Turn& turn, const MissionProgressRewardRequest& request) {
  // The total read here is the one that MissionReward raises. It is compared and not spent: with
  // 60 points, boxes at 20, 40 and 60 can all be opened by one request, while one at 80 has to
  // wait.
  const auto group = MissionsOf(turn, request.MissionType);
  Reward reward(turn);
  for (const auto& [tier, box] : turn.Data.MissionProgressRewardDataStorage()->MissionProgressRewardDataDict()) {
    const bool isMeant = request.ID == 0 || request.ID == tier;
    // A box that is not due is passed over without a refusal, so a request for everything simply
    // takes what it can.
    if (!isMeant || box.Type != static_cast<std::int32_t>(request.MissionType) ||
        group->MissionPoint->Point < box.ProgressPoint || group->ReceivedRewardTier.Contains(tier)) {
      continue;
    }
    group->ReceivedRewardTier.push_back(tier);
    reward.Package(box.PackageIndex);
  }
  return {.RewardResult = reward.ResultIfAny()};
}

// Passes

void ClaimTiers(Turn& turn, const PassInfo& pass, const PassRewardRequest& request, PassRewardType track,
                List<std::int32_t>& received, Reward& reward) {
  // Pays one track of the pass. PassReward calls this once for each track with that track's own
  // list of received tiers, so a tier can be claimed once as free and once as premium.
  if (request.RewardType != track && request.RewardType != PassRewardType::kAll) return;
  for (const auto& tier : turn.Data.PassDataStorage()->GetPassDataList(pass.PassID)) {
    const bool isMeant = request.ID == 0 || request.ID == tier->ID;
    // Reaching the tier's gauge exactly is enough. The gauge is not used up by a claim.
    if (!isMeant || pass.Guage < tier->passGaugeTier || received.Contains(tier->ID)) continue;
    received.push_back(tier->ID);
    if (track == PassRewardType::kFree) {
      reward.Item(tier->freeItemID01, tier->freeItemCount01);
    } else {
      reward.Item(tier->premiumItemID01, tier->premiumItemCount01);
      reward.Item(tier->premiumItemID02, tier->premiumItemCount02);
    }
  }
}

// After the last tier a reward comes again and again.
void ClaimRepeated(Turn& turn, PassInfo& pass, const PassRewardRequest& request, Reward& reward) {
  const auto repeat = FindIn(turn.Data.PassDataStorage()->RepeatPassDict(), pass.PassID);
  // A step of 0 or less would keep the loop below from ever ending, so such a row pays nothing.
  if (!repeat || repeat->repeat <= 0 || (request.ID != 0 && request.ID != repeat->ID)) return;
  // A reference, so that the new value lands in the player's pass. It holds the gauge up to which
  // the repeated reward has been paid.
  std::int32_t& taken = pass.ReceivedRepeatRewardGuage;
  // Counting starts at the last tier or at the last payment, whichever is higher. With a tier at
  // 1000, a step of 100 and a gauge of 1250, it pays at 1100 and 1200 and stops before 1300. The
  // next claim starts from 1200, so the 50 left over still count.
  for (std::int32_t next = std::max(taken, repeat->passGaugeTier) + repeat->repeat; pass.Guage >= next;
       next += repeat->repeat) {
    taken = next;
    reward.Item(repeat->premiumItemID01, repeat->premiumItemCount01);
    // A request that names the ID gets one repetition, while one for everything gets all that are
    // due.
    if (request.ID != 0) return;
  }
}

PassRewardResult PassReward(Turn& turn, const PassRewardRequest& request) {
  const auto pass = FindBy(turn.Player.PassList, &PassInfo::PassID, request.PassID);
  Require(!!pass, Reason::kPassInvalidID);
  Reward reward(turn);
  ClaimTiers(turn, *pass, request, PassRewardType::kFree, pass->ReceivedFreeRewardList, reward);
  ClaimTiers(turn, *pass, request, PassRewardType::kPremium, pass->ReceivedPremiumRewardList, reward);
  ClaimRepeated(turn, *pass, request, reward);
  // Whether anything was due is known only after all three claims have run, so the check looks at
  // what they gathered.
  Require(!reward.Result()->ItemInfos.empty(), Reason::kPassNoReward);
  return {.RewardResult = reward.Result()};
}

// Attendance; day 0 is the bonus for all days.

AttendanceRewardResult AttendanceReward(Turn& turn, const AttendanceRewardRequest& request) {
  const auto data = turn.Data.AttendanceDataStorage()->GetAttendanceData(request.AttendanceID);
  const auto mine = FindBy(turn.Player.AttendanceList, &AttendanceInfo::AttendanceID, request.AttendanceID);
  Require(data && mine, Reason::kAttendanceInvalidID);
  // Tested before the day's package is looked up, and it covers the bonus as well, since day 0 is
  // noted in the same list.
  Require(!mine->ReceivedRewardList.Contains(request.Day), Reason::kAttendanceRewardAlreadyReceived);
  Require(request.Day <= mine->Day, Reason::kAttendanceRewardNotTime);
  const auto* package = data->PackageIndexDict.Find(request.Day);
  const bool isBonus = request.Day == 0 && data->BonusPackageIndex != 0;
  Require(package || isBonus, Reason::kAttendanceInvalidDay);
  // The bonus waits until every day is in the list. With a MaxDay of 7 it needs seven entries;
  // claiming it adds day 0 as the eighth, and the check for received days refuses it from then on.
  Require(!isBonus || static_cast<std::int32_t>(mine->ReceivedRewardList.size()) == data->MaxDay,
          Reason::kAttendancePreAttendanceNotFinish);
  mine->ReceivedRewardList.push_back(request.Day);
  // The package is dereferenced only when this is no bonus, and the check above has made sure that
  // it is there in that case.
  return {.RewardResult = Reward(turn).Package(isBonus ? data->BonusPackageIndex : *package).Result()};
}

// The reward of an event is the package of this number plus the event's id.
constexpr std::int32_t kEventPackages = 290;

EventRewardResult EventReward(Turn& turn, const EventRewardRequest& request) {
  const auto data = turn.Data.EventDataStorage()->GetEventData(request.EventID);
  Require(!!data, Reason::kEventInvalidID);
  // Both ends belong to the event, so a claim at the very second of EndTime still counts.
  Require(data->StartTime <= turn.Now && turn.Now <= data->EndTime, Reason::kEventNotTime);
  // The event with the ID 5 is paid from package 295.
  const std::int32_t package = kEventPackages + data->ID;
  // An event without rows in its package has nothing to claim here and is refused before it is
  // marked as finished.
  Require(!turn.Data.PackageDataStorage()->GetPackageDataList(package).empty(), Reason::kEventInvalidType);
  // The player may have no record of the event yet, so the first claim makes one to carry the
  // mark.
  const auto event = FindOrAdd(turn.Player.EventList, &EventInfo::EventID, request.EventID);
  Require(!event->IsFinish, Reason::kEventRewardAlreadyReceived);
  event->IsFinish = true;
  return {.RewardResult = Reward(turn).Package(package).Result()};
}

// Rankings

RankingListResult RankingList(Turn& turn, const RankingListReqeust& request) {
  constexpr std::size_t kMostRanks = 100;
  RankingListResult result;
  for (const auto& account : turn.All().Top(lists::Ranking(request.RankingType), kMostRanks)) {
    const auto rank = MakeRef(RankingInfo{.RankingType = request.RankingType,
                                          .UID = account->Player->UID,
                                          .Score = lists::RankingScore(*account, request.RankingType)});
    result.RankingList.push_back(rank);
    // Set after the push, so the size is the place in the list: the first account gets rank 1. The
    // list holds a Ref to the same record and sees the change. Accounts with equal scores get
    // different ranks.
    rank->Rank = static_cast<std::int32_t>(result.RankingList.size());
    // Pushed in step with RankingList, so both lists have the same order and length.
    result.PlayerList.push_back(PlayerOf(turn.Data, *account));
  }
  return result;
}

// Who was the first to reach each milestone.
List<Ref<RankingFirstAchieveInfo>> FirstOnes(const Turn& turn) {
  OrderedMap<std::int32_t, Ref<RankingFirstAchieveInfo>> first;  // stage ids tell the ranking too
  // An account found as first for one milestone brings all its others along, including those where
  // somebody else was faster. That is why the times are compared again below.
  for (const auto& account : turn.All().FirstOfEach(lists::kMilestones)) {
    for (const auto& milestone : account->Milestones) {
      Ref<RankingFirstAchieveInfo>& best = first[milestone->RankingIndex];
      // Keeps the earliest time for each index. If one account cleared a stage at time 5 and
      // another at time 3, the second stays, whichever is visited first. On equal times the one
      // seen first is kept.
      if (!best || milestone->ClearTime < best->ClearTime) best = milestone;
    }
  }
  List<Ref<RankingFirstAchieveInfo>> list;
  for (const auto& [stage, best] : first) list.push_back(best);
  return list;
}

RankingFirstAchieveListResult RankingFirstAchieveList(Turn& turn, const RankingFirstAchieveListReqeust&) {
  RankingFirstAchieveListResult result{.AchieveList = FirstOnes(turn)};
  for (const auto& achiever : result.AchieveList) {
    // A player who was first at several milestones appears once, so this list does not run
    // parallel to AchieveList and has to be matched by UID.
    if (FindBy(result.PlayerList, &PlayerInfo::UID, achiever->UID)) continue;
    result.PlayerList.push_back(PlayerOf(turn.Data, *turn.All().Find(achiever->UID)));
  }
  return result;
}

// Everybody is paid once for each.
RankingRewardResult RankingReward(Turn& turn, const RankingRewardRequest& request) {
  List<Ref<RankingFirstAchieveInfo>>& received = turn.Player.RankingFirstAchieveRewardRecevedList;
  Reward reward(turn);
  for (const auto& first : FirstOnes(turn)) {
    // An index of 0 asks for all milestones of the requested ranking type.
    const bool isMeant = request.RankingIndex == 0 || request.RankingIndex == first->RankingIndex;
    if (!isMeant || first->RankingType != request.RankingType ||
        FindBy(received, &RankingFirstAchieveInfo::RankingIndex, first->RankingIndex)) {
      continue;
    }
    // The record of the first achiever goes into this player's received list, where the check
    // above finds it again by its index. The reward goes to the player who asks, not to the
    // achiever.
    received.push_back(first);
    reward.Item(ItemID::Cash, turn.Constants.FirstAchieveReward);
  }
  // Also refuses when nobody has reached a milestone of this type yet, since nothing was added in
  // that case either.
  Require(!reward.Result()->ItemInfos.empty(), Reason::kRankingFirstAchieveRewardAlreadyReceived);
  return {.RewardResult = reward.Result()};
}

// Items

// A package of characters gives one of them, drawn by weight. Any other package gives all of its rows.
void OpenPackage(Turn& turn, Reward& reward, std::int32_t packageID) {
  const auto isCharacter = [](const auto& row) {
    return row->ReceiveType == static_cast<std::int32_t>(PackageReceiveType::Character);
  };
  // One row of another kind is enough to make this a package that is given as a whole.
  const bool isDraw = std::ranges::all_of(turn.Data.PackageDataStorage()->GetPackageDataList(packageID), isCharacter);
  isDraw ? reward.OneOf(packageID) : reward.Package(packageID);
}

ItemUseResult ItemUse(Turn& turn, const ItemUseRequest& request) {
  const auto item = turn.Data.ItemDataStorage()->GetItemData(request.ItemID);
  Require(!!item, Reason::kItemInvalidID);
  // UseCount is how many items one use takes. If it is 50, a count of 150 makes 3 uses, and 120 is
  // refused because 20 would be left over. Testing it for more than 0 first also keeps the
  // remainder from dividing by zero.
  Require(item->UseCount > 0 && request.Count > 0 && request.Count % item->UseCount == 0, Reason::kItemInvalidUseCount);
  turn.Pay(request.ItemID, request.Count);
  const std::int32_t uses = request.Count / item->UseCount;
  Reward reward(turn);
  switch (item->UseType) {
    case ItemData::ItemUseType::kItem: reward.Item(item->UseParam1, uses); break;
    case ItemData::ItemUseType::kCharacter:
      for (std::int32_t i = 0; i < uses; ++i) reward.Character(item->UseParam1);
      break;
    case ItemData::ItemUseType::kPackage:
      // Opened once per use, so each use makes a draw of its own.
      for (std::int32_t i = 0; i < uses; ++i) OpenPackage(turn, reward, item->UseParam1);
      break;
    case ItemData::ItemUseType::kIdleReward: {
      const auto earned = IdleRewards(turn, item->UseParam2);
      // UseParam1 picks one item out of the idle earnings; if they hold none of it, the amount is
      // 0.
      const std::int64_t* part = earned.Find(item->UseParam1);
      reward.Item(item->UseParam1, part ? *part * request.Count : 0);
      break;
    }
    // The items were paid above, but this refusal keeps the turn from being committed, so the
    // player still has them.
    default: throw Refusal{Reason::kItemInvalidUseType};
  }
  return {.RewardResult = reward.Result()};
}

const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(MissionReward);
  answers.On(MissionProgressReward);
  answers.On(PassReward);
  answers.On(AttendanceReward);
  answers.On(EventReward);
  answers.On(RankingList);
  answers.On(RankingFirstAchieveList);
  answers.On(RankingReward);
  answers.On(ItemUse);
});

}  // namespace
}  // namespace game::server
