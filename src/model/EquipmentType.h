#pragma once

#include <array>
#include <cstdint>

namespace game {

struct CharacterData;
struct ItemData;

// The slot in which a piece of equipment is worn. It is the SubCategory of the piece's row.
enum class EquipmentType : std::int32_t { kWeapon, kArmor, kGloves, kBoots, kAccessory1, kAccessory2 };

// The slots that a character has. The item table also knows a second accessory, which nobody can wear.
inline constexpr std::array kEquipmentSlots{EquipmentType::kWeapon, EquipmentType::kArmor, EquipmentType::kGloves,
                                            EquipmentType::kBoots, EquipmentType::kAccessory1};

EquipmentType SlotOf(const ItemData& equipment);

// Whether the character can wear the item in this slot. Accessories go by its job, all else by its weapon class.
// The screens, the badges and the game server all ask this one rule.
bool Fits(const ItemData& item, const CharacterData& character, EquipmentType slot);

}  // namespace game
