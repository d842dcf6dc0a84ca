/*
 * Leads a player through a dungeon run, slot by slot: battles, chests and camps. LastClearedStage
 * is the run's only progress mark, and each slot is accepted only if it comes directly after it. A
 * battle is begun by one request and settled by another, which carries over the health and rage of
 * all who fought and, after a victory, draws the offers of items and recruits. Later requests
 * choose from these offers, and a revival restores the members for a price.
 */
#include "gamedata/tables/InstanceDungeonData.h"
#include "gamedata/tables/InstanceItemData.h"
#include "gamedata/tables/InstanceStageData.h"
#include "standin/server/Answers.h"
#include "standin/server/Decks.h"
#include "standin/server/PlayLogs.h"
#include "standin/server/Reward.h"
#include "standin/server/dungeon/DungeonRuns.h"

namespace game::server {

using namespace protocol;

namespace {

using SlotType = InstanceDungeonStageType;
using States = List<Ref<InstanceCharacterPlayInfo>>;

// The PassID of the pass that PayBattle fills.
constexpr std::int32_t kDungeonPass = 4;

InstanceDungeonInfo& RunOf(Turn& turn, std::int32_t dungeonID) {
  const auto run = FindBy(turn.Player.InstanceDungeonList, &InstanceDungeonInfo::InstanceDungeonID, dungeonID);
  Require(!!run, Reason::kInstanceDungeonInvalid);
  return *run;
}

InstanceDungeonInfo& CurrentRunOf(Turn& turn, std::int32_t dungeonID) {
  InstanceDungeonInfo& run = RunOf(turn, dungeonID);
  // A run is over at the very moment of ExpireTime, not after it.
  Require(turn.Now < run.ExpireTime, Reason::kInstanceDungeonInvalid);
  return run;
}

// Refuses any slot but the next one of the run, and a slot of another type.
const InstanceStageData& NextSlot(const Turn& turn, const InstanceDungeonInfo& run, std::int32_t slot, SlotType type) {
  const auto row = turn.Data.InstanceStageDataStorage()->GetInstanceStageData(run.InstanceDungeonID, slot);
  Require(row && row->StageType == type, Reason::kInstanceDungeonStageInvalid);
  // With LastClearedStage at 3, slot 3 is refused here as done, slot 5 is refused below as not yet
  // open, and only slot 4 passes.
  Require(slot > run.LastClearedStage, type == SlotType::kReward ? Reason::kInstanceDungeonRewardAlreadyReceived
                                                                 : Reason::kInstanceDungeonAlreadyCleared);
  Require(slot == run.LastClearedStage + 1, Reason::kInstanceDungeonStageNotOpened);
  return *row;
}

const InstanceStageInfo& NextBattle(const Turn& turn, const InstanceDungeonInfo& run, std::int32_t slot) {
  NextSlot(turn, run, slot, SlotType::kStage);
  // The table only tells that the slot is a battle. Its enemies and its stage are those stored in
  // the run.
  const auto battle = FindBy(run.InstanceStageList, &InstanceStageInfo::Stage, slot);
  Require(!!battle, Reason::kInstanceDungeonStageInvalid);
  return *battle;
}

// The carried states of the player's own characters and recruits. The run keeps those of the enemies in the same list.
States StatesOfMembers(const InstanceDungeonInfo& run) {
  // The list is a copy but its elements are shared with the run. Removing enemies here leaves the
  // run's list as it is, while a change to a returned state changes the run as well.
  States states = run.InstanceChracterPlayList;
  for (const auto& battle : run.InstanceStageList) {
    for (const auto& enemy : battle->EnemyList) RemoveBy(states, &InstanceCharacterPlayInfo::UID, enemy->UID);
  }
  return states;
}

// Battles

void RequireLivingParty(const InstanceDungeonInfo& run, const PartyMembers& party) {
  Require(!party.empty(), Reason::kDeckInvalid);
  for (const auto& member : party) {
    const auto state = FindBy(run.InstanceChracterPlayList, &InstanceCharacterPlayInfo::UID, member->UID);
    // A member without a state has not fought in this run yet and counts as living.
    Require(!state || !state->IsDead, Reason::kDeckInvalid);
  }
}

// No judge fights a dungeon battle again, so the server's half of its log can do without the recruits.
InstanceDungeonStartResult InstanceDungeonStart(Turn& turn, const InstanceDungeonStartReqeust& request) {
  const InstanceDungeonInfo& run = CurrentRunOf(turn, request.InstanceDungeonID);
  NextBattle(turn, run, request.Stage);
  RequireLivingParty(run, request.Deck);
  List<Text> recruits;
  // The log is built from the player's account, whereas recruits exist only in the run, so they
  // are taken out of this copy. The stored deck keeps them.
  PartyMembers owned = request.Deck;
  for (const auto& recruit : run.CampCharacterList) {
    recruits.push_back(recruit->UID);
    RemoveBy(owned, &DeckGameCharacterInfo::UID, recruit->UID);
  }
  // The finish reads this deck again to tell who fought, so it must hold the whole party, recruits
  // included.
  StoreDeck(turn, {DeckType::InstanceDungeon, request.Deck}, recruits);
  return {.PlayLog = BeginBattle(turn, {.Player = PartyOf(turn.Data, turn.Mine, owned),
                                        .Type = PlayType::InstanceDungeon,
                                        .Stage = request.Stage,
                                        .TypeID = run.InstanceDungeonID})};
}

// Only those who fought can have changed. The client also reports summoned characters, which have no UID.
void KeepStates(Turn& turn, InstanceDungeonInfo& run, const InstanceStageInfo& battle, const States& states) {
  const auto party = FindBy(turn.Player.DeckList, &DeckInfo::Type, DeckType::InstanceDungeon);
  for (const auto& state : states) {
    const bool hasFought = FindBy(party->Deck, &DeckGameCharacterInfo::UID, state->UID) ||
                           FindBy(battle.EnemyList, &InstanceCharacterInfo::UID, state->UID);
    // Enemies are kept too, so a battle that is tried again finds them as the last attempt left
    // them. Members who stayed out keep their earlier state.
    if (hasFought) *FindOrAdd(run.InstanceChracterPlayList, &InstanceCharacterPlayInfo::UID, state->UID) = *state;
  }
}

// As on the client, only the tokens of a battle fill the pass.
Ref<RewardResultInfo> PayBattle(Turn& turn, const InstanceStageInfo& battle) {
  const auto reward = ClearReward(turn, *StageOf(turn, battle.StageInfoDataID, Reason::kInstanceDungeonStageInvalid));
  if (const auto tokens = FindBy(reward->ItemInfos, &ItemInfo::ItemID, ItemID::InstanceToken)) {
    // A reward with 30 tokens raises the gauge by 30. Without tokens the pass is not touched.
    FindOrAdd(turn.Player.PassList, &PassInfo::PassID, kDungeonPass)->Guage += static_cast<std::int32_t>(tokens->Count);
  }
  return reward;
}

// A battle that began in time counts even when the run has expired meanwhile.
InstanceDungeonFinishResult InstanceDungeonFinish(Turn& turn, const InstanceDungeonFinishRequest& request) {
  EndBattle(turn, request.PlayLog, PlayType::InstanceDungeon);
  // The start wrote the dungeon's ID into TypeID and the slot into Stage, so the log alone leads
  // back to the run and its battle.
  InstanceDungeonInfo& run = RunOf(turn, request.PlayLog->TypeID);
  const InstanceStageInfo& battle = NextBattle(turn, run, request.PlayLog->Stage);
  KeepStates(turn, run, battle, request.InstanceCharacterPlayList);
  // The states have already been stored, so losses last after a defeat. The slot stays uncleared
  // and can be fought again.
  if (!request.PlayLog->IsPlayerWin) return {.RewardResult = MakeRef<RewardResultInfo>()};
  ++run.LastClearedStage;
  // New offers replace those of the last victory, even if nothing was chosen from them.
  run.InstanceItemSelectList = DrawItemOffer(turn, run);
  run.CampCharacterSelectList = DrawRecruitOffer(turn, run);
  return {.RewardResult = PayBattle(turn, battle),
          .CampCharacterSelectList = run.CampCharacterSelectList,
          .InstanceItemSelectList = run.InstanceItemSelectList};
}

// Chests, items and recruits

InstanceDungeonRewardResult InstanceDungeonReward(Turn& turn, const InstanceDungeonRewardRequest& request) {
  InstanceDungeonInfo& run = CurrentRunOf(turn, request.InstanceDungeonID);
  const InstanceStageData& chest = NextSlot(turn, run, request.Stage, SlotType::kReward);
  // The slot counts as cleared from here on, so a second request for the same chest is refused by
  // NextSlot.
  ++run.LastClearedStage;
  return {.RewardResult = Reward(turn).Package(chest.ClearReward).Result()};
}

// Fills the health or the rage of the living members and returns their states.
States FillLiving(const InstanceDungeonInfo& run, float InstanceCharacterPlayInfo::*share) {
  States living = StatesOfMembers(run);
  RemoveBy(living, &InstanceCharacterPlayInfo::IsDead, true);
  // The states are shared with the run, so this fills the run's own values. 1 is the full share,
  // and the dead were removed above and stay as they are.
  for (const auto& state : living) (*state).*share = 1;
  return living;
}

InstanceDungeonSelectItemResult InstanceDungeonSelectItem(Turn& turn, const InstanceDungeonSelectItemRequest& request) {
  InstanceDungeonInfo& run = CurrentRunOf(turn, request.InstanceDungeonID);
  // The item belongs to a slot that is already cleared, so the stage must equal LastClearedStage
  // and choosing does not move the run on.
  Require(request.Stage == run.LastClearedStage, Reason::kInstanceDungeonStageInvalid);
  const auto item = FindBy(run.InstanceItemSelectList, &InstanceItemnInfo::InstanceItemID, request.InstanceItemID);
  Require(!!item, Reason::kInstanceDungeonItemSelectListEmpty);
  run.InstanceItemList.push_back(item);
  // Only one item may be taken from an offer: a second request finds the list empty and is
  // refused.
  run.InstanceItemSelectList.clear();
  if (item->InstanceItemID == InstanceItemData::kHpChargeItemID) {
    // FillLiving reaches only members who already have a state, so the run's own starting value is
    // filled separately.
    run.StartHP = 1;
    return {FillLiving(run, &InstanceCharacterPlayInfo::RemianHP)};
  }
  if (item->InstanceItemID == InstanceItemData::kRageChargeItemID) {
    run.StartSkillGuage = 1;
    return {FillLiving(run, &InstanceCharacterPlayInfo::SkillGuage)};
  }
  return {};
}

InstanceDungeonSelectCharacterResult InstanceDungeonSelectCharacter(
    Turn& turn, const InstanceDungeonSelectCharacterRequest& request) {
  InstanceDungeonInfo& run = CurrentRunOf(turn, request.InstanceDungeonID);
  // The recruits were drawn after the last victory, but they can be taken only when a camp is the
  // next slot.
  NextSlot(turn, run, request.Stage, SlotType::kCamp);
  const auto recruit = FindBy(run.CampCharacterSelectList, &InstanceCharacterInfo::UID, request.CharacterUID);
  Require(!!recruit, Reason::kInstanceDungeonCharacterSelectListEmpty);
  run.CampCharacterList.push_back(recruit);
  run.CampCharacterSelectList.clear();
  // Taking a recruit is what clears the camp, and without it the following slot stays closed.
  ++run.LastClearedStage;
  return {};
}

InstanceDungeonReviveCharacterResult InstanceDungeonReviveCharacter(
    Turn& turn, const InstanceDungeonReviveCharacterRequest& request) {
  InstanceDungeonInfo& run = CurrentRunOf(turn, request.InstanceDungeonID);
  const auto dungeon = turn.Data.InstanceDungeonDataStorage()->GetInstanceDungeonData(run.InstanceDungeonID);
  // ReviveCost holds one price for each revival. With prices of 100 and 200, a count of 0 pays 100
  // and a count of 1 pays 200, while a count of 2 equals the size and is refused.
  Require(dungeon && run.ReviveCount < std::ssize(dungeon->ReviveCost), Reason::kInstanceDungeonReviveCountInvalid);
  turn.PayCash(dungeon->ReviveCost[static_cast<std::size_t>(run.ReviveCount++)]);
  run.StartHP = run.StartSkillGuage = 1;
  const States members = StatesOfMembers(run);
  // Every member with a state is reset, the living too, and IsDead falls back to its default. The
  // assignment goes through the shared elements into the run. Enemies are not among them, so the
  // damage done to them remains.
  for (const auto& state : members) *state = {.UID = state->UID, .RemianHP = 1, .SkillGuage = 1};
  return {members};
}

// Creating this constant registers the handlers, which nothing else in the file refers to.
const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(InstanceDungeonStart);
  answers.On(InstanceDungeonFinish);
  answers.On(InstanceDungeonReward);
  answers.On(InstanceDungeonSelectItem);
  answers.On(InstanceDungeonSelectCharacter);
  answers.On(InstanceDungeonReviveCharacter);
});

}  // namespace
}  // namespace game::server
