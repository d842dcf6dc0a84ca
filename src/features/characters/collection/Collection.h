#pragma once

#include "core/List.h"
#include "core/Row.h"
#include "model/ModelServices.h"

namespace game {

struct CharacterData;
struct EncyclopediaData;

// The characters that the collection shows, in its order: by born grade, realm and id, the highest first.
List<Row<CharacterData>> CollectionCharacters();
// Whether the collection is unlocked and has a reward to claim.
bool HasCollectionReward();
// What one level of the collection adds to every character.
BuffAmounts BonusesOf(const EncyclopediaData& level);

}  // namespace game
