/*
 * Answers the requests for the town's facilities and its dispatches. Each handler works on the
 * player's records through the Turn and refuses by throwing, so a request that fails halfway
 * changes nothing. Facilities pay fees taken from the table row of the current level, then count
 * the level up. A dispatch is drawn as READY, becomes ONGOING once its slots are staffed, and
 * leaves the list when its reward is collected, which also frees its characters and counts towards
 * the dispatch grade.
 */
#include <algorithm>

#include "core/RandomUtility.h"
#include "gamedata/Prices.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/DispatchData.h"
#include "gamedata/tables/DispatchGradeData.h"
#include "gamedata/tables/FacilityLevelData.h"
#include "model/Facilities.h"
#include "protocol/Growth.h"
#include "standin/server/Answers.h"
#include "standin/server/Missions.h"
#include "standin/server/Reward.h"

namespace game::server {

using namespace protocol;

namespace {

// Facilities. Their tables have a third fee, which the screens neither show nor subtract, so it is not taken.

constexpr std::int32_t kTopLevel = 999;

// A facility without a record is added here first, so its first upgrade goes through the same path
// as later ones. The row of the current level holds the fees for leaving that level, which is why
// it is read before the level rises.
FacilityLevelUpResult FacilityLevelUp(Turn& turn, const FacilityLevelUpRequest& request) {
  Require(!IsFacilityHeldBack(turn.Player.FacilityList, request.FacilityType, turn.Player.Level),
          Reason::kFacilityLimited);
  const auto building = FindOrAdd(turn.Player.FacilityList, &FacilityInfo::FacilityType, request.FacilityType);
  const auto level = turn.Data.FacilityLevelDataStorage()->GetFacilityLevelData(
      static_cast<std::int32_t>(request.FacilityType), building->Level);
  Require(!!level, Reason::kFacilityInvalidLevel);
  // The last level has a row too, marked by its LimitType, so finding a row is not enough to allow
  // the upgrade.
  Require(level->LimitType != kTopLevel, Reason::kFacilityLevelMax);
  for (const Cost& fee : FeesOf(*level)) turn.Pay(fee);
  ++building->Level;
  return {};
}

// Unlike the facility itself, which has to exist already, a perk may be added on its first
// upgrade. A perk never rises above its building: in a building of level 4, a perk of level 3 may
// become 4 and then has to wait.
FacilityPerkLevelUpResult FacilityPerkLevelUp(Turn& turn, const FacilityPerkLevelUpRequest& request) {
  const auto building = FindBy(turn.Player.FacilityList, &FacilityInfo::FacilityType, request.FacilityType);
  Require(!!building, Reason::kFacilityInvalidType);
  const auto perk = FindOrAdd(building->PerkList, &FacilityPerkInfo::PerkType, request.PerkType);
  Require(perk->Level < building->Level, Reason::kFacilityLevelNotEnough);
  const auto price = FacilityPerkOf(turn.Data, request.FacilityType, request.PerkType, perk->Level);
  // Both rows are needed: the current one holds the price, and the next one proves that there is a
  // level to reach.
  Require(price && FacilityPerkOf(turn.Data, request.FacilityType, request.PerkType, perk->Level + 1),
          Reason::kFacilityInvalidPerkLevel);
  for (const Cost& fee : FeesOf(*price)) turn.Pay(fee);
  ++perk->Level;
  return {};
}

// Dispatches

std::int32_t DrawMissionGrade(const Turn& turn, const DispatchGradeData& grade) {
  // The weights are listed from grade 1 on, so grade i has its weight at i - 1 and the row has to
  // supply nine of them.
  const auto weights = grade.MissionRatios();
  const List<std::int32_t> grades{1, 2, 3, 4, 5, 6, 7, 8, 9};
  const auto weight = [&](std::int32_t i) { return weights[static_cast<std::size_t>(i - 1)]; };
  return RandomUtility::PickWeighted(grades, weight, turn.RandomSource);
}

// The realm comes from the character's table row, but the grade from the player's own record. A
// character without a row fits no slot.
bool FitsSlot(const Turn& turn, const DispatchSlot& slot, const GameCharacterInfo& character) {
  const auto data = turn.Data.CharacterDataStorage()->GetCharacterData(character.DataID);
  return data && slot.Accepts(static_cast<std::int32_t>(data->Realm), character.Grade);
}

// Whether the player owns a character for each slot, wherever those characters are now.
bool CanStaff(const Turn& turn, const DispatchData& dispatch) {
  // A list of its own, from which each chosen character is taken, so that none fills two slots.
  // With two slots that accept the same single character, the first takes it and the second finds
  // nobody, which gives false.
  auto left = turn.Player.CharacterInfos;
  for (const DispatchSlot& slot : dispatch.Slots()) {
    const auto found =
        std::ranges::find_if(left, [&](const auto& character) { return FitsSlot(turn, slot, *character); });
    if (found == left.end()) return false;
    left.erase(found);
  }
  return true;
}

List<Row<DispatchData>> DispatchesOfGrade(const Turn& turn, std::int32_t missionGrade) {
  List<Row<DispatchData>> dispatches;
  for (const auto& [id, row] : turn.Data.DispatchDataStorage()->DispatchDataDict()) {
    if (row.Grade == missionGrade) dispatches.push_back(&row);
  }
  return dispatches;
}

// When no dispatch can be staffed the list stays whole, so that the draw still has something to
// choose from.
void KeepStaffableIfAny(const Turn& turn, List<Row<DispatchData>>& dispatches) {
  const auto isOutOfReach = [&](const auto& row) { return !CanStaff(turn, *row); };
  if (!std::ranges::all_of(dispatches, isOutOfReach)) std::erase_if(dispatches, isOutOfReach);
}

// Missions under way stay. The first new one suits the player's characters, so that no list is useless.
void DrawDispatches(Turn& turn, DispatchInfo& mine) {
  // Only the missions not yet started make room. The new ones are added to those under way: with 2
  // under way and a MissionNumber of 5, the list can grow to 7.
  std::erase_if(mine.MissionList, [](const auto& dispatch) { return dispatch->State == DispatchMissionState::READY; });
  const auto grade = turn.Data.DispatchGradeDataStorage()->GetDispatchGradeData(mine.Grade);
  for (std::int32_t i = 0; grade && i < grade->MissionNumber; ++i) {
    auto dispatches = DispatchesOfGrade(turn, DrawMissionGrade(turn, *grade));
    if (i == 0) KeepStaffableIfAny(turn, dispatches);
    const auto dispatch = RandomUtility::PickWeighted(
        dispatches, [](const auto& row) { return row->Ratio; }, turn.RandomSource);
    // A grade for which nothing could be drawn leaves its place empty, so the list may be shorter
    // than MissionNumber.
    if (!dispatch) continue;
    mine.MissionList.push_back(MakeRef(DispatchMissionInfo{.MissionUID = turn.NewUid(), .DispatchID = dispatch->ID}));
  }
}

DispatchInfoResult GetDispatchInfo(Turn& turn, const DispatchInfoRequest& request) {
  DispatchInfo& mine = *turn.Mine.Dispatch;
  for (const auto& dispatch : mine.MissionList) {  // the clock may have been ahead
    const auto data = turn.Data.DispatchDataStorage()->GetDispatchData(dispatch->DispatchID);
    // No mission may have more time left than its full duration. One of 60 minutes that is stored
    // as ending in five hours now ends in one hour, while an earlier end stays as it is.
    if (data) dispatch->FinishTime = std::min(dispatch->FinishTime, turn.Now + TimeSpan::FromMinutes(data->Duration));
  }
  // The first request of a day draws for free and starts the count of paid resets again. IsReset
  // is ignored then, so the player does not pay for a list that is new anyway.
  if (turn.IsNewDay(mine.LastCheck)) {
    mine.ResetCount = 0;
    mine.LastCheck = turn.Now;
    DrawDispatches(turn, mine);
  } else if (request.IsReset) {
    // The number of prices is also the limit: with three prices, resets are sold at counts 0, 1
    // and 2 and refused at 3. The price belongs to the count before it is raised.
    Require(mine.ResetCount < std::ssize(turn.Constants.DispatchResetPrice), Reason::kItemInvalidUseCount);
    turn.Pay(PriceOfDispatchReset(turn.Constants, mine.ResetCount));
    ++mine.ResetCount;
    DrawDispatches(turn, mine);
  }
  return {.DispatchInfo = turn.Mine.Dispatch};
}

Ref<DispatchMissionInfo> DispatchOf(const Turn& turn, const Text& uid) {
  const auto dispatch = FindBy(turn.Mine.Dispatch->MissionList, &DispatchMissionInfo::MissionUID, uid);
  Require(!!dispatch, Reason::kMissionNotExists);
  return dispatch;
}

// Looks through the slots of all missions on the list, including one that is being staffed at this
// moment. Staff relies on that to refuse a character named twice in one request.
bool IsAway(const Turn& turn, const Text& character) {
  return std::ranges::any_of(turn.Mine.Dispatch->MissionList, [&](const auto& dispatch) {
    return !!FindBy(dispatch->CharacterSlotList, &DispatchCharacterSlotInfo::CharacterUID, character);
  });
}

// The sizes are equal and each index from 0 up must be found, so each slot is named exactly once.
// For three slots, the indexes 0, 0 and 2 are refused because 1 is missing.
void Staff(Turn& turn, DispatchMissionInfo& dispatch, const List<DispatchSlot>& slots,
           const DispatchMissionInfo& wish) {
  Require(wish.CharacterSlotList.size() == slots.size(), Reason::kCharacterMaterialCountInvalid);
  for (std::int32_t index = 0; const DispatchSlot& slot : slots) {
    const auto filled = FindBy(wish.CharacterSlotList, &DispatchCharacterSlotInfo::SlotIndex, index++);
    Require(!!filled, Reason::kCharacterMaterialCountInvalid);
    Require(FitsSlot(turn, slot, *turn.Character(filled->CharacterUID)), Reason::kCharacterMaterialCharacterInvalid);
    Require(!IsAway(turn, filled->CharacterUID), Reason::kCharacterNotExists);
    dispatch.CharacterSlotList.push_back(filled);
  }
}

DispatchStartResult DispatchStart(Turn& turn, const DispatchStartRequest& request) {
  for (const auto& wish : request.MissionInfoList) {
    const auto dispatch = DispatchOf(turn, wish->MissionUID);
    // A mission named twice in one request is refused here as well, since the first pass has made
    // it ONGOING.
    Require(dispatch->State == DispatchMissionState::READY, Reason::kMissionAlreadyCleared);
    const auto data = turn.Data.DispatchDataStorage()->GetDispatchData(dispatch->DispatchID);
    Require(!!data, Reason::kMissionNotExists);
    Staff(turn, *dispatch, data->Slots(), *wish);
    dispatch->State = DispatchMissionState::ONGOING;
    dispatch->FinishTime = turn.Now + TimeSpan::FromMinutes(data->Duration);
  }
  return {};
}

bool RaiseGrade(Turn& turn, DispatchInfo& mine) {
  const auto& grades = *turn.Data.DispatchGradeDataStorage();
  const auto grade = grades.GetDispatchGradeData(mine.Grade);
  // Without a next grade nothing is subtracted, and the clears keep adding up. Otherwise the
  // surplus is carried over: 12 clears where 10 are required leave 2. One call raises the grade by
  // one at most.
  if (!grade || mine.ClearCount < grade->UpgradeRequired || !grades.GetDispatchGradeData(mine.Grade + 1)) return false;
  mine.ClearCount -= grade->UpgradeRequired;
  ++mine.Grade;
  return true;
}

DispatchFinishResult DispatchFinish(Turn& turn, const DispatchFinishRequest& request) {
  DispatchInfo& mine = *turn.Mine.Dispatch;
  Reward reward(turn);
  for (const Text& uid : request.MissionUIDList) {
    const auto dispatch = DispatchOf(turn, uid);
    Require(dispatch->State == DispatchMissionState::ONGOING && dispatch->FinishTime <= turn.Now,
            Reason::kMissionNotCompleted);
    const auto data = turn.Data.DispatchDataStorage()->GetDispatchData(dispatch->DispatchID);
    // A mission whose row is gone from the tables gives no reward, but it is still removed and
    // counted, so it cannot hold its characters for ever.
    if (data) reward.Item(data->RewardIndex, data->RewardAmount);
    // Removal in the loop means that a uid listed twice is refused the second time instead of
    // being rewarded again.
    RemoveRecords(mine.MissionList, {dispatch});
    ++mine.ClearCount;
    Achieve(turn, Feat::kDispatchFinish);
  }
  return {.RewardResult = reward.Result(), .IsGradeUp = RaiseGrade(turn, mine)};
}

const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(FacilityLevelUp);
  answers.On(FacilityPerkLevelUp);
  answers.On(GetDispatchInfo);
  answers.On(DispatchStart);
  answers.On(DispatchFinish);
});

}  // namespace
}  // namespace game::server
