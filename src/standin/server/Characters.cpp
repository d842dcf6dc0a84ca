/*
 * Answers the requests that grow a player's characters, equipment, decks and collection. A handler
 * takes the Turn, which holds the player's records and the game tables, checks the request with
 * Require, pays through the Turn and then changes the records in place. What the player gets back
 * is gathered in one Reward per request and returned in the result. Conversation commits the
 * records only after a handler has returned, so a Require that fails halfway through a list also
 * drops the changes made for the entries before it. The registration at the end makes the handlers
 * reachable.
 */
#include <algorithm>

#include "gamedata/MaterialRule.h"
#include "gamedata/Prices.h"
#include "gamedata/RevertRules.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterEncExpData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/EncyclopediaData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/ItemStrengthenData.h"
#include "model/EquipmentType.h"
#include "protocol/Growth.h"
#include "standin/server/Answers.h"
#include "standin/server/Decks.h"
#include "standin/server/LevelSync.h"
#include "standin/server/Missions.h"
#include "standin/server/Reward.h"
#include "standin/server/arena/Arena.h"

namespace game::server {

using namespace protocol;

namespace {

// Characters

CharacterLevelUpResult CharacterLevelUp(Turn& turn, const CharacterLevelUpReqeust& request) {
  const auto character = turn.Character(request.TargetUID);
  RequireOwnLevel(turn, request.TargetUID);
  const auto grade = turn.Data.CharacterStrengthenDataStorage()->GetCharacterStrengthenData(character->Grade);
  // The sum is made in 64 bits because LevelUpCount comes from the client. With level 200 and a
  // count of 2147483647, a 32-bit sum would overflow, while this one is simply above LevelLimit
  // and refused. The casts back to 32 bits come after that check.
  const std::int64_t target = std::int64_t{character->Level} + request.LevelUpCount;
  Require(grade && request.LevelUpCount > 0 && target <= grade->LevelLimit, Reason::kCharacterLevelInvalid);
  // The costs cover the whole way from the present level to the target, so they have to be read
  // before Level is changed.
  const LevelUpNeed need =
      turn.Data.CharacterLevelDataStorage()->GetLevelUpNeed(character->Level, static_cast<std::int32_t>(target));
  turn.Pay(ItemID::CharacterEXP, need.Exp);
  turn.Pay(ItemID::Gold, need.Coin);
  turn.Pay(ItemID::GrowthPill, need.Pill);
  character->Level = static_cast<std::int32_t>(target);
  // Runs after Level is written, because it is handed the character and has to see the new level.
  SyncAfterLevelUp(turn, *character);
  // Counts levels, not requests: going from 10 to 15 in one request counts 5.
  Achieve(turn, Feat::kCharacterLevel, request.LevelUpCount);
  return {};
}

// Uses up one character as material for the target. The rule says which grade the material must
// have and whether it must be a copy of the target; the realm has to match in either case. The
// costs of the material's levels go into the reward, so the player loses the character but not
// what was spent on its levels.
void UseMaterial(Turn& turn, const GameCharacterInfo& target, const MaterialRule& rule, const Text& uid,
                 Reward& reward) {
  const auto& characters = *turn.Data.CharacterDataStorage();
  const auto material = turn.Character(uid);
  // The target is a character of the player too and could otherwise be named as its own material,
  // which would remove the record that Strengthen is about to raise.
  Require(uid != target.UID, Reason::kCharacterMaterialCharacterInvalid);
  Require(material->Grade == rule.Grade, Reason::kCharacterMaterialGradeInvalid);
  Require(characters.GetCharacterData(material->DataID)->Realm == characters.GetCharacterData(target.DataID)->Realm,
          Reason::kCharacterMaterialRealmInvalid);
  Require(!rule.IsSameCharacter || material->DataID == target.DataID, Reason::kCharacterMaterialCharacterInvalid);
  // Has to come before the removal, since it works from the material's record.
  reward.LevelCosts(*material);
  turn.RemoveCharacter(uid);
}

// Raises one character by a single grade. The material rule is made from the grade that the
// character has now, so all materials are checked against it before the new grade is written.
void Strengthen(Turn& turn, const TargetMaterialInfo& wish, Reward& reward) {
  const auto character = turn.Character(wish.TargetUID);
  const auto data = turn.Data.CharacterDataStorage()->GetCharacterData(character->DataID);
  const auto grade = turn.Data.CharacterStrengthenDataStorage()->GetCharacterStrengthenData(character->Grade);
  // Rare characters stop at a grade of their own from the constants, even where the strengthen
  // table still names a next grade.
  const bool isAtItsEnd = data->Grade == GradeEnum::kRare && character->Grade >= turn.Constants.RareCharacterMaxGrade;
  // A row whose NextGrade is not above the present grade marks the end of the ladder. The request
  // carries a count, but one wish is one step, so anything other than 1 is refused.
  Require(grade && grade->NextGrade > character->Grade && !isAtItsEnd && wish.StrengthenCount == 1,
          Reason::kCharacterStrengthenInvalid);
  const MaterialRule rule = MaterialRuleOf(*grade, *data);
  // The number must match exactly. Extra materials are refused rather than used up for nothing.
  Require(static_cast<std::int32_t>(wish.MaterialUIDList.size()) == rule.Count, Reason::kCharacterMaterialCountInvalid);
  for (const Text& uid : wish.MaterialUIDList) UseMaterial(turn, *character, rule, uid, reward);
  character->Grade = grade->NextGrade;
}

CharacterStrengthenResult CharacterStrengthen(Turn& turn, const CharacterStrengthenReqeust& request) {
  Reward reward(turn);
  for (const auto& wish : request.TargetMaterialList) Strengthen(turn, *wish, reward);
  // Every wish that got this far raised exactly one grade, so the length of the list is the number
  // of grades gained: three wishes count 3.
  Achieve(turn, Feat::kCharacterStrengthen, static_cast<std::int32_t>(request.TargetMaterialList.size()));
  return {.RewardResult = reward.Result()};
}

// Turns characters of the normal grade into items. The player gets the yield for the character
// itself and, on top of it, the costs of its levels.
CharacterDismantleResult CharacterDismantle(Turn& turn, const CharacterDismantleReqeust& request) {
  Reward reward(turn);
  for (const Text& uid : request.MaterialUIDList) {
    const auto character = turn.Character(uid);
    Require(character->Grade == GradeEnum::kNormal, Reason::kCharacterMaterialGradeInvalid);
    // Both amounts are taken from the record, so they are collected before the character is
    // removed.
    reward.Dismantled(*character).LevelCosts(*character);
    turn.RemoveCharacter(uid);
  }
  return {.RewardResult = reward.Result()};
}

// Puts characters back to level 1 and returns what their levels cost. The character keeps its
// grade and its UID, but its equipment is taken off.
CharacterResetResult CharacterReset(Turn& turn, const CharacterResetReqeust& request) {
  Reward reward(turn);
  for (const Text& uid : request.MaterialUIDList) {
    const auto character = turn.Character(uid);
    RequireOwnLevel(turn, uid);
    // A character at level 1 has nothing to return, so it is refused before cash is taken for it.
    Require(character->Level > 1, Reason::kCharacterLevelInvalid);
    // Paid inside the loop, so the price is per character: three UIDs cost three times
    // CharcterResetPrice.
    turn.PayCash(turn.Constants.CharcterResetPrice);
    // Has to read the old level, so it stands before Level is set to 1.
    reward.LevelCosts(*character);
    character->Level = 1;
    turn.TakeOffEquipment(uid);
    SyncAfterLoss(turn, uid);
  }
  return {.RewardResult = reward.Result()};
}

// Whether the player owns another copy of at least this grade. The best copy cannot be reverted.
bool IsSpareCopy(const Turn& turn, const GameCharacterInfo& character) {
  return std::ranges::any_of(turn.Player.CharacterInfos, [&character](const auto& other) {
    // Without the UID test a character would count as its own spare. Equal grades are enough: of
    // two copies at the same grade either may be reverted, but once one has dropped to a lower
    // grade it no longer covers the other. Within one request the later UIDs already see the
    // grades that the earlier ones were left with.
    return other->UID != character.UID && other->DataID == character.DataID && other->Grade >= character.Grade;
  });
}

// Lowers a copy to kRevertedGrade and pays out copies and realm items for the grades given up. The
// record stays with its UID; only its grade changes.
void Revert(Turn& turn, GameCharacterInfo& character, Reward& reward) {
  const auto data = turn.Data.CharacterDataStorage()->GetCharacterData(character.DataID);
  const auto grade = turn.Data.CharacterStrengthenDataStorage()->GetCharacterStrengthenData(character.Grade);
  Require(grade && IsRevertableGrade(*data, character.Grade), Reason::kCharacterMaterialGradeInvalid);
  // Nothing here returns level costs, so the levels have to be given back first, through
  // CharacterReset.
  Require(character.Level == 1, Reason::kCharacterLevelInvalid);
  Require(IsSpareCopy(turn, character), Reason::kCharacterMaterialCharacterInvalid);
  turn.PayCash(turn.Constants.CharcterRevertPrice);
  // Worked out from the grade row read above, so it reflects the grade before the character is
  // lowered.
  const RevertReturn returned = RevertReturnOf(*data, *grade, turn.Constants);
  for (std::int32_t i = 0; i < returned.Copies; ++i) reward.Character(character.DataID, kRevertedGrade);
  reward.Item(returned.RealmItemID, returned.RealmItems);
  character.Grade = kRevertedGrade;
}

CharacterRevertResult CharacterRevert(Turn& turn, const CharacterRevertReqeust& request) {
  Reward reward(turn);
  for (const Text& uid : request.MaterialUIDList) Revert(turn, *turn.Character(uid), reward);
  return {.RewardResult = reward.Result()};
}

CharacterInvenIncreaseResult CharacterInvenIncrease(Turn& turn, const CharacterInvenIncreaseReqeust&) {
  turn.PayCash(turn.Constants.CharacterInvenAddCash);
  turn.Player.CharacterInven += turn.Constants.CharacterInvenAdd;
  return {};
}

TrainingSlotUpdateResult TrainingSlotUpdate(Turn& turn, const TrainingSlotUpdateReqeust& request) {
  // The slot is a Ref that the client may leave out, and it is dereferenced below. The record with
  // the same TrainerSlot is overwritten as a whole, so sending a slot twice still leaves one
  // record for it.
  Require(!!request.Slot, Reason::kTrainingTrainerSlotInvalid);
  *FindOrAdd(turn.Player.TrainingSlotList, &TrainingSlotInfo::TrainerSlot, request.Slot->TrainerSlot) = *request.Slot;
  return {};
}

// Equipment

void TakeOffSlot(Turn& turn, const Text& character, std::int32_t slot) {
  // Frees one slot of a character. The slot is told by the SubCategory of the item's data, and the
  // loop goes on after a match, so the slot is empty afterwards however many items claimed it.
  for (const auto& item : turn.Player.ItemInfos) {
    // Items without an Equipment part are in the same list and have to be skipped before the owner
    // is read.
    if (!item->Equipment || item->Equipment->EquipedCharacterUID != character) continue;
    if (turn.Data.ItemDataStorage()->GetItemData(item->ItemID)->SubCategory == slot) {
      item->Equipment->EquipedCharacterUID = {};
    }
  }
}

// Refuses an item that fits none of the equipment slots for this character.
void RequireFit(const Turn& turn, const ItemData& item, const Text& characterUID) {
  const auto character = turn.Data.CharacterDataStorage()->GetCharacterData(turn.Character(characterUID)->DataID);
  const auto fits = [&](EquipmentType slot) { return Fits(item, *character, slot); };
  Require(std::ranges::any_of(kEquipmentSlots, fits), Reason::kItemInvalidUseType);
}

// Puts equipment on or takes it off, wish by wish in the order sent. An empty CharacterUID means
// taking it off and needs no check of slot or fit.
EquipmentEquipResult EquipmentEquip(Turn& turn, const EquipmentEquipReqeust& request) {
  for (const auto& wish : request.EquipRequestList) {
    const auto item = turn.Equipment(wish->EquipmentUID);
    if (!wish->CharacterUID.IsEmpty()) {
      const auto data = turn.Data.ItemDataStorage()->GetItemData(item->ItemID);
      Require(!!data, Reason::kItemInvalidID);
      RequireFit(turn, *data, wish->CharacterUID);
      // Clears the slot first, so that a character never ends up with two items of one
      // SubCategory. If the item already sits there, it is taken off here and put back on below.
      TakeOffSlot(turn, wish->CharacterUID, data->SubCategory);
    }
    // Overwriting the owner also moves an item straight from one character to another, since the
    // item holds the only link.
    item->Equipment->EquipedCharacterUID = wish->CharacterUID;
  }
  return {};
}

EquipmentStrengthenResult EquipmentStrengthen(Turn& turn, const EquipmentStrengthenReqeust& request) {
  EquipmentInfo& equipment = *turn.Equipment(request.TargetUID)->Equipment;
  // The row of the next level holds the fees for reaching it and also tells whether there is such
  // a level. From Strengthen 3 the row for 4 is read, and if there is none the request is refused.
  const auto level =
      turn.Data.ItemStrengthenDataStorage()->GetItemStrengthenData(equipment.Grade, equipment.Strengthen + 1);
  Require(!!level, Reason::kItemInvalidUseCount);
  for (const Cost& fee : FeesOf(*level)) turn.Pay(fee);
  ++equipment.Strengthen;
  Achieve(turn, Feat::kEquipmentStrengthen);
  return {};
}

EquipmentDismantleResult EquipmentDismantle(Turn& turn, const EquipmentDismantleReqeust& request) {
  Reward reward(turn);
  for (const Text& uid : request.TargetList) {
    const auto item = turn.Equipment(uid);
    // Worn equipment has to be taken off first, so dismantling never empties a character's slot
    // unasked.
    Require(item->Equipment->EquipedCharacterUID.IsEmpty(), Reason::kItemInvalidUseType);
    reward.Dismantled(*item);
    RemoveRecords(turn.Player.ItemInfos, {item});
  }
  return {.RewardResult = reward.Result()};
}

// Parties

// The client keeps the decks that it sent, since this answer brings none.
DeckSaveResult DeckSave(Turn& turn, const DeckSaveRequest& request) {
  for (const auto& deck : request.Decks) StoreDeck(turn, *deck);
  NoteSavedDecks(turn, request.Decks);
  return {};
}

DeckUnlockResult DeckUnlock(Turn& turn, const DeckUnlockRequest& request) {
  // This range test relies on the preset types following each other in the enumeration.
  const bool isPreset = request.Type >= DeckType::Preset01 && request.Type <= DeckType::Preset10;
  Require(isPreset && !FindBy(turn.Player.DeckList, &DeckInfo::Type, request.Type), Reason::kDeckInvalid);
  turn.Pay(PriceOfPreset(turn.Constants, request.Type));
  // The record itself marks the preset as unlocked: the check above refuses a type that has one,
  // so nobody pays twice.
  FindOrAdd(turn.Player.DeckList, &DeckInfo::Type, request.Type);
  return {};
}

// Collection

Row<CharacterEncExpData> NextStep(const Turn& turn, const EncyclopediaCharacterInfo& character) {
  const auto data = turn.Data.CharacterDataStorage()->GetCharacterData(character.CharacterDataID);
  const auto* steps = data ? turn.Data.CharacterEncExpDataStorage()->GradeLevelDict().Find(data->Grade) : nullptr;
  if (!steps) return {};
  // Finds the first step past the last rewarded one, which needs the steps in rising order of ID.
  const auto next =
      std::ranges::find_if(*steps, [&](const auto& step) { return step->ID > character.LastRewardedLevel; });
  // Only that one step is considered, so none is skipped. With steps 1, 2 and 3 needing counts of
  // 1, 3 and 5, a count of 4 and step 1 rewarded, this gives step 2; asked again after that it
  // gives nothing, as 4 is below 5. The count is compared, not spent.
  return next != steps->end() && character.Count >= (*next)->NextGetChracterNum ? *next : nullptr;
}

// Adds experience to the collection and raises its level as often as it suffices, carrying the
// rest over. If level 1 needs 100 and level 2 needs 150, then 260 points lead to level 3 with 10
// left.
void RaiseCollection(Turn& turn, std::int32_t exp) {
  EncyclopediaInfo& mine = *turn.Player.EncyclopediaInfo;
  mine.Exp += exp;
  for (;;) {
    const auto level = turn.Data.EncyclopediaDataStorage()->GetEncyclopediaData(mine.Level);
    // A missing row or a need of 0 marks the last level, where experience just piles up. Without
    // the test for 0 the loop would go on raising the level at no cost.
    if (!level || level->NextEncExp == 0 || mine.Exp < level->NextEncExp) return;
    mine.Exp -= level->NextEncExp;
    ++mine.Level;
  }
}

// Rewards everything that is due, or one step of the character that the request names.
EncyclopediaRewardResult EncyclopediaReward(Turn& turn, const EncyclopediaRewardRequest& request) {
  Reward reward(turn);
  bool isAny = false;
  // Loops over a copy of the list, so that a reward which adds an entry to the player's own list
  // cannot disturb the loop. The Refs in the copy still point to the player's records, so the
  // steps noted below are kept.
  for (const auto& character :
       List<Ref<EncyclopediaCharacterInfo>>(turn.Player.EncyclopediaInfo->CharacterEncInfoList)) {
    if (request.CharacterDataID != 0 && request.CharacterDataID != character->CharacterDataID) continue;
    while (const auto step = NextStep(turn, *character)) {
      // Moves NextStep on to the following step; without it the loop would pay the same step
      // forever.
      character->LastRewardedLevel = step->ID;
      isAny = true;
      RaiseCollection(turn, step->RewardEncEXP);
      // A step pays either experience for the collection or a package, never both.
      if (step->RewardEncEXP == 0) reward.Package(step->RewardPackageID);
      if (request.CharacterDataID != 0) break;
    }
  }
  Require(isAny, Reason::kEncyclopediaRewardInvalid);
  return {.RewardResult = reward.Result()};
}

// The lambda lists the handlers for this part of the protocol. Only the function is passed, so its
// signature has to tell which request it answers. A new handler needs a line here, as nothing else
// refers to it.
const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(CharacterLevelUp);
  answers.On(CharacterStrengthen);
  answers.On(CharacterDismantle);
  answers.On(CharacterReset);
  answers.On(CharacterRevert);
  answers.On(CharacterInvenIncrease);
  answers.On(TrainingSlotUpdate);
  answers.On(EquipmentEquip);
  answers.On(EquipmentStrengthen);
  answers.On(EquipmentDismantle);
  answers.On(DeckSave);
  answers.On(DeckUnlock);
  answers.On(EncyclopediaReward);
});

}  // namespace
}  // namespace game::server
