/*
 * Works out the common level, SyncLevel, and keeps the slots and the characters' sync marks in
 * step with it. InitCharacterSyncLevel rebuilds everything from the player's state, while
 * LevelUpCheck and UpdateHighLevelCharacterInfos handle single changes and avoid a rebuild where
 * they can. Before the unlock the last of the strongest group sets the level; afterwards it comes
 * from ResonatingLevelInfo and the group is empty. The slots belong to the player's state, so
 * changes made here are seen by its other readers.
 */
#include "player/LevelSyncManager.h"

#include <algorithm>

#include "core/Records.h"
#include "core/TimeUtility.h"
#include "gamedata/tables/GameConstantsData.h"
#include "model/Order.h"
#include "player/ClientDataManager.h"
#include "player/UICharacterItemData.h"
#include "protocol/growth/SyncCenter.h"

namespace game {
namespace {

// Reads the character's record rather than Level(), the level shown, which can differ from it.
int OwnLevel(const TempCharacterInfo& character) { return character.GameCharacterInfo->Level; }

void SortByOwnLevel(List<Ref<TempCharacterInfo>>& characters) {
  std::sort(characters.begin(), characters.end(),
            [](const auto& a, const auto& b) { return LevelSyncManager::IsCompareCharacterRealLevel(*a, *b) < 0; });
}

// Being synced affects combat power, so the cached power is marked stale along with the change. A
// uid the player does not own is ignored, as happens after a character has left the roster.
void SetSynced(std::string_view uid, bool isSynced) {
  const auto character = Player().GetCharacterInfo(uid);
  if (!character) return;
  character->IsLevelSyncCharacter = isSynced;
  character->MarkCombatPowerStale();
}

}  // namespace

const List<Ref<protocol::SyncCenterSlotInfo>>& LevelSyncManager::LevelSyncList() const {
  return Player().LevelSyncList;
}

int LevelSyncManager::CharacterHighLevel() const {
  return HighLevelCharacterInfos.empty() ? 0 : HighLevelCharacterInfos.front()->Level();
}

// The UID breaks ties. Without it, std::sort could order equal levels differently each time, and
// the last place in the strongest group would change hands.
int LevelSyncManager::IsCompareCharacterRealLevel(const TempCharacterInfo& a, const TempCharacterInfo& b) {
  const int byLevel = HigherFirst(OwnLevel(a), OwnLevel(b));
  return byLevel != 0 ? byLevel : a.UID().compare(b.UID());
}

int LevelSyncManager::IsCompareCharacterLevelAndGrade(const TempCharacterInfo& a, const TempCharacterInfo& b) {
  const int byLevel = HigherFirst(a.Level(), b.Level());
  if (byLevel != 0) return byLevel;
  const int byGrade = HigherFirst(a.Grade(), b.Grade());
  return byGrade != 0 ? byGrade : a.UID().compare(b.UID());
}

// The sort comes first because CollectStrongest takes the group from the head of the list. The
// slots are marked last, once that group has been taken out of them.
void LevelSyncManager::InitCharacterSyncLevel() {
  SortByOwnLevel(EditPlayer().TempCharacterInfos);
  IsExceedLevel = bool(Player().ResonatingLevelInfo);
  if (IsExceedLevel) {
    SyncLevel = Player().ResonatingLevelInfo->Level;
    HighLevelCharacterInfos.clear();  // the characters who were the strongest start at level 1 again and need slots too
  } else {
    CollectStrongest();
  }
  UpdateLevelSyncList();
  UpdateUnLimitCharacterMaxLevel();
}

// For own levels 270, 265, 260, 250, 240 and 230 the group is the first five and SyncLevel becomes
// 240. Three of them reach 260, so IsExceedAble stays false.
void LevelSyncManager::CollectStrongest() {
  ExceedCharacterItemDatas.clear();
  HighLevelCharacterInfos.clear();
  for (const auto& character : Player().TempCharacterInfos) {
    if (OwnLevel(*character) >= kSyncUnlimitLevel) AddExceedCharacter(character);
    // Goes on after the group is full, since characters beyond it may still count towards the
    // unlock.
    if (HighLevelCharacterInfos.size() == kSyncCharacterNum) continue;
    // One of the strongest sets the level and so cannot borrow it from a slot as well.
    FreeSlotOf(character->UID());
    HighLevelCharacterInfos.push_back(character);
  }
  IsExceedAble = ExceedCharacterItemDatas.size() >= kSyncLeaderCount;
  TakeLevelOfLast();
}

void LevelSyncManager::AddExceedCharacter(const Ref<TempCharacterInfo>& character) {
  // Compares references, so repeated level-ups of one character add one entry.
  const bool isKnown = std::any_of(ExceedCharacterItemDatas.begin(), ExceedCharacterItemDatas.end(),
                                   [&](const auto& data) { return data->TempCharacterInfo == character; });
  if (!isKnown) ExceedCharacterItemDatas.push_back(MakeRef<UICharacterItemData>(character));
}

// The slot has no waiting time, since it was not the player who took the character out.
void LevelSyncManager::FreeSlotOf(std::string_view uid) {
  const auto slot = FindBy(LevelSyncList(), &protocol::SyncCenterSlotInfo::CharacterUID, uid);
  // Free slots have an empty CharacterUID, so an empty uid would match one of them.
  if (!slot || uid.empty()) return;
  SetSynced(uid, false);
  slot->CharacterUID = {};
}

void LevelSyncManager::LevelUpCheck(std::string_view uid) {
  const auto character = Player().GetCharacterInfo(uid);
  if (!character || IsExceedLevel) return;
  if (character->Level() >= kSyncUnlimitLevel) AddExceedCharacter(character);
  IsExceedAble = ExceedCharacterItemDatas.size() >= kSyncLeaderCount;
  // A character no higher than the common level cannot raise it.
  if (SyncLevel >= character->Level()) return;

  if (!HighLevelCharacterInfos.Contains(character)) {
    HighLevelCharacterInfos.push_back(character);
  } else if (HighLevelCharacterInfos.back() != character) {
    // In the group but not last: the last one still sets the level, so nothing changes.
    return;
  }
  SortByOwnLevel(HighLevelCharacterInfos);
  // With a group of 100, 90, 80, 70 and 60, a newcomer at 61 makes six; the sort puts 60 last, it
  // drops out, and SyncLevel becomes 61.
  if (HighLevelCharacterInfos.size() > kSyncCharacterNum) HighLevelCharacterInfos.pop_back();
  TakeLevelOfLast();
  UpdateLevelSyncList();
}

// Only a complete group sets the level; with fewer characters it stays.
void LevelSyncManager::TakeLevelOfLast() {
  if (HighLevelCharacterInfos.size() == kSyncCharacterNum) SyncLevel = OwnLevel(*HighLevelCharacterInfos.back());
}

// Besides setting the mark, this makes the occupants' combat power stale, so it has to follow a
// change of SyncLevel.
void LevelSyncManager::UpdateLevelSyncList() {
  for (const auto& slot : LevelSyncList()) {
    if (!slot->CharacterUID.IsEmpty()) SetSynced(slot->CharacterUID, true);
  }
}

// The slot is freed in either case, but a full rebuild is needed just when the strongest group has
// lost a member.
void LevelSyncManager::UpdateHighLevelCharacterInfos(std::string_view uid) {
  FreeSlotOf(uid);
  if (IsAmongStrongest(uid)) InitCharacterSyncLevel();
}

bool LevelSyncManager::IsAmongStrongest(std::string_view uid) const {
  return bool(FindBy(HighLevelCharacterInfos, &TempCharacterInfo::UID, uid));
}

// Once the limit is unlocked the group is empty, and holding a slot is what rules a character out.
bool LevelSyncManager::IsSyncAbleCharacter(std::string_view uid) const {
  return !IsAmongStrongest(uid) && !FindBy(LevelSyncList(), &protocol::SyncCenterSlotInfo::CharacterUID, uid);
}

void LevelSyncManager::UpdateSlotCharacter(int slotNum, std::string_view uid) {
  const auto slot = FindBy(LevelSyncList(), &protocol::SyncCenterSlotInfo::Slot, slotNum);
  if (!slot) return;
  if (uid.empty()) {
    const auto rest = TimeSpan::FromMinutes(Player().GameConstants().SyncCenterSlotCooldownTime);
    slot->DelayTime = TimeUtility::ServerBaseUtcNow() + rest;
    // The mark and the equipment are handled through the slot's uid, so the slot is emptied after
    // both.
    SetSynced(slot->CharacterUID, false);
    EditPlayer().TakeOffEquipment(slot->CharacterUID);
    slot->CharacterUID = {};
  } else {
    slot->CharacterUID = uid;
    SetSynced(uid, true);
  }
  // Borrowed levels count in the characters' power, so either branch changes the total.
  Player().UpdateTotalPower();
}

void LevelSyncManager::SlotUnlock(int slotNum) {
  EditPlayer().LevelSyncList.push_back(MakeRef(protocol::SyncCenterSlotInfo{.Slot = slotNum}));
}

// Kinds are told apart by DataID: myth characters with DataIDs 7, 7 and 9 count as two. Kinds
// already listed are kept, so a repeated call adds just the new ones.
void LevelSyncManager::UpdateUnLimitCharacterMaxLevel() {
  if (!IsExceedLevel) return;
  for (const auto& character : Player().TempCharacterInfos) {
    const bool isMyth = character->Grade() >= GradeEnum::kMyth;
    if (isMyth && !FindBy(MythCharacterInfoList, &TempCharacterInfo::DataID, character->DataID())) {
      MythCharacterInfoList.push_back(character);
    }
  }
  ExceedLevelCharacterNum = static_cast<int>(MythCharacterInfoList.size());
  SyncExceedMaxLevel = ResonanceCapFor(ExceedLevelCharacterNum);
}

}  // namespace game
