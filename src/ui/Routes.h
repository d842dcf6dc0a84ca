#pragma once

#include <functional>
#include <string>

#include "core/List.h"
#include "core/Ref.h"
#include "engine/Node.h"
#include "engine/Weak.h"
#include "model/Item.h"
#include "player/UICharacterItemData.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"

// Screens do not know each other. Whoever wants one says what to show:
//   Ui().Open(PlayerInfoRoute{player});
// and the screen that answers says so in its Initialize():
//   Ui().Answer<PlayerInfoRoute>(*this, &UIPlayerInfoPopup::Show);
// Where no screen answers, Open() logs a line, does nothing and answers false.
namespace game {

struct PlayerInfoRoute {
  Ref<protocol::PlayerInfo> Player;
};

struct ItemInfoRoute {
  Ref<game::Item> Item;
};

// One character in full: the player's own, one of the collection, or somebody whom the player can only look at.
struct CharacterInfoRoute {
  enum class View { kOwned, kCollection, kReadOnly };

  Ref<UICharacterItemData> Character;
  List<Ref<UICharacterItemData>> Others = {};  // what the arrows to the next and the previous one walk
  View As = View::kOwned;
  engine::Weak<engine::Node> ComesBack = {};  // a popup's content that steps aside meanwhile
};

// What was granted, and what to do when the player has seen it.
struct RewardRoute {
  Ref<protocol::RewardResultInfo> Reward;
  List<Ref<Item>> Equipment;  // taken off on the way and given back
  std::function<void()> Then;
};

// The account's new levels, which wait in Player().LevelUpRewards.
struct LevelUpRoute {
  std::function<void()> Then;
};

struct InfoTextRoute {
  std::string TitleKey;
  std::string TextKey;
};

}  // namespace game
