#pragma once

#include <array>
#include <cstdint>

#include "gamedata/Cost.h"
#include "protocol/battle/Deck.h"

// Prices on which the client and the server must agree, since each takes them from its own copy of the account. Those
// of the shops and of the level-sync centre stand in ShopRules.h and LevelSyncRules.h.
namespace game {

struct FacilityLevelData;
struct FacilityPerk;
struct GameConstantsData;
struct ItemStrengthenData;

using Fees = std::array<Cost, 2>;

// These rows hold the fees of the step from their own level to the next one.
Fees FeesOf(const FacilityLevelData& facility);
Fees FeesOf(const FacilityPerk& perk);
// This one holds the fees of the step that leads to it.
Fees FeesOf(const ItemStrengthenData& equipmentLevel);

// The first presets are free.
Cost PriceOfPreset(const GameConstantsData& constants, protocol::DeckType preset);
// resetCount is the number of resets that the player has had today.
Cost PriceOfDispatchReset(const GameConstantsData& constants, std::int32_t resetCount);

}  // namespace game
