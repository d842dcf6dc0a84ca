/*
 * Shows equipment and items in their popups, on a character's sheet and in the inventory.
 * DressedCharacter puts chosen pieces on real characters of the account and returns the wearer,
 * which the samples of worn equipment use. The inventory samples open the bag and then call one of
 * its handlers. The item IDs belong to one scenario's account, so the samples depend on it.
 */
#include <algorithm>

#include "app/gallery/GallerySamples.h"
#include "features/campaign/party/UISynergyPopup.h"
#include "features/characters/equipment/UIEquipmentChangePopup.h"
#include "features/characters/equipment/UIEquipmentPopup.h"
#include "features/characters/inventory/UIInventory.h"
#include "player/ClientDataManager.h"
#include "ui/routes/CharacterRoutes.h"
#include "ui/routes/ItemRoutes.h"

namespace game {
namespace {

// Items of Scenario.plist.
constexpr int kWornWeapon = 10301;
constexpr int kWeaponOfAnother = 10201;
constexpr int kWornAccessory = 10241;
constexpr int kSpareArmor = 10212;
constexpr int kHourglass = 51;
constexpr int kCharacterPiece = 71;

// Finds the character of this ID with the highest level. Others count as level 0: with levels 5
// and 9 for the ID and a stranger at 20, the 9 wins. Among equals the first wins. If nobody has
// the ID, the first character of the list comes back, and the list must not be empty.
Ref<TempCharacterInfo> Strongest(int characterID) {
  const auto levelOf = [=](const auto& character) {
    return character->DataID() == characterID ? character->Level() : 0;
  };
  return std::ranges::max(Player().TempCharacterInfos, {}, levelOf);
}

// A character who wears two pieces, while another wears a weapon of the same class.
Ref<UICharacterItemData> DressedCharacter() {
  const auto character = Strongest(1);
  // The item keeps the UID of its wearer, so dressing means writing to the item. The links stay on
  // the account after the sample, and a second call writes the same ones.
  for (const int item : {kWornWeapon, kWornAccessory}) Player().GetItem(item)->SetEquipCharacterUID(character->UID());
  // A weapon in other hands lets the change popup show one that is taken.
  Player().GetItem(kWeaponOfAnother)->SetEquipCharacterUID(Strongest(2)->UID());
  return MakeRef<UICharacterItemData>(character);
}

void ShowWorn() {
  Ui().Open(EquipmentInfoRoute{Player().GetItem(kWornWeapon), EquipmentInfoRoute::View::kOwned, DressedCharacter()});
}

void ShowSetBonuses() {
  // The bonuses are handed in directly, so no party has to be set up for them.
  Ui().Open<UISynergyPopup>()->SetActiveBuff({{SynergyCategoryType::Realm, 2, 3}, {SynergyCategoryType::Job, 5, 2}});
}

UIInventory& OpenInventory() { return *Ui().Open<UIInventory>(); }

void ShowDismantling() {
  UIInventory& inventory = OpenInventory();
  // Dismantling must be switched on first, so that selecting all applies to it. No call here
  // confirms it.
  inventory.OnClicDismantle();
  inventory.OnClickSelectAll();
}

// The place tells the popup where the item is seen. The bag is the default, and the shop sample
// passes kShop for the same hourglass.
void ShowItem(int itemID, ItemInfoRoute::Place from = ItemInfoRoute::Place::kBag) {
  Ui().Open(ItemInfoRoute{Player().GetItem(itemID), from});
}

// The read-only sample names just the item and leaves the route's view and character at their
// defaults, while ShowWorn fills in all three.
const RegisterSamples kSamples{
    {.Screen = UIType::kCharacterInfo,
     .Variant = "equipment",
     .Open = [] { Ui().Open(CharacterInfoRoute{.Character = DressedCharacter()}); }},
    {.Screen = UIType::kEquipmentPopup,
     .Open = [] { Ui().Open<UIEquipmentPopup>()->SetInfo(EquipmentType::kArmor, DressedCharacter()); }},
    {.Screen = UIType::kEquipmentChangePopup,
     .Open = [] { Ui().Open<UIEquipmentChangePopup>()->SetInfo(Player().GetItem(kWornWeapon), DressedCharacter()); }},
    {.Screen = UIType::kEquipmentInfoPopup, .Open = ShowWorn},
    {.Screen = UIType::kEquipmentInfoPopup,
     .Variant = "read-only",
     .Open = [] { Ui().Open(EquipmentInfoRoute{.Item = Player().GetItem(kSpareArmor)}); }},
    {.Screen = UIType::kInventory, .Variant = "dismantle", .Open = ShowDismantling},
    {.Screen = UIType::kInventory, .Variant = "switches", .Open = [] { OpenInventory().OnClickAutoDismantle(); }},
    {.Screen = UIType::kInventory, .Variant = "reward", .Open = [] { OpenInventory().ShowReward(SampleReward()); }},
    {.Screen = UIType::kInventory, .Variant = "test-button", .Open = [] { OpenInventory().OnClickTemp(); }},
    {.Screen = UIType::kItemInfo, .Open = [] { ShowItem(kHourglass); }},
    {.Screen = UIType::kItemInfo, .Variant = "piece", .Open = [] { ShowItem(kCharacterPiece); }},
    {.Screen = UIType::kItemInfo, .Variant = "shop", .Open = [] { ShowItem(kHourglass, ItemInfoRoute::Place::kShop); }},
    {.Screen = UIType::kSynergy, .Open = ShowSetBonuses},
};

}  // namespace

}  // namespace game
