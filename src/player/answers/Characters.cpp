/*
 * Changes characters and equipment as the server has confirmed, and takes or returns what that
 * costs. Levels have two ways in: ApplyCharacterLevelUp() does everything in one go, while a held
 * button calls TakeLevel() repeatedly and ends with either KeepTakenLevels() or
 * GiveTakenLevelsBack(). Both ways share TakeLevels() for the payment and NoteLevel() for the
 * record that battles are checked against. Functions that look up a character by uid do nothing to
 * it when the uid is unknown.
 */
#include "player/answers/Characters.h"

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/Prices.h"
#include "gamedata/RevertRules.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "model/TempCharacterInfo.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "player/answers/Pay.h"
#include "protocol/core/Records.h"
#include "protocol/growth/Character.h"
#include "protocol/growth/Equipment.h"
#include "protocol/growth/Training.h"

namespace game {

using namespace protocol;

namespace {

int OwnLevel(const TempCharacterInfo& character) { return character.GameCharacterInfo->Level; }

LevelUpNeed NeedOf(int fromLevel, int toLevel) {
  return Data().CharacterLevelDataStorage()->GetLevelUpNeed(fromLevel, toLevel);
}

// The old level is kept aside, because the cost spans from it to the new one: 3 levels from level
// 10 cost the need from 10 to 13.
void TakeLevels(TempCharacterInfo& character, int levels) {
  const int level = OwnLevel(character);
  character.SetLevel(level + levels);
  PayLevels(NeedOf(level, level + levels));
}

// A negative decrease adds the amount. The three changes hold back their own currency update, and
// the one call at the end announces them together.
void GiveBack(const LevelUpNeed& need) {
  EditPlayer().DecreaseItem(ItemID::CharacterEXP, -need.Exp, false);
  EditPlayer().DecreaseItem(ItemID::Gold, -need.Coin, false);
  EditPlayer().DecreaseItem(ItemID::GrowthPill, -need.Pill, false);
  Player().CurrencyChanged(false);
}

// A battle does not start while a level differs from what is noted here.
void NoteLevel(const TempCharacterInfo& character) {
  EditPlayer().LastCheckedCharacterLevelDict.Set(character.UID(), OwnLevel(character));
}

}  // namespace

// --- Levels

void ApplyCharacterLevelUp(std::string_view uid, int levelUpCount) {
  const auto character = Player().GetCharacterInfo(uid);
  if (!character) return;
  TakeLevels(*character, levelUpCount);
  KeepTakenLevels(uid);
}

// Pays and raises, but does not note the level. The character's noted level therefore lags behind
// until KeepTakenLevels() or GiveTakenLevelsBack() closes the hold.
void TakeLevel(TempCharacterInfo& character) { TakeLevels(character, 1); }

// Nothing is paid here, since each level was paid when it was taken. The level sync is checked
// once for the whole hold.
void KeepTakenLevels(std::string_view uid) {
  const auto character = Player().GetCharacterInfo(uid);
  if (!character) return;
  LevelSyncManager::Instance()->LevelUpCheck(uid);
  NoteLevel(*character);
}

// Takes back the topmost levels: a later hold may have added some, and the server will count them lower.
void GiveTakenLevelsBack(std::string_view uid, int levels) {
  const auto character = Player().GetCharacterInfo(uid);
  if (!character) return;
  // At level 15 with 3 levels to return, the character drops to 12 and the need from 12 to 15 is
  // refunded.
  const int level = OwnLevel(*character);
  character->SetLevel(level - levels);
  GiveBack(NeedOf(level - levels, level));
  NoteLevel(*character);
}

// --- Grades, farewell, room

void ApplyCharacterStrengthen(const List<Ref<TargetMaterialInfo>>& targets, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  for (const auto& target : targets) {
    EditPlayer().StrengthenCharacter(target->TargetUID, target->StrengthenCount);
    for (const Text& uid : target->MaterialUIDList) EditPlayer().RemoveCharacter(uid);
  }
  // Once, after all the targets have their new grades and the used characters are gone.
  LevelSyncManager::Instance()->UpdateUnLimitCharacterMaxLevel();
}

void ApplyCharacterDismantle(const List<Text>& uids, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  for (const Text& uid : uids) EditPlayer().RemoveCharacter(uid);
}

// The fee and the reward are booked even if the character is not found; only the changes to the
// character itself depend on the lookup.
void ApplyCharacterReset(std::string_view uid, const Ref<RewardResultInfo>& reward) {
  GiveAtOnce(reward);
  Pay({ItemID::Cash, Player().GameConstants().CharcterResetPrice});
  const auto character = Player().GetCharacterInfo(uid);
  if (!character) return;
  character->SetLevel(1);
  NoteLevel(*character);
  EditPlayer().TakeOffEquipment(uid);
  // Last, so that the level sync sees the character at level 1.
  LevelSyncManager::Instance()->UpdateHighLevelCharacterInfos(uid);
}

void ApplyCharacterRevert(const List<Text>& uids, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  for (const Text& uid : uids) {
    const auto character = Player().GetCharacterInfo(uid);
    if (character) character->SetGrade(kRevertedGrade);
    // The price is per character: three uids at a price of 100 cost 300.
    Pay({ItemID::Cash, Player().GameConstants().CharcterRevertPrice});
  }
}

void ApplyCharacterInvenIncrease() {
  Pay({ItemID::Cash, Player().GameConstants().CharacterInvenAddCash});
  EditPlayer().CharacterInven += Player().GameConstants().CharacterInvenAdd;
}

// Overwrites the whole record of that trainer slot, or adds one if the slot has none yet.
void ApplyTrainSlotUpdate(const TrainingSlotInfo& slot) {
  *FindOrAdd(EditPlayer().TrainingSlotList, &TrainingSlotInfo::TrainerSlot, slot.TrainerSlot) = slot;
}

// --- Equipment

void ApplyEquipmentEquip(const List<Ref<EquipmentEquipInfo>>& changes) {
  // Each change names an item and its wearer; an item that the player does not have is skipped.
  for (const auto& change : changes) {
    const auto item = Player().GetItem(change->EquipmentUID);
    if (item) item->SetEquipCharacterUID(change->CharacterUID.Str());
  }
}

void ApplyEquipmentStrengthen(std::string_view itemUID) {
  const auto item = Player().GetItem(itemUID);
  // Fetched before the item is strengthened, as afterwards the item would name the step after this
  // one. Without an item or a further step nothing is changed or paid.
  const auto next = item ? item->NextStrengthen() : nullptr;
  if (!next) return;
  EditPlayer().StrengthenEquipment(itemUID);
  for (const Cost& fee : FeesOf(*next)) Pay(fee);
}

void ApplyDismantle(const List<Text>& itemUIDs, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  for (const Text& uid : itemUIDs) EditPlayer().RemoveItem(uid);
  Player().GoodsChanged(BottomToggleType::kCharacter);  // the badge for better equipment may have to go
}

}  // namespace game
