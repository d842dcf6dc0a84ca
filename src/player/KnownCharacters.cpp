/*
 * Drops the characters whose DataID has no row in the character table and returns the others in
 * their former order.
 */
#include "player/KnownCharacters.h"

#include <utility>

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"

namespace game {

List<Ref<protocol::GameCharacterInfo>> KnownCharacters(List<Ref<protocol::GameCharacterInfo>> characters) {
  std::erase_if(characters, [](const auto& character) {
    return !Data().CharacterDataStorage()->GetCharacterData(character->DataID);
  });
  return characters;
}

}  // namespace game
