#include <algorithm>
#include <set>

#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterEncExpData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/EncyclopediaData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/ItemStrengthenData.h"
#include "protocol/Growth.h"
#include "standin/server/Answers.h"
#include "standin/server/Missions.h"
#include "standin/server/Reward.h"

namespace game::server {

using namespace protocol;

namespace {

// Heroes

CharacterLevelUpResult LevelUp(Turn& turn, const CharacterLevelUpReqeust& request) {
  const auto hero = turn.Character(request.TargetUID);
  const auto grade = turn.Data.CharacterStrengthenDataStorage()->GetCharacterStrengthenData(hero->Grade);
  const std::int64_t target = std::int64_t{hero->Level} + request.LevelUpCount;
  Require(grade && request.LevelUpCount > 0 && target <= grade->LevelLimit, Reason::kCharacterLevelInvalid);
  const LevelUpNeed need =
      turn.Data.CharacterLevelDataStorage()->GetLevelUpNeed(hero->Level, static_cast<std::int32_t>(target));
  turn.Pay(ItemID::CharacterEXP, need.Exp);
  turn.Pay(ItemID::Gold, need.Coin);
  turn.Pay(ItemID::GrowthPill, need.Pill);
  hero->Level = static_cast<std::int32_t>(target);
  Achieve(turn, Feat::kCharacterLevel, request.LevelUpCount);
  return {};
}

// Heroes without a realm have materials of their own.
struct MaterialRule {
  std::int32_t Grade = 0;
  std::int32_t Count = 0;
  bool IsSameHero = false;
};

MaterialRule RuleOf(const CharacterStrengthenData& grade, const CharacterData& hero) {
  return hero.Realm == RealmType::None ? MaterialRule{grade.MaterialGrade2, grade.MaterialNum2, grade.MaterialSameness2}
                                       : MaterialRule{grade.MaterialGrade, grade.MaterialNum1, grade.MaterialSameness1};
}

void UseMaterial(Turn& turn, const GameCharacterInfo& target, const MaterialRule& rule, const Text& uid) {
  const auto& heroes = *turn.Data.CharacterDataStorage();
  const auto material = turn.Character(uid);
  Require(uid != target.UID, Reason::kCharacterMaterialCharacterInvalid);
  Require(material->Grade == rule.Grade, Reason::kCharacterMaterialGradeInvalid);
  Require(heroes.GetCharacterData(material->DataID)->Realm == heroes.GetCharacterData(target.DataID)->Realm,
          Reason::kCharacterMaterialRealmInvalid);
  Require(!rule.IsSameHero || material->DataID == target.DataID, Reason::kCharacterMaterialCharacterInvalid);
  turn.RemoveCharacter(uid);
}

void Strengthen(Turn& turn, const TargetMaterialInfo& wish) {
  const auto hero = turn.Character(wish.TargetUID);
  const auto data = turn.Data.CharacterDataStorage()->GetCharacterData(hero->DataID);
  const auto grade = turn.Data.CharacterStrengthenDataStorage()->GetCharacterStrengthenData(hero->Grade);
  const bool isAtItsEnd = data->Grade == GradeEnum::kRare && hero->Grade >= turn.Constants.RareCharacterMaxGrade;
  Require(grade && grade->NextGrade > hero->Grade && !isAtItsEnd && wish.StrengthenCount == 1,
          Reason::kCharacterStrengthenInvalid);
  const MaterialRule rule = RuleOf(*grade, *data);
  Require(static_cast<std::int32_t>(wish.MaterialUIDList.size()) == rule.Count, Reason::kCharacterMaterialCountInvalid);
  for (const Text& uid : wish.MaterialUIDList) UseMaterial(turn, *hero, rule, uid);
  hero->Grade = grade->NextGrade;
}

CharacterStrengthenResult StrengthenHeroes(Turn& turn, const CharacterStrengthenReqeust& request) {
  for (const auto& wish : request.TargetMaterialList) Strengthen(turn, *wish);
  Achieve(turn, Feat::kCharacterStrengthen, static_cast<std::int32_t>(request.TargetMaterialList.size()));
  return {};
}

CharacterDismantleResult DismissHeroes(Turn& turn, const CharacterDismantleReqeust& request) {
  Reward reward(turn);
  for (const Text& uid : request.MaterialUIDList) {
    const auto hero = turn.Character(uid);
    Require(hero->Grade == GradeEnum::kNormal, Reason::kCharacterMaterialGradeInvalid);
    reward.Dismantled(*hero);
    turn.RemoveCharacter(uid);
  }
  return {.RewardResult = reward.Result()};
}

CharacterResetResult ResetHeroes(Turn& turn, const CharacterResetReqeust& request) {
  Reward reward(turn);
  for (const Text& uid : request.MaterialUIDList) {
    const auto hero = turn.Character(uid);
    Require(hero->Level > 1, Reason::kCharacterLevelInvalid);
    turn.PayCash(turn.Constants.CharcterResetPrice);
    const LevelUpNeed spent = turn.Data.CharacterLevelDataStorage()->GetLevelUpNeed(1, hero->Level);
    reward.Item(ItemID::CharacterEXP, spent.Exp).Item(ItemID::Gold, spent.Coin).Item(ItemID::GrowthPill, spent.Pill);
    hero->Level = 1;
    turn.TakeOffEquipment(uid);
  }
  return {.RewardResult = reward.Result()};
}

CharacterInvenIncreaseResult MakeRoom(Turn& turn, const CharacterInvenIncreaseReqeust&) {
  turn.PayCash(turn.Constants.CharacterInvenAddCash);
  turn.Player.CharacterInven += turn.Constants.CharacterInvenAdd;
  return {};
}

TrainingSlotUpdateResult SetTraining(Turn& turn, const TrainingSlotUpdateReqeust& request) {
  Require(!!request.Slot, Reason::kTrainingTrainerSlotInvalid);
  *FindOrAdd(turn.Player.TrainingSlotList, &TrainingSlotInfo::TrainerSlot, request.Slot->TrainerSlot) = *request.Slot;
  return {};
}

// Equipment

void TakeOffSlot(Turn& turn, const Text& hero, std::int32_t slot) {
  for (const auto& item : turn.Player.ItemInfos) {
    if (!item->Equipment || item->Equipment->EquipedCharacterUID != hero) continue;
    if (turn.Data.ItemDataStorage()->GetItemData(item->ItemID)->SubCategory == slot) {
      item->Equipment->EquipedCharacterUID = {};
    }
  }
}

EquipmentEquipResult Equip(Turn& turn, const EquipmentEquipReqeust& request) {
  for (const auto& wish : request.EquipRequestList) {
    const auto item = turn.Equipment(wish->EquipmentUID);
    if (!wish->CharacterUID.IsEmpty()) {
      turn.Character(wish->CharacterUID);
      TakeOffSlot(turn, wish->CharacterUID, turn.Data.ItemDataStorage()->GetItemData(item->ItemID)->SubCategory);
    }
    item->Equipment->EquipedCharacterUID = wish->CharacterUID;
  }
  return {};
}

EquipmentStrengthenResult StrengthenEquipment(Turn& turn, const EquipmentStrengthenReqeust& request) {
  EquipmentInfo& equipment = *turn.Equipment(request.TargetUID)->Equipment;
  const auto level =
      turn.Data.ItemStrengthenDataStorage()->GetItemStrengthenData(equipment.Grade, equipment.Strengthen + 1);
  Require(!!level, Reason::kItemInvalidUseCount);
  turn.Pay(level->MaterialID01, level->MaterialNum01);
  turn.Pay(level->MaterialID02, level->MaterialNum02);
  ++equipment.Strengthen;
  Achieve(turn, Feat::kEquipmentStrengthen);
  return {};
}

EquipmentDismantleResult DismantleEquipment(Turn& turn, const EquipmentDismantleReqeust& request) {
  Reward reward(turn);
  for (const Text& uid : request.TargetList) {
    const auto item = turn.Equipment(uid);
    reward.Dismantled(*item);
    RemoveRecords(turn.Player.ItemInfos, {item});
  }
  return {.RewardResult = reward.Result()};
}

// Parties

void RequireDeck(const Turn& turn, const DeckInfo& deck) {
  std::set<std::int32_t> places;
  std::set<std::string_view> heroes;
  for (const auto& member : deck.Deck) {
    turn.Character(member->UID);
    const bool isPlace = member->Position >= 0 && member->Position < 5;
    Require(isPlace && places.insert(member->Position).second && heroes.insert(member->UID).second,
            Reason::kDeckInvalid);
  }
}

// Without decks the client keeps what it sent.
DeckSaveResult SaveDecks(Turn& turn, const DeckSaveRequest& request) {
  for (const auto& deck : request.Decks) {
    RequireDeck(turn, *deck);
    const auto known = FindBy(turn.Player.DeckList, &DeckInfo::Type, deck->Type);
    Require(!!known, Reason::kDeckInvalid);
    *known = *deck;
  }
  return {};
}

DeckUnlockResult UnlockDeck(Turn& turn, const DeckUnlockRequest& request) {
  Require(request.Type >= DeckType::Preset01 && !FindBy(turn.Player.DeckList, &DeckInfo::Type, request.Type),
          Reason::kDeckInvalid);
  const auto* price = turn.Constants.FormingPriceDict.Find(static_cast<std::int32_t>(request.Type));
  turn.PayCash(price ? *price : 0);
  FindOrAdd(turn.Player.DeckList, &DeckInfo::Type, request.Type);
  return {};
}

// Collection

Row<CharacterEncExpData> NextStep(const Turn& turn, const EncyclopediaCharacterInfo& hero) {
  const auto data = turn.Data.CharacterDataStorage()->GetCharacterData(hero.CharacterDataID);
  const auto* steps = data ? turn.Data.CharacterEncExpDataStorage()->GradeLevelDict().Find(data->Grade) : nullptr;
  if (!steps) return {};
  const auto next = std::ranges::find_if(*steps, [&](const auto& step) { return step->ID > hero.LastRewardedLevel; });
  return next != steps->end() && hero.Count >= (*next)->NextGetChracterNum ? *next : nullptr;
}

void RaiseCollection(Turn& turn, std::int32_t exp) {
  EncyclopediaInfo& mine = *turn.Player.EncyclopediaInfo;
  mine.Exp += exp;
  for (;;) {
    const auto level = turn.Data.EncyclopediaDataStorage()->GetEncyclopediaData(mine.Level);
    if (!level || level->NextEncExp == 0 || mine.Exp < level->NextEncExp) return;
    mine.Exp -= level->NextEncExp;
    ++mine.Level;
  }
}

// Everything that is due, or one step of one hero.
EncyclopediaRewardResult ClaimCollection(Turn& turn, const EncyclopediaRewardRequest& request) {
  Reward reward(turn);
  bool isAny = false;
  for (const auto& hero : List<Ref<EncyclopediaCharacterInfo>>(turn.Player.EncyclopediaInfo->CharacterEncInfoList)) {
    if (request.CharacterDataID != 0 && request.CharacterDataID != hero->CharacterDataID) continue;
    while (const auto step = NextStep(turn, *hero)) {
      hero->LastRewardedLevel = step->ID;
      isAny = true;
      RaiseCollection(turn, step->RewardEncEXP);
      if (step->RewardEncEXP == 0) reward.Package(step->RewardPackageID);
      if (request.CharacterDataID != 0) break;
    }
  }
  Require(isAny, Reason::kEncyclopediaRewardInvalid);
  return {.RewardResult = reward.Result()};
}

}  // namespace

void AddCharacters(Answers& answers) {
  answers.On(LevelUp);
  answers.On(StrengthenHeroes);
  answers.On(DismissHeroes);
  answers.On(ResetHeroes);
  answers.On(MakeRoom);
  answers.On(SetTraining);
  answers.On(Equip);
  answers.On(StrengthenEquipment);
  answers.On(DismantleEquipment);
  answers.On(SaveDecks);
  answers.On(UnlockDeck);
  answers.On(ClaimCollection);
}

}  // namespace game::server
