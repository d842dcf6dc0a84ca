/*
 * Turns table rows, mail contents and plain amounts into things the player owns, and records the
 * same things in one result for the answer. Calls add to that result and return the object, so
 * they chain. Packages go through AddRow, counted items end in Stack, single pieces in Equipment
 * and characters in Character. The player's record changes at once, so a reward is already given
 * even if its result is dropped. RaiseAccountLevel builds a fresh reward for each level gained.
 */
#include "standin/server/Reward.h"

#include <algorithm>

#include "core/RandomUtility.h"
#include "gamedata/tables/AccountLevelData.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/FacilityIndustryData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/PackageData.h"
#include "model/EquipmentType.h"

namespace game::server {

using protocol::EquipmentQuality;
using protocol::OptionType;

namespace {

// The values that AddRow acts on. A package row with another value gives nothing.
enum ReceiveType { kItem = 0, kCharacter = 2 };

// The values of the column EquipmentCategory of the industry's perks.
enum EquipmentCategory { kWeapons = 1, kClothes, kAccessories };

// This relies on the order of EquipmentType: apart from the weapon, all that stands before
// kAccessory1 counts as clothes, and the rest as accessories.
EquipmentCategory CategoryOf(const ItemData& equipment) {
  const EquipmentType slot = SlotOf(equipment);
  if (slot == EquipmentType::kWeapon) return kWeapons;
  return slot < EquipmentType::kAccessory1 ? kClothes : kAccessories;
}

// The equipment experience that dismantling pays, raised by the industry's perk for the piece's category.
std::int64_t DismantleExp(const Turn& turn, const ItemData& equipment) {
  const auto industry =
      FindBy(turn.Player.FacilityList, &protocol::FacilityInfo::FacilityType, protocol::FacilityType::Industry);
  if (!industry) return equipment.Dismantle;
  // Matching perks add up and do not multiply: perks of 10 and 5 make 115 per cent, so a piece
  // worth 30 pays 30 * 115 / 100 = 34, the fraction dropped.
  std::int32_t percent = 100;
  for (const auto& perk : industry->PerkList) {
    const auto row = turn.Data.FacilityIndustryDataStorage()->GetFacilityIndustryData(perk->PerkType, perk->Level);
    if (row && row->EquipmentCategory == CategoryOf(equipment)) percent += row->AddMaterial;
  }
  return std::int64_t{equipment.Dismantle} * percent / 100;
}

}  // namespace

Reward& Reward::WithoutAutoDismantling() {
  m_mayDismantle = false;
  return *this;
}

// An option that the player has never set has no entry and counts as off.
bool Reward::IsDismantledBy(OptionType option) const {
  const auto info = FindBy(m_turn.Player.OptionInfos, &protocol::OptionInfo::Option, option);
  return m_mayDismantle && info && info->Setting == 1;
}

// Counts of zero or less stop here, before FindOrAdd would make an empty entry. Callers rely on
// it, as CountMileage does when the player is at the limit.
void Reward::Stack(Items& told, std::int32_t itemID, std::int64_t count) {
  if (count <= 0) return;
  // The list told to the client varies, ordinary or automatic, but the player's own stock grows in
  // both cases.
  FindOrAdd(told, &protocol::ItemInfo::ItemID, itemID)->Count += count;
  FindOrAdd(m_turn.Player.ItemInfos, &protocol::ItemInfo::ItemID, itemID)->Count += count;
}

Reward& Reward::Item(std::int32_t itemID, std::int64_t count) {
  const auto data = m_turn.Data.ItemDataStorage()->GetItemData(itemID);
  if (!data || data->MainCategory != ItemData::MainCategoryType::Equipment) {
    Stack(m_result->ItemInfos, itemID, count);
    return *this;
  }
  // Equipment does not stack: each piece becomes a record of its own, with its own UID and its own
  // draw of quality.
  for (std::int64_t i = 0; i < count; ++i) {
    Equipment(*data, 0, static_cast<EquipmentQuality>(m_turn.RandomSource(0, 3)));
  }
  return *this;
}

void Reward::Equipment(const ItemData& data, std::int32_t strengthen, EquipmentQuality quality) {
  const auto equipment = MakeRef(protocol::EquipmentInfo{.UID = m_turn.NewUid(),
                                                         .DataID = data.Index,
                                                         .Quality = quality,
                                                         .Grade = data.ItemGrade,
                                                         .Strengthen = strengthen});
  const auto item = MakeRef(protocol::ItemInfo{.ItemID = data.Index, .Count = 1, .Equipment = equipment});
  // The result and the bag share this one record, so the flag set further down shows in both. A
  // dismantled piece is still listed here, but only its experience reaches the player.
  m_result->ItemInfos.push_back(item);
  // The options for the item grades must follow one another in the enum, starting at grade 1:
  // grade 3 gives the first option plus 2.
  const auto option =
      static_cast<OptionType>(static_cast<int>(OptionType::AutoDismantleItemGrade1) + data.ItemGrade - 1);
  equipment->AutoDismantled = IsDismantledBy(option);
  if (equipment->AutoDismantled) {
    Stack(m_result->AutoDismantleRewardInfos, ItemID::EquipmentEXP, DismantleExp(m_turn, data));
  } else {
    m_turn.Player.ItemInfos.push_back(item);
  }
}

Reward& Reward::Character(std::int32_t characterID, std::int32_t grade) {
  const auto data = m_turn.Data.CharacterDataStorage()->GetCharacterData(characterID);
  // The row supplies the lowest grade and the dismantling value, so an unknown id is refused here,
  // while Item stacks one like any other item.
  Require(!!data, Reason::kRewardInvalidID);
  const auto character = MakeRef(protocol::GameCharacterInfo{
      .UID = m_turn.NewUid(), .DataID = characterID, .Grade = std::max(data->Grade, grade), .Level = 1});
  m_result->CharacterInfos.push_back(character);
  // The encyclopedia counts the character before it is decided whether he stays, so one that is
  // dismantled at once counts too.
  ++FindOrAdd(m_turn.Player.EncyclopediaInfo->CharacterEncInfoList,
              &protocol::EncyclopediaCharacterInfo::CharacterDataID, characterID)
        ->Count;
  // The grade that was given decides, not the one in the table. A normal character handed out at a
  // higher grade is kept.
  character->AutoDismantled =
      character->Grade == GradeEnum::kNormal && IsDismantledBy(OptionType::AutoDismantleCharacterGrade0);
  if (character->AutoDismantled) {
    Stack(m_result->AutoDismantleRewardInfos, ItemID::DisMiss, data->Dismantle);
  } else {
    m_turn.Player.CharacterInfos.push_back(character);
  }
  return *this;
}

void Reward::AddRow(const PackageData& row) {
  // The + 1 brings MaxValue itself into the draw: 2 and 4 give 2, 3 or 4. A maximum that is not
  // above the minimum means exactly MinValue.
  const std::int32_t count =
      row.MaxValue > row.MinValue ? m_turn.RandomSource(row.MinValue, row.MaxValue + 1) : row.MinValue;
  if (row.ReceiveType == kItem) Item(row.ReceiveID, count);
  if (row.ReceiveType != kCharacter) return;
  // For characters ReceiveParam is the grade asked for, and each one is created separately.
  for (std::int32_t i = 0; i < count; ++i) Character(row.ReceiveID, row.ReceiveParam);
}

Ref<protocol::RewardResultInfo> Reward::ResultIfAny() const {
  // The list of automatic dismantling needs no check, because whatever fills it has first been put
  // in one of these two.
  return m_result->ItemInfos.empty() && m_result->CharacterInfos.empty() ? nullptr : m_result;
}

Reward& Reward::Package(std::int32_t packageID) {
  for (const auto& row : m_turn.Data.PackageDataStorage()->GetPackageDataList(packageID)) AddRow(*row);
  return *this;
}

Reward& Reward::OneOf(std::int32_t packageID) {
  return OneOf(m_turn.Data.PackageDataStorage()->GetPackageDataList(packageID));
}

Reward& Reward::OneOf(const List<Row<PackageData>>& rows) {
  const auto row = RandomUtility::PickWeighted(
      rows, [](const auto& candidate) { return candidate->Rate; }, m_turn.RandomSource);
  // AddRow needs a row, so a draw that yields none is refused first.
  Require(!!row, Reason::kRewardInvalidID);
  AddRow(*row);
  return *this;
}

// The parameters depend on the type: TypeParam1 is a character's grade, TypeParam2 and TypeParam3
// are the strengthening and quality of equipment. The quality is fixed here, where Item draws it.
Reward& Reward::Info(const protocol::RewardInfo& info) {
  if (info.RewardType == protocol::RewardType::Character) {
    for (std::int64_t i = 0; i < info.Amount; ++i) Character(info.TypeID, info.TypeParam1);
    return *this;
  }
  const auto data = m_turn.Data.ItemDataStorage()->GetItemData(info.TypeID);
  if (!data || data->MainCategory != ItemData::MainCategoryType::Equipment) return Item(info.TypeID, info.Amount);
  for (std::int64_t i = 0; i < info.Amount; ++i) {
    Equipment(*data, info.TypeParam2, static_cast<EquipmentQuality>(info.TypeParam3));
  }
  return *this;
}

// This only pays. The caller has to take the piece itself from the player. The experience goes to
// the ordinary items, not to the list of automatic dismantling.
Reward& Reward::Dismantled(const protocol::ItemInfo& equipment) {
  const auto data = m_turn.Data.ItemDataStorage()->GetItemData(equipment.ItemID);
  if (data) Stack(m_result->ItemInfos, ItemID::EquipmentEXP, DismantleExp(m_turn, *data));
  return *this;
}

Reward& Reward::Dismantled(const protocol::GameCharacterInfo& character) {
  const auto data = m_turn.Data.CharacterDataStorage()->GetCharacterData(character.DataID);
  if (data) Stack(m_result->ItemInfos, ItemID::DisMiss, data->Dismantle);
  return *this;
}

Reward& Reward::LevelCosts(const protocol::GameCharacterInfo& character) {
  const LevelUpNeed spent = m_turn.Data.CharacterLevelDataStorage()->GetLevelUpNeed(1, character.Level);
  return Item(ItemID::CharacterEXP, spent.Exp).Item(ItemID::Gold, spent.Coin).Item(ItemID::GrowthPill, spent.Pill);
}

List<Ref<protocol::RewardResultInfo>> RaiseAccountLevel(Turn& turn) {
  List<Ref<protocol::RewardResultInfo>> rewards;
  const auto levels = turn.Data.AccountLevelDataStorage();
  // Each round spends the cost of one level: with 250 experience and costs of 100 and then 120,
  // two levels are gained and 30 is left.
  while (turn.Player.Level < turn.Constants.MaxAccountLevel) {
    const auto level = levels->GetAccountLevelData(turn.Player.Level);
    if (!level || turn.Count(ItemID::AccountEXP) < level->NextAccountLevelExp) break;
    turn.Pay(ItemID::AccountEXP, level->NextAccountLevelExp);
    // The reward is that of the level reached, not of the one just left. Without a row for it
    // package 0 is used, so the list still gets one entry for the level.
    const auto reached = levels->GetAccountLevelData(++turn.Player.Level);
    rewards.push_back(Reward(turn).Package(reached ? reached->RewardIPackageID : 0).Result());
  }
  return rewards;
}

}  // namespace game::server
