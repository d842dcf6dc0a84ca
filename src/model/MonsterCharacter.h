#pragma once

#include "core/Ref.h"

namespace game {

struct StageMonsterData;
class TempCharacterInfo;

// The character that a stage's monster row describes, without its equipment.
Ref<TempCharacterInfo> CharacterOf(const StageMonsterData& monster);

}  // namespace game
