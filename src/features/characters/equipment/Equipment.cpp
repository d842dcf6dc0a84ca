/*
 * Works out which pieces a character could wear and which free piece beats a worn one, and sends
 * the requests to equip, take off or swap. FreeItems and Alternatives narrow the same list of
 * fitting pieces, and BetterItem picks from the free ones. The notices and BetterItems both rest
 * on BetterItem, so from the notice level on they agree. Nothing is cached here: each question
 * reads the player's items anew.
 */
#include "features/characters/equipment/Equipment.h"

#include <algorithm>
#include <utility>

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/kit/Tap.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

constexpr int kFirstLevelWithNotice = 2;

// The lock is asked first, so no items are searched while the character menu is locked.
const RegisterNotice kCharacterRoster("CharacterRoster", [] {
  const auto hasNotice = [](const auto& character) { return HasEquipmentNotice(*character); };
  return !IsLocked(ContentLimitDataType::kCharacterMenu) && std::ranges::any_of(Player().TempCharacterInfos, hasNotice);
});

// Keeps the order of the player's items, on which the choice between equal pieces rests. A
// character without a table row fits nothing, and items without LogicData are passed over.
List<Ref<Item>> FittingItems(const TempCharacterInfo& character, EquipmentType slot) {
  const auto row = Data().CharacterDataStorage()->GetCharacterData(character.DataID());
  List<Ref<Item>> fitting;
  for (const auto& item : Player().Items) {
    if (row && item->LogicData && Fits(*item->LogicData, *row, slot)) fitting.push_back(item);
  }
  return fitting;
}

Ref<Item> WornItem(const TempCharacterInfo& character, EquipmentType slot) {
  return ItemInSlot(Player().GetEquipItem(character.UID()), slot);
}

// Of several pieces with the same power it returns the one that the player got first.
Ref<Item> BetterItem(const TempCharacterInfo& character, EquipmentType slot) {
  const List<Ref<Item>> free = FreeItems(character, slot);
  if (free.empty()) return {};
  // The list must not be empty here, since max_element would then return the end. Among equals it
  // returns the first.
  const Ref<Item> best = *std::ranges::max_element(free, {}, &Item::CombatPower);
  const Ref<Item> worn = WornItem(character, slot);
  // Only a strictly stronger piece counts: against a worn piece of power 500, a free one of 500
  // gives nothing and one of 501 is returned.
  return !worn || best->CombatPower > worn->CombatPower ? best : Ref<Item>();
}

List<Text> UIDsOf(const List<Ref<Item>>& items) {
  List<Text> uids;
  for (const auto& item : items) uids.emplace_back(item->UID());
  return uids;
}

}  // namespace

Ref<Item> ItemInSlot(const List<Ref<Item>>& worn, EquipmentType slot) {
  for (const auto& item : worn) {
    if (item->LogicData && SlotOf(*item->LogicData) == slot) return item;
  }
  return {};
}

List<Ref<Item>> FreeItems(const TempCharacterInfo& character, EquipmentType slot) {
  List<Ref<Item>> items = FittingItems(character, slot);
  std::erase_if(items, [](const auto& item) { return item->IsEquipped(); });
  return items;
}

// Only the piece itself is left out, by its UID, so pieces on other characters stay in the list.
// The worn piece needs its LogicData, which names the slot.
List<Ref<Item>> Alternatives(const TempCharacterInfo& character, const Item& worn) {
  List<Ref<Item>> items = FittingItems(character, SlotOf(*worn.LogicData));
  std::erase_if(items, [&worn](const auto& item) { return item->UID() == worn.UID(); });
  return items;
}

List<Ref<Item>> BestFirst(List<Ref<Item>> items) {
  // A negative comparison puts the first piece ahead; pieces that compare equal keep their order,
  // because the sort is stable.
  std::ranges::stable_sort(items, [](const auto& a, const auto& b) { return Item::IsCompareItem(*a, *b) < 0; });
  return items;
}

List<Ref<Item>> BetterItems(const TempCharacterInfo& character) {
  List<Ref<Item>> items;
  for (const EquipmentType slot : kEquipmentSlots) {
    if (const auto better = BetterItem(character, slot)) items.push_back(better);
  }
  return items;
}

bool HasEquipmentNotice(const TempCharacterInfo& character, EquipmentType slot) {
  return character.Level() >= kFirstLevelWithNotice && BetterItem(character, slot);
}

bool HasEquipmentNotice(const TempCharacterInfo& character) {
  return std::ranges::any_of(kEquipmentSlots, [&](EquipmentType slot) { return HasEquipmentNotice(character, slot); });
}

// --- Requests

void RequestEquip(const TempCharacterInfo& character, const List<Ref<Item>>& items, Call<> done) {
  // Empty slots add nothing, so this list can be shorter than the one of new pieces.
  List<Ref<Item>> replaced;
  for (const auto& item : items) {
    if (const auto worn = WornItem(character, SlotOf(*item->LogicData))) replaced.push_back(worn);
  }
  Api().SendEquipmentEquip(UIDsOf(items), character.UID(), UIDsOf(replaced), std::move(done));
}

// Uses the same request as equipping, with no pieces to put on and no wearer, only the pieces that
// come off.
void RequestTakeOff(const List<Ref<Item>>& items, Call<> done) {
  Api().SendEquipmentEquip({}, {}, UIDsOf(items), std::move(done));
}

void RequestSwap(const Ref<Item>& first, const Ref<Item>& second, Call<> done) {
  const Text firstWearer = first->ItemInfo->Equipment->EquipedCharacterUID;
  const Text secondWearer = second->ItemInfo->Equipment->EquipedCharacterUID;
  // The wearers are crossed against the pieces: if A wears the first and B the second, the lists
  // are first, second and B, A.
  Api().SendChangeEquipmentEquip(UIDsOf({first, second}), {secondWearer, firstWearer}, std::move(done));
}

}  // namespace game
