#pragma once

#include "core/Ref.h"
#include "model/Item.h"
#include "player/UICharacterItemData.h"

namespace game {

// Opens the popup that describes an item which is no equipment.
struct ItemInfoRoute {
  enum class Place { kBag, kShop };

  Ref<game::Item> Item;
  Place From = Place::kBag;  // only an item of the bag can be used from the popup
};

// Opens the popup that describes a piece of equipment.
struct EquipmentInfoRoute {
  enum class View {
    kReadOnly,      // a piece in the bag or in a shop
    kReadOnlySlot,  // a piece on a character whom the player cannot change
    kOwned,         // a piece on one of the player's characters: it can be taken off, strengthened and changed
  };

  Ref<game::Item> Item;
  View As = View::kReadOnly;
  Ref<UICharacterItemData> Wearer = {};  // for kOwned
};

}  // namespace game
