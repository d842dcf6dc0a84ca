#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "engine/Node.h"
#include "engine/Weak.h"
#include "player/UICharacterItemData.h"

namespace game {

// Opens a character's sheet: one of the player's own, one of the collection, or one that can only be looked at.
struct CharacterInfoRoute {
  enum class View { kOwned, kCollection, kReadOnly };

  Ref<UICharacterItemData> Character;
  List<Ref<UICharacterItemData>> Others = {};  // the list that the sheet's two arrows walk through
  View As = View::kOwned;
  engine::Weak<engine::Node> ComesBack = {};  // a popup's content that is hidden while the sheet is open
};

}  // namespace game
