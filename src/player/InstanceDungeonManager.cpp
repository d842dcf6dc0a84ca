/*
 * Holds the player's dungeon run on the client and turns the server's records of it into
 * characters, equipment, buffs and start states. UpdateInstanceDungeonList picks the current run,
 * and most other methods then read or change it through InstanceDungeonInfo, so a run must be set
 * before they are called. Recruits live in two places: the run's lists say who is on offer or has
 * joined, while InstanceCampCharacterDict holds the objects built for them from the tables,
 * matched by UID. After a battle the characters' states are merged into the run, from which
 * StartStateOf and IsDeadCharacter answer for the next one.
 */
#include "player/InstanceDungeonManager.h"

#include <algorithm>
#include <array>

#include "core/Format.h"
#include "core/Log.h"
#include "core/Records.h"
#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/InstanceItemData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "model/CharacterInfoComparer.h"
#include "model/ItemFactory.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "player/UICharacterItemData.h"

namespace game {
namespace {

using protocol::InstanceCharacterPlayInfo;
using protocol::InstanceItemTargetType;

// A position outside 0 to kPartySize - 1 gives 0, so a bad position in a server record cannot read
// past the array.
int MonsterIDAt(const StageInfoData& stage, int pos) {
  return pos >= 0 && pos < StageManager::kPartySize ? stage.MonsterIDs[static_cast<std::size_t>(pos)] : 0;
}

// The piece of the same set that a character with this kind of equipment can wear; 0 when there is none.
int FittingPiece(int itemID, int equipType) {
  // Item id 0 stands for an empty slot and is not looked up.
  const auto item = itemID == 0 ? nullptr : Data().ItemDataStorage()->GetItemData(itemID);
  return item ? ItemDataStorage::GetEquipmentData(*item, equipType) : 0;
}

}  // namespace

// The run stays empty after this until UpdateInstanceDungeonList finds one. The stage, its
// monsters and the last battle's states are left as they are.
void InstanceDungeonManager::StartOver() {
  InstanceCampCharacterDict.Clear();
  InstanceDungeonInfo = {};
  // Evaluated here and kept, so an opening that falls between two calls shows after the next one.
  IsInstanceTime = TimeUtility::ServerBaseUtcNow() > DateTime::From(2022, 10, 1);
}

// Takes the first run in list order that has not expired. Without one it returns early and leaves
// InstanceDungeonInfo untouched. The record is shared with the player's list, so later changes to
// the run show there too.
void InstanceDungeonManager::UpdateInstanceDungeonList() {
  const auto& runs = Player().InstanceDungeonList;
  const DateTime now = TimeUtility::ServerBaseUtcNow();
  const auto current = std::find_if(runs.begin(), runs.end(), [now](const auto& run) { return run->ExpireTime > now; });
  if (current == runs.end()) return;
  InstanceDungeonInfo = *current;
  for (const auto& recruit : InstanceDungeonInfo->CampCharacterList) {
    // Recruits already built are kept, since building them again would replace their objects and
    // lose marks such as IsEquip.
    if (!GetInstanceCampCharacterInfos(recruit->UID)) CreateInstanceCampCharacter(*recruit);
  }
}

// The pointer leads into the dictionary, so do not hold it across StartOver or the removal of the
// character.
const CampCharacter* InstanceDungeonManager::GetInstanceCampCharacterInfos(std::string_view uid) const {
  return InstanceCampCharacterDict.Find(uid);
}

// Builds a recruit from the tables and stores it under its UID. Grade, level and combat power come
// from the monster row of the stage at the character's position, since the server's record serves
// here for UID, DataID, stage and position. When the row is missing, nothing is stored.
Ref<UICharacterItemData> InstanceDungeonManager::CreateInstanceCampCharacter(
    const protocol::InstanceCharacterInfo& character) {
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(character.StageInfoDataID);
  const auto monster = CreateInstanceCampCharacter(stage, character).second;
  if (!monster) return {};
  auto info = MakeRef<TempCharacterInfo>();
  info->GameCharacterInfo = MakeRef(protocol::GameCharacterInfo{
      .UID = character.UID, .DataID = character.DataID, .Grade = monster->Grade, .Level = monster->Level});
  info->SetInstanceCombatPower(static_cast<float>(monster->CombatPower));
  CampCharacter recruit{.Character = MakeRef<UICharacterItemData>(info), .Equipment = {}};
  for (const int itemID : monster->EquipmentIDs()) {
    const auto item = CreateInstanceCampCharacterEquipment(character.UID, itemID);
    // Empty slots and unknown items are skipped, so an index into Equipment is not a slot number.
    if (item) recruit.Equipment.push_back(item);
  }
  return InstanceCampCharacterDict.Set(character.UID, std::move(recruit)).Character;
}

// Failure shows in the second value, which is then null; the first may still hold the character's
// row. A missing stage skips the monster lookup and ends in the same warning.
std::pair<Row<CharacterData>, Ref<StageMonsterData>> InstanceDungeonManager::CreateInstanceCampCharacter(
    Row<StageInfoData> stage, const protocol::InstanceCharacterInfo& character) {
  const auto row = Data().CharacterDataStorage()->GetCharacterData(character.DataID);
  const auto& monsters = *Data().StageMonsterDataStorage();
  const auto monster = stage ? monsters.GetStageMonsterData(MonsterIDAt(*stage, character.Pos)) : nullptr;
  if (!row || !monster) {
    LogWarning(Format("The dungeon's character {0} is left out: a character, stage or monster row is missing.",
                      character.UID.Str()));
    return {row, nullptr};
  }
  // The monster row's six pieces are swapped for those that suit the character's EquipType. A slot
  // that is empty or has no fitting piece becomes 0 and keeps its place, because the six ids are
  // passed on by position.
  std::array<int, 6> worn = monster->EquipmentIDs();
  for (int& itemID : worn) itemID = FittingPiece(itemID, row->EquipType);
  return {row, MakeRef(monsters.GetInstanceStageMonsterData(*monster, character.DataID, worn[0], worn[1], worn[2],
                                                            worn[3], worn[4], worn[5]))};
}

// Gives an empty reference for id 0 or an item without a row, which the caller has to check before
// use.
Ref<Item> InstanceDungeonManager::CreateInstanceCampCharacterEquipment(const std::string& equippedUID, int itemID) {
  const auto row = itemID == 0 ? nullptr : Data().ItemDataStorage()->GetItemData(itemID);
  if (!row) return {};
  const auto equipment = MakeRef(
      protocol::EquipmentInfo{.DataID = row->Index, .EquipedCharacterUID = equippedUID, .Grade = row->ItemGrade});
  return ItemFactory::Create(MakeRef(protocol::ItemInfo{.ItemID = row->Index, .Count = 1, .Equipment = equipment}));
}

// The infos are the items' own records, not copies, so a change to one shows in the recruit's
// equipment.
List<Ref<protocol::ItemInfo>> InstanceDungeonManager::GetInstanceCampCharacterItemInfos(
    const CampCharacter& character) {
  List<Ref<protocol::ItemInfo>> infos;
  for (const auto& item : character.Equipment) infos.push_back(item->ItemInfo);
  return infos;
}

Ref<InstanceCharacterPlayInfo> InstanceDungeonManager::GetCharacterPlayInfo(std::string_view uid) const {
  return FindBy(InstanceDungeonInfo->InstanceChracterPlayList, &InstanceCharacterPlayInfo::UID, uid);
}

// A character without a carried state, such as one who has not fought yet, counts as alive.
bool InstanceDungeonManager::IsDeadCharacter(std::string_view uid) const {
  const auto state = GetCharacterPlayInfo(uid);
  return state && state->IsDead;
}

// Returns a copy, so the caller may alter it without touching the run. The start values carry no
// UID; the caller has to fill it in, as MergeStates skips states without one.
InstanceCharacterPlayInfo InstanceDungeonManager::StartStateOf(const Ref<InstanceCharacterPlayInfo>& carried) const {
  if (carried) return *carried;
  return {.RemianHP = InstanceDungeonInfo->StartHP, .SkillGuage = InstanceDungeonInfo->StartSkillGuage};
}

// InstanceStageInfo becomes empty when the run has no stage with this number.
void InstanceDungeonManager::SetCurrentStage(int slotNumber) {
  InstanceStageInfo = FindBy(InstanceDungeonInfo->InstanceStageList, &protocol::InstanceStageInfo::Stage, slotNumber);
}

void InstanceDungeonManager::SetCurrentMonsterDatas(OrderedMap<int, Ref<StageMonsterData>> monsters) {
  StageMonsterDatas = std::move(monsters);
}

// Sets the number outright, whereas SetClearItemAndCharacter and SelectInstanceCampCharacter each
// raise it by one. From 4, an offer makes it 5 and the choice of a character 6.
void InstanceDungeonManager::ClearStage(int slotNumber) { InstanceDungeonInfo->LastClearedStage = slotNumber; }

// Keeps the battle's result as a list of its own and also carries it into the run.
void InstanceDungeonManager::SetInstanceCharacterPlayInfo(const List<Ref<InstanceCharacterPlayInfo>>& states) {
  CurrentInstanceCharacterPlayInfos = states;
  MergeStates(states);
}

// Shortens the last battle's list; the states carried by the run stay.
void InstanceDungeonManager::RemoveInstanceCharacterPlayInfo(const List<Ref<InstanceCharacterPlayInfo>>& states) {
  RemoveRecords(CurrentInstanceCharacterPlayInfos, states);
}

// Before the first battle of a run no character has a state that could have changed.
void InstanceDungeonManager::SelectItemAffectedCharacter(const List<Ref<InstanceCharacterPlayInfo>>& states) {
  if (!InstanceDungeonInfo->InstanceChracterPlayList.empty()) MergeStates(states);
}

// A state replaces the earlier one of the same UID in place, and a new UID goes to the end. With A
// and B known, merging B and C gives A, the new B, then C. Characters missing from the new states
// keep their old ones.
void InstanceDungeonManager::MergeStates(const List<Ref<InstanceCharacterPlayInfo>>& states) {
  auto& known = InstanceDungeonInfo->InstanceChracterPlayList;
  for (const auto& state : states) {
    if (state->UID.IsEmpty()) continue;  // a summoned character, which does not outlast its battle
    const auto before = GetCharacterPlayInfo(state->UID);
    if (before) {
      std::replace(known.begin(), known.end(), before, state);
    } else {
      known.push_back(state);
    }
  }
}

void InstanceDungeonManager::SetClearItemAndCharacter(List<Ref<protocol::InstanceItemnInfo>> items,
                                                      List<Ref<protocol::InstanceCharacterInfo>> characters) {
  InstanceDungeonInfo->InstanceItemSelectList = std::move(items);
  InstanceDungeonInfo->CampCharacterSelectList = std::move(characters);
  ++InstanceDungeonInfo->LastClearedStage;
}

// The offer ends even when the id is not on it; then nothing is gained. LastClearedStage does not
// move here, unlike in SelectInstanceCampCharacter.
void InstanceDungeonManager::SelectInstanceItem(int itemID) {
  auto& offers = InstanceDungeonInfo->InstanceItemSelectList;
  const auto chosen = FindBy(offers, &protocol::InstanceItemnInfo::InstanceItemID, itemID);
  if (chosen) InstanceDungeonInfo->InstanceItemList.push_back(chosen);
  offers.clear();
}

// All characters on offer were made so that the player could look at them. Those who were not chosen are removed.
void InstanceDungeonManager::SelectInstanceCampCharacter(std::string_view uid) {
  // A uid that matches nobody on offer turns everyone down, and the stage still counts as cleared.
  auto& offers = InstanceDungeonInfo->CampCharacterSelectList;
  for (const auto& offered : offers) {
    if (offered->UID == uid) {
      // The chosen one's dictionary entry stays, as Members finds joined recruits through it.
      InstanceDungeonInfo->CampCharacterList.push_back(offered);
    } else {
      InstanceCampCharacterDict.Remove(offered->UID);
    }
  }
  offers.clear();
  ++InstanceDungeonInfo->LastClearedStage;
}

List<Ref<TempCharacterInfo>> InstanceDungeonManager::Members() const {
  // A copy of the list, so adding recruits does not make them the player's own characters.
  List<Ref<TempCharacterInfo>> members = Player().TempCharacterInfos;
  for (const auto& joined : InstanceDungeonInfo->CampCharacterList) {
    const CampCharacter* recruit = GetInstanceCampCharacterInfos(joined->UID);
    // A recruit whose rows were missing was never stored and is left out.
    if (recruit) members.push_back(recruit->Character->TempCharacterInfo);
  }
  return members;
}

List<Ref<UIInstanceCharacterItemData>> InstanceDungeonManager::GetInstanceCharacterItemDatas() {
  List<Ref<UIInstanceCharacterItemData>> roster;
  for (const auto& member : Dungeon().Members()) {
    roster.push_back(MakeRef<UIInstanceCharacterItemData>(member, Dungeon().GetCharacterPlayInfo(member->UID())));
  }
  const CharacterInfoComparer strongestFirst(CharacterSortType::kAttack, true);
  // A stable sort keeps members whom the comparer ranks equal in the order of Members, own
  // characters before recruits.
  std::stable_sort(roster.begin(), roster.end(), [&](const auto& a, const auto& b) {
    return strongestFirst(a->TempCharacterInfo, b->TempCharacterInfo);
  });
  return roster;
}

// Values with the same BuffIndex add up: two matching items of 5 and 10 give 15. Without a
// character row or a run the result is empty.
BuffAmounts InstanceDungeonManager::GetInstanceDungeonItemBuffDict(Row<CharacterData> character, int line) const {
  BuffAmounts buffs;
  if (!character || !InstanceDungeonInfo) return buffs;
  for (const auto& held : InstanceDungeonInfo->InstanceItemList) {
    const auto item = Data().InstanceItemDataStorage()->GetInstanceItemData(held->InstanceItemID);
    if (item && CheckBuffItem(*character, line, *held, *item)) buffs[item->BuffIndex] += item->BuffValue;
  }
  return buffs;
}

// The target comes from the held item's record and the buff from the table row. BuffIndex 0 means
// that the item has no buff to give, whatever its target.
bool InstanceDungeonManager::CheckBuffItem(const CharacterData& character, int line,
                                           const protocol::InstanceItemnInfo& heldItem, const InstanceItemData& item) {
  if (item.BuffIndex == 0) return false;
  switch (heldItem.TargetType) {
    case InstanceItemTargetType::kAllLive:
    case InstanceItemTargetType::kAllDie: return true;
    case InstanceItemTargetType::kHalvenor: return character.Realm == RealmType::Halvenor;
    case InstanceItemTargetType::kVoziv: return character.Realm == RealmType::Voziv;
    case InstanceItemTargetType::kDaruzed: return character.Realm == RealmType::Daruzed;
    case InstanceItemTargetType::kOutlaw: return character.Realm == RealmType::Outlaw;
    case InstanceItemTargetType::kAttacker: return character.Job == JobType::Attacker;
    case InstanceItemTargetType::kDefender: return character.Job == JobType::Defender;
    case InstanceItemTargetType::kSupporter: return character.Job == JobType::Supporter;
    case InstanceItemTargetType::kController: return character.Job == JobType::Controller;
    case InstanceItemTargetType::kHealer: return character.Job == JobType::Healer;
    case InstanceItemTargetType::kHit: return character.AtkType == AttackType::Blow;
    case InstanceItemTargetType::kCut: return character.AtkType == AttackType::Cut;
    case InstanceItemTargetType::kFront: return line == 1;
    case InstanceItemTargetType::kRear: return line == 2;
  }
  // Reached when the server sends a target type that is not among the cases; such an item gives
  // nothing.
  return false;
}

}  // namespace game
