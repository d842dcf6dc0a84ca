#include <algorithm>
#include <array>

#include "core/RandomUtility.h"
#include "gamedata/tables/DispatchData.h"
#include "gamedata/tables/DispatchGradeData.h"
#include "gamedata/tables/FacilityFarmData.h"
#include "gamedata/tables/FacilityIndustryData.h"
#include "gamedata/tables/FacilityLevelData.h"
#include "gamedata/tables/FacilityResearchData.h"
#include "protocol/Growth.h"
#include "standin/server/Answers.h"
#include "standin/server/Missions.h"
#include "standin/server/Reward.h"

namespace game::server {

using namespace protocol;

namespace {

// Buildings

constexpr std::int32_t kTopLevel = 999;

FacilityLevelUpResult FacilityLevelUp(Turn& turn, const FacilityLevelUpRequest& request) {
  const auto building = FindOrAdd(turn.Player.FacilityList, &FacilityInfo::FacilityType, request.FacilityType);
  const auto level = turn.Data.FacilityLevelDataStorage()->GetFacilityLevelData(
      static_cast<std::int32_t>(request.FacilityType), building->Level);
  Require(!!level, Reason::kFacilityInvalidLevel);
  Require(level->LimitType != kTopLevel, Reason::kFacilityLevelMax);
  turn.Pay(level->FeeIndex1, level->FeeAmount1);
  turn.Pay(level->FeeIndex2, level->FeeAmount2);
  turn.Pay(level->FeeIndex3, level->FeeAmount3);
  ++building->Level;
  return {};
}

Row<FacilityPerk> PerkOf(const Turn& turn, FacilityType type, std::int32_t perk, std::int32_t level) {
  switch (type) {
    case FacilityType::Farm: return turn.Data.FacilityFarmDataStorage()->GetFacilityFarmData(perk, level).Get();
    case FacilityType::Industry:
      return turn.Data.FacilityIndustryDataStorage()->GetFacilityIndustryData(perk, level).Get();
    case FacilityType::Research:
      return turn.Data.FacilityResearchDataStorage()->GetFacilityResearchData(perk, level).Get();
    default: return nullptr;
  }
}

FacilityPerkLevelUpResult FacilityPerkLevelUp(Turn& turn, const FacilityPerkLevelUpRequest& request) {
  const auto building = FindBy(turn.Player.FacilityList, &FacilityInfo::FacilityType, request.FacilityType);
  Require(!!building, Reason::kFacilityInvalidType);
  const auto perk = FindOrAdd(building->PerkList, &FacilityPerkInfo::PerkType, request.PerkType);
  Require(perk->Level < building->Level, Reason::kFacilityLevelNotEnough);
  const auto price = PerkOf(turn, request.FacilityType, request.PerkType, perk->Level);
  Require(price && PerkOf(turn, request.FacilityType, request.PerkType, perk->Level + 1),
          Reason::kFacilityInvalidPerkLevel);
  turn.Pay(price->LevelupItemIndex01, price->LevelupItemAmount01);
  turn.Pay(price->LevelupItemIndex02, price->LevelupItemAmount02);
  turn.Pay(price->LevelupItemIndex03, price->LevelupItemAmount03);
  ++perk->Level;
  return {};
}

// Dispatches

std::int32_t DrawMissionGrade(const Turn& turn, const DispatchGradeData& grade) {
  const std::array weights{grade.MissionRatio1, grade.MissionRatio2, grade.MissionRatio3,
                           grade.MissionRatio4, grade.MissionRatio5, grade.MissionRatio6,
                           grade.MissionRatio7, grade.MissionRatio8, grade.MissionRatio9};
  const List<std::int32_t> grades{1, 2, 3, 4, 5, 6, 7, 8, 9};
  const auto weight = [&](std::int32_t i) { return weights[static_cast<std::size_t>(i - 1)]; };
  return RandomUtility::PickWeighted(grades, weight, turn.RandomSource);
}

// Those under way stay.
void DrawDispatches(Turn& turn, DispatchInfo& mine) {
  std::erase_if(mine.MissionList, [](const auto& dispatch) { return dispatch->State == DispatchMissionState::READY; });
  const auto grade = turn.Data.DispatchGradeDataStorage()->GetDispatchGradeData(mine.Grade);
  for (std::int32_t i = 0; grade && i < grade->MissionNumber; ++i) {
    List<Row<DispatchData>> dispatches;
    const std::int32_t missionGrade = DrawMissionGrade(turn, *grade);
    for (const auto& [id, row] : turn.Data.DispatchDataStorage()->DispatchDataDict()) {
      if (row.Grade == missionGrade) dispatches.push_back(&row);
    }
    const auto dispatch = RandomUtility::PickWeighted(
        dispatches, [](const auto& row) { return row->Ratio; }, turn.RandomSource);
    if (!dispatch) continue;
    mine.MissionList.push_back(MakeRef(DispatchMissionInfo{.MissionUID = turn.NewUid(), .DispatchID = dispatch->ID}));
  }
}

DispatchInfoResult GetDispatchInfo(Turn& turn, const DispatchInfoRequest& request) {
  DispatchInfo& mine = *turn.Mine.Dispatch;
  if (turn.IsNewDay(mine.LastCheck)) {
    mine.ResetCount = 0;
    mine.LastCheck = turn.Now;
    DrawDispatches(turn, mine);
  } else if (request.IsReset) {
    const List<std::int32_t>& prices = turn.Constants.DispatchResetPrice;
    Require(mine.ResetCount < static_cast<std::int32_t>(prices.size()), Reason::kItemInvalidUseCount);
    turn.PayCash(prices[static_cast<std::size_t>(mine.ResetCount)]);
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

bool IsAway(const Turn& turn, const Text& character) {
  return std::ranges::any_of(turn.Mine.Dispatch->MissionList, [&](const auto& dispatch) {
    return !!FindBy(dispatch->CharacterSlotList, &DispatchCharacterSlotInfo::CharacterUID, character);
  });
}

DispatchStartResult DispatchStart(Turn& turn, const DispatchStartRequest& request) {
  for (const auto& wish : request.MissionInfoList) {
    const auto dispatch = DispatchOf(turn, wish->MissionUID);
    Require(dispatch->State == DispatchMissionState::READY && !wish->CharacterSlotList.empty(),
            Reason::kMissionAlreadyCleared);
    for (const auto& slot : wish->CharacterSlotList) {
      turn.Character(slot->CharacterUID);
      Require(!IsAway(turn, slot->CharacterUID), Reason::kCharacterNotExists);
      dispatch->CharacterSlotList.push_back(slot);
    }
    dispatch->State = DispatchMissionState::ONGOING;
    const auto data = turn.Data.DispatchDataStorage()->GetDispatchData(dispatch->DispatchID);
    dispatch->FinishTime = turn.Now + TimeSpan::FromMinutes(data ? data->Duration : 0);
  }
  return {};
}

bool RaiseGrade(Turn& turn, DispatchInfo& mine) {
  const auto& grades = *turn.Data.DispatchGradeDataStorage();
  const auto grade = grades.GetDispatchGradeData(mine.Grade);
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
    if (data) reward.Item(data->RewardIndex, data->RewardAmount);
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
