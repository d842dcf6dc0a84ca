/*
 * Holds the player's items, books rewards into them, and builds items and characters from reward
 * descriptions. Items is the full list, and PrimaryItems refers to some of the same objects by
 * item ID, so a count changed through one shows in the other. Rewards run from GiveReward through
 * GiveItemInfos, which adds to a held item or has AddItem create one. GiveReward sends its own
 * change signals after everything is booked, so listeners find the new state.
 */
#include <algorithm>

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/ItemData.h"
#include "model/ItemFactory.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

// Tests a range, so it depends on the numbering of ItemID: whatever lies between the two ends
// counts as primary.
constexpr bool IsPrimary(int itemID) { return itemID >= ItemID::CharacterEXP && itemID <= ItemID::Cash; }

}  // namespace

std::int64_t ClientDataManager::PrimaryCount(int itemID) const {
  const Ref<Item>* item = PrimaryItems.Find(itemID);
  return item ? (*item)->Count() : 0;
}

void ClientDataManager::SetPrimaryCount(int itemID, std::int64_t count) {
  // After this block an entry must exist, as At below relies on it. A held item is adopted,
  // otherwise AddItem creates and registers one with that ID. Since AddItem registers just the IDs
  // that IsPrimary accepts, itemID has to be one of those.
  if (!PrimaryItems.Contains(itemID)) {
    const auto held = GetItem(itemID);
    if (held) {
      PrimaryItems.Add(itemID, held);
    } else {
      AddItem(MakeRef(protocol::ItemInfo{.ItemID = itemID}));
    }
  }
  PrimaryItems.At(itemID)->SetCount(count);
}

void ClientDataManager::AddItem(const Ref<protocol::ItemInfo>& itemInfo) {
  const auto item = ItemFactory::Create(itemInfo);
  Items.push_back(item);
  // The first item of an ID stays the registered one; a later one with the same ID goes into Items
  // alone.
  if (IsPrimary(item->ItemID()) && !PrimaryItems.Contains(item->ItemID())) PrimaryItems.Add(item->ItemID(), item);
}

void ClientDataManager::InitializeItems(const List<Ref<protocol::ItemInfo>>& itemInfos) {
  Items.clear();
  // Must be emptied together with Items. AddItem does not replace an existing entry, so the index
  // would go on pointing to objects of the former list.
  PrimaryItems.Clear();
  for (const auto& itemInfo : itemInfos) AddItem(itemInfo);
}

bool ClientDataManager::GiveReward(const Ref<protocol::RewardResultInfo>& rewardResult, bool isUpdate,
                                   bool isShowEffect) {
  if (!rewardResult) return false;
  for (const auto& itemInfo : rewardResult->ItemInfos) {
    // A piece that was dismantled on arrival never enters the inventory; what it was turned into
    // comes in AutoDismantleRewardInfos below.
    const bool isDismantled = itemInfo->Equipment && itemInfo->Equipment->AutoDismantled;
    if (!isDismantled) GiveItemInfos(itemInfo);
  }
  for (const auto& itemInfo : rewardResult->AutoDismantleRewardInfos) GiveItemInfos(itemInfo);
  for (const auto& character : rewardResult->CharacterInfos) {
    if (!character->AutoDismantled) AddCharacter(character);
    AddEncyclopediaInfo(character->DataID);  // characters that were dismantled at once were collected too
  }
  // Called once for all pieces: the badge for better equipment compares what every character wears with what is free.
  const auto isEquipment = [](const auto& itemInfo) { return itemInfo->Equipment != nullptr; };
  const bool bringsEquipment = std::ranges::any_of(rewardResult->ItemInfos, isEquipment);
  if (bringsEquipment || !rewardResult->CharacterInfos.empty()) GoodsChanged(BottomToggleType::kCharacter);
  if (isUpdate) CurrencyChanged(isShowEffect);
  return true;
}

