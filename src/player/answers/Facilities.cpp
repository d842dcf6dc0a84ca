/*
 * Raises facilities and their perks, runs dispatch missions and unlocks decks in the player's
 * state, paying from the game data's price rows. Facility fees depend on the level being left, so
 * they are paid before the level rises. Dispatch missions go from a new list through start to
 * finish, where the completed ones count towards the dispatch grade.
 */
#include "player/answers/Facilities.h"

#include "core/Records.h"
#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "gamedata/Prices.h"
#include "gamedata/tables/DispatchData.h"
#include "gamedata/tables/DispatchGradeData.h"
#include "gamedata/tables/FacilityLevelData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "model/Facilities.h"
#include "player/ClientDataManager.h"
#include "player/answers/Pay.h"
#include "protocol/growth/Dispatch.h"

namespace game {

using namespace protocol;

namespace {

// Adds a record for a facility that the player's list lacks, so callers can use the result without
// a check.
Ref<protocol::FacilityInfo> Facility(FacilityType type) {
  return FindOrAdd(EditPlayer().FacilityList, &FacilityInfo::FacilityType, type);
}

// The row of a level holds the fees of the next one.
template <class T>
void PayFees(Row<T> row) {
  if (!row) return;
  for (const Cost& fee : FeesOf(*row)) Pay(fee);
}

// The clears beyond the requirement carry over: 12 clears with 10 required leave 2 for the next
// grade.
void RaiseDispatchGrade() {
  DispatchInfo& dispatch = *EditPlayer().DispatchInfo;
  const auto row = Data().DispatchGradeDataStorage()->GetDispatchGradeData(dispatch.Grade);
  if (row) dispatch.ClearCount -= row->UpgradeRequired;
  ++dispatch.Grade;
}

}  // namespace

void ApplyFacilityLevelUp(FacilityType facilityType) {
  const auto facility = Facility(facilityType);
  // Before the increment, or the fees of the level after the new one would be charged.
  PayFees(Data().FacilityLevelDataStorage()->GetFacilityLevelData(static_cast<int>(facilityType), facility->Level));
  ++facility->Level;
}

void ApplyFacilityPerkLevelUp(FacilityType facilityType, int perkType) {
  const auto perk = FindOrAdd(Facility(facilityType)->PerkList, &FacilityPerkInfo::PerkType, perkType);
  PayFees(FacilityPerkOf(Data(), facilityType, perkType, perk->Level));
  ++perk->Level;
  // The perk types of this facility are job types, so only characters of that job need their
  // combat power worked out again.
  if (facilityType == FacilityType::Research) {
    EditPlayer().UpdateCharacterCombatPowerByJob(static_cast<JobType>(perkType));
  }
}

void ApplyDispatchInfo(bool isReset, const Ref<DispatchInfo>& info) {
  EditPlayer().InitDispatchInfo(info);
  // The answer has counted the reset. A new day's first list is free, and its count is 0.
  const bool isPaid = isReset && info && info->ResetCount > 0;
  // Takes off the reset that the answer has already counted: a ResetCount of 3 asks for the price
  // with 2 earlier resets.
  if (isPaid) Pay(PriceOfDispatchReset(Player().GameConstants(), info->ResetCount - 1));
}

void ApplyDispatchStart(const List<Ref<DispatchMissionInfo>>& missions) {
  for (const auto& mission : missions) {
    const auto data = Data().DispatchDataStorage()->GetDispatchData(mission->DispatchID);
    // The end is worked out here from the server's clock: a Duration of 90 ends 90 minutes from
    // now.
    mission->FinishTime = TimeUtility::ServerBaseUtcNow() + TimeSpan::FromMinutes(data->Duration);
    mission->State = DispatchMissionState::ONGOING;
    // Enters each character of the mission among those on dispatch.
    for (const auto& slot : mission->CharacterSlotList) EditPlayer().AddDispatchCharacter({slot->CharacterUID.Str()});
  }
}

void ApplyDispatchFinish(const List<Text>& missionUIDs, const DispatchFinishResult& answer) {
  EditPlayer().CompleteDispatch(missionUIDs);
  GiveAtOnce(answer.RewardResult);
  EditPlayer().DispatchInfo->ClearCount += static_cast<int>(missionUIDs.size());
  // After the clears are added, since the grade takes its requirement out of them: 9 and 3 new
  // ones make 12, and a requirement of 10 leaves 2.
  if (answer.IsGradeUp) RaiseDispatchGrade();
}

void ApplyDeckUnlock(DeckType deckType) {
  Pay(PriceOfPreset(Player().GameConstants(), deckType));
  // The new deck has only its type set; the other fields keep their defaults.
  EditPlayer().DeckList.push_back(MakeRef(DeckInfo{.Type = deckType}));
}

}  // namespace game
