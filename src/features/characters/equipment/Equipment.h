#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "model/EquipmentType.h"
#include "model/Item.h"
#include "model/TempCharacterInfo.h"
#include "net/client/Call.h"

// The rules and requests of the player's equipment, without widgets.
namespace game {

// The piece of these that belongs into the slot; empty when there is none.
Ref<Item> ItemInSlot(const List<Ref<Item>>& worn, EquipmentType slot);

// The pieces that the character could put into the slot and that nobody wears, in the order of the player's items.
List<Ref<Item>> FreeItems(const TempCharacterInfo& character, EquipmentType slot);
// All other pieces that the character could wear in place of this one, whether they are free or worn.
List<Ref<Item>> Alternatives(const TempCharacterInfo& character, const Item& worn);
// Sorts by grade, strengthening and power, the highest first.
List<Ref<Item>> BestFirst(List<Ref<Item>> items);

// For each slot the strongest free piece, where the slot is empty or that piece is stronger than the worn one.
List<Ref<Item>> BetterItems(const TempCharacterInfo& character);
// Whether the badge for better equipment shows, for one slot or for any. It never does for a character of level 1.
bool HasEquipmentNotice(const TempCharacterInfo& character, EquipmentType slot);
bool HasEquipmentNotice(const TempCharacterInfo& character);

// --- Requests

// Puts free pieces on the character and takes off what it wears in their slots.
void RequestEquip(const TempCharacterInfo& character, const List<Ref<Item>>& items, Call<> done);
void RequestTakeOff(const List<Ref<Item>>& items, Call<> done);
// Gives each of two worn pieces to the wearer of the other.
void RequestSwap(const Ref<Item>& first, const Ref<Item>& second, Call<> done);

}  // namespace game
