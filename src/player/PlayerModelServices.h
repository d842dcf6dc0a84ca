#pragma once

#include "model/ModelServices.h"

namespace game {

// What the model asks of the player's state. Where only the ClientDataManager was created, as for the preview of
// dialogues, nobody was recruited in a dungeon and nobody borrows a level.
class PlayerModelServices : public ModelServices {
 public:
  List<Ref<Item>> EquippedItems(std::string_view characterUid) const override;
  Ref<TempCharacterInfo> OwnedCharacter(std::string_view uid) const override;
  BuffAmounts CollectionBuffs() const override;
  BuffAmounts FacilityBuffs(JobType job) const override;
  int SyncLevel() const override;
  bool IsCampCharacter(std::string_view uid) const override;
  List<Ref<Item>> CampCharacterItems(std::string_view uid) const override;
  BuffAmounts DungeonItemBuffs(const CharacterData& character, int line) const override;
};

}  // namespace game
