#pragma once

#include <string_view>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "gamedata/Enums.h"

namespace game {

struct CharacterData;
class Item;
class TempCharacterInfo;

// Buff id to amount.
using BuffAmounts = OrderedMap<int, float>;

// The line in which a party slot stands, for the buffs of a dungeon's items: 1 in front, 2 behind, 0 for no slot.
constexpr int LineOfSlot(int slot) { return slot < 0 || slot > 4 ? 0 : slot < 2 ? 1 : 2; }

// What a character's combat power counts of the player's state. The player state fills it in; without it a character
// wears nothing and has no bonuses.
class ModelServices {
 public:
  virtual ~ModelServices() = default;

  virtual List<Ref<Item>> EquippedItems(std::string_view /*characterUid*/) const { return {}; }
  // nullptr when the player does not own the character.
  virtual Ref<TempCharacterInfo> OwnedCharacter(std::string_view /*uid*/) const { return {}; }
  virtual BuffAmounts CollectionBuffs() const { return {}; }
  virtual BuffAmounts FacilityBuffs(JobType) const { return {}; }
  // The level at which all level-synced characters play.
  virtual int SyncLevel() const { return 1; }

  // Of the current dungeon run: whether a character was recruited there, with what it wears; and the buffs of the
  // items held, for a character that stands in front (line 1), behind (2) or nowhere (0).
  virtual bool IsCampCharacter(std::string_view /*uid*/) const { return false; }
  virtual List<Ref<Item>> CampCharacterItems(std::string_view /*uid*/) const { return {}; }
  virtual BuffAmounts DungeonItemBuffs(const CharacterData&, int /*line*/) const { return {}; }
};

// The services in use. The player state sets itself here once, before the first character is shown.
const ModelServices& Model();
void SetModelServices(const ModelServices* services);

}  // namespace game