// The reward's own records stay as they are: whoever shows it reads them afterwards. GiveReward tells of equipment.
void ClientDataManager::GiveItemInfos(const Ref<protocol::ItemInfo>& itemInfo) {
  // Equipment is never stacked, because each piece has its own strengthening and wearer. 30 of an
  // item held 50 times make 80 in one entry, while two pieces with the same ItemID become two
  // entries.
  const auto held = itemInfo->Equipment ? Ref<Item>() : GetItem(itemInfo->ItemID);
  if (held) {
    held->SetCount(held->Count() + itemInfo->Count);
  } else {
    AddItem(MakeRef<protocol::ItemInfo>(*itemInfo));
  }
  if (itemInfo->ItemID == ItemID::CharacterShopTicket) GoodsChanged(BottomToggleType::kShop);
  if (itemInfo->ItemID == ItemID::CharacterEXP) GoodsChanged(BottomToggleType::kVoziv);
}

Ref<Item> ClientDataManager::GetItem(int itemID) const { return FindBy(Items, &Item::ItemID, itemID); }

Ref<Item> ClientDataManager::GetItem(std::string_view uid) const { return FindBy(Items, &Item::UID, uid); }

std::int64_t ClientDataManager::GetItemCount(int itemID) const {
  // Counts the one item that GetItem finds, not the sum over several pieces that share an ID.
  const auto item = GetItem(itemID);
  return item ? item->Count() : 0;
}

void ClientDataManager::RemoveItem(std::string_view uid) {
  // An unknown uid gives an empty Ref, which has no place in the list, so nothing is erased.
  const int place = Items.IndexOf(GetItem(uid));
  if (place >= 0) Items.erase(Items.begin() + place);
}

void ClientDataManager::DecreaseItem(int itemID, int decreaseValue, bool updateCurrency) {
  const auto item = GetItem(itemID);
  if (!item) return;
  item->SetCount(item->Count() - decreaseValue);
  // The count is lowered in either case; the flag decides only about the signals. Spending sends
  // CurrencySpent as well, which a reward does not.
  if (!updateCurrency) return;
  CurrencyChanged(false);
  CurrencySpent();
}

List<Ref<Item>> ClientDataManager::GetEquipItem(std::string_view characterUID) const {
  List<Ref<Item>> worn;
  for (const auto& item : Items) {
    // IsEquipped comes first, so that Equipment is not followed for items that have none.
    if (item->IsEquipped() && item->ItemInfo->Equipment->EquipedCharacterUID == characterUID) worn.push_back(item);
  }
  return worn;
}

List<Ref<protocol::ItemInfo>> ClientDataManager::GetEquipItemInfos(std::string_view characterUID) const {
  List<Ref<protocol::ItemInfo>> worn;
  for (const auto& item : GetEquipItem(characterUID)) worn.push_back(item->ItemInfo);
  return worn;
}

Ref<protocol::ItemInfo> ClientDataManager::GetRewardToItemInfo(const protocol::RewardInfo& rewardInfo) {
  if (rewardInfo.RewardType != protocol::RewardType::Item) return {};
  auto itemInfo = MakeRef(protocol::ItemInfo{.ItemID = rewardInfo.TypeID, .Count = rewardInfo.Amount});
  const auto row = Data().ItemDataStorage()->GetItemData(rewardInfo.TypeID);
  // Only equipment gets the extra record: its grade comes from the design data, strengthening and
  // quality from the reward's parameters. An ID without a row yields a plain item. The result is
  // not added to Items.
  if (row && row->MainCategory == ItemData::MainCategoryType::Equipment) {
    itemInfo->Equipment = MakeRef(protocol::EquipmentInfo{
        .Quality = static_cast<protocol::EquipmentQuality>(rewardInfo.TypeParam3),
        .Grade = row->ItemGrade,
        .Strengthen = rewardInfo.TypeParam2,
    });
  }
  return itemInfo;
}

Ref<TempCharacterInfo> ClientDataManager::GetRewardToCharacterInfo(const protocol::RewardInfo& rewardInfo) {
  if (rewardInfo.RewardType != protocol::RewardType::Character) return {};
  auto character = MakeRef<TempCharacterInfo>();
  character->SetDataID(rewardInfo.TypeID);
  const auto row = Data().CharacterDataStorage()->GetCharacterData(rewardInfo.TypeID);
  // The reward can raise the grade above that of the design data but not lower it: row grade 3
  // with parameter 5 gives 5, with parameter 1 it gives 3. Without a row the parameter stands
  // alone. The character is not entered in TempCharacterInfos.
  character->SetGrade(row ? std::max(row->Grade, rewardInfo.TypeParam1) : rewardInfo.TypeParam1);
  return character;
}

}  // namespace game
