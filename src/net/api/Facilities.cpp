/*
 * Sends facility upgrades, dispatch missions and deck changes, and applies each to the local
 * player when its answer arrives. The three SendDeckSave overloads form a chain: the two that take
 * a deck type build a single deck and hand it to the one that takes a list, which sends it and
 * stores the result. A dispatch finish also opens the reward screen, with the grade-up popup
 * chained behind it when needed.
 */
#include "player/answers/Facilities.h"
#include "net/api/Send.h"
#include "protocol/battle/Deck.h"
#include "protocol/growth/Dispatch.h"
#include "protocol/growth/Facility.h"

namespace game {

using namespace protocol;

namespace {

Ref<DeckInfo> NewDeck(DeckType type, const Text& name) {
  // Whatever counts as empty is replaced by a default Text, so a nameless deck takes one form.
  return MakeRef(DeckInfo{.Type = type, .Name = name.IsEmpty() ? Text() : name});
}

}  // namespace

void HalvenorNetworkManager::SendFacilityLevelUp(FacilityType facilityType, Call<> done) {
  Send(FacilityLevelUpRequest{.FacilityType = facilityType}, [=] {
    ApplyFacilityLevelUp(facilityType);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendFacilityPerkLevelUp(FacilityType facilityType, int perkType, Call<> done) {
  Send(FacilityPerkLevelUpRequest{.FacilityType = facilityType, .PerkType = perkType}, [=] {
    ApplyFacilityPerkLevelUp(facilityType, perkType);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::GetDispatchInfo(bool isReset, Call<> done) {
  Send(DispatchInfoRequest{.IsReset = isReset}, [=](DispatchInfoResult& answer) {
    ApplyDispatchInfo(isReset, answer.DispatchInfo);
    done();
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendDispatchStart(List<Ref<DispatchMissionInfo>> missions, Call<> done) {
  Send(DispatchStartRequest{.MissionInfoList = missions}, LoadingOffThen([=] {
         ApplyDispatchStart(missions);
         done();
       }));
}

void HalvenorNetworkManager::SendDispatchFinish(List<Text> missionUIDs, Call<bool> done) {
  Send(DispatchFinishRequest{.MissionUIDList = missionUIDs}, [=](DispatchFinishResult& answer) {
    LoadingOff();
    // The grade-up popup begins with the values before it.
    const int grade = Player().DispatchInfo->Grade;
    // Both values are read before ApplyDispatchFinish can change DispatchInfo, so the finished
    // missions are added by hand: 10 earlier clears and 3 missions give 13.
    const int clearCount = Player().DispatchInfo->ClearCount + static_cast<int>(missionUIDs.size());
    const auto showGradeUp = [=] { Screens::DispatchGradeUp(grade, clearCount); };
    ApplyDispatchFinish(missionUIDs, answer);
    // The popup is passed along as the follow-up of the reward screen; without a grade-up an empty
    // call takes its place. Note that done does not wait for either screen.
    Screens::ShowReward(answer.RewardResult, answer.IsGradeUp ? showGradeUp : Call<>());
    done(answer.IsGradeUp);
  });
}

void HalvenorNetworkManager::SendDeckUnlock(DeckType deckType, Call<> done) {
  Send(DeckUnlockRequest{.Type = deckType}, [=] {
    ApplyDeckUnlock(deckType);
    LoadingOff();
    done();
  });
}

// An answer without decks means those that were sent.
void HalvenorNetworkManager::SendDeckSave(List<Ref<DeckInfo>> decks, Call<> done) {
  Send(DeckSaveRequest{.Decks = decks}, [=](DeckSaveResult& answer) {
    for (const auto& deck : answer.Decks.empty() ? decks : answer.Decks) EditPlayer().SetDeckInfo(deck, false);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendDeckSave(DeckType deckType, const List<Text>& uids, const Text& name,
                                          float combatPower, Call<> done) {
  const auto deck = NewDeck(deckType, name);
  deck->CombatPower = combatPower;
  for (std::int32_t place = 0; const Text& uid : uids) {
    // An empty uid marks a free place: it is not sent, but still counts. The uids A, empty, B give
    // A position 0 and B position 2.
    if (!uid.IsEmpty()) deck->Deck.push_back(MakeRef(DeckGameCharacterInfo{.Position = place, .UID = uid}));
    ++place;
  }
  SendDeckSave({deck}, done);
}

void HalvenorNetworkManager::SendDeckSave(DeckType deckType, const Text& name, Call<> done) {
  const auto deck = NewDeck(deckType, name);
  const auto known = Player().GetDeckInfo(deckType);
  // Saves a new name while keeping the characters of the known deck. If no deck of this type is
  // known, the list stays empty.
  if (known) deck->Deck = known->Deck;
  SendDeckSave({deck}, done);
}

}  // namespace game
