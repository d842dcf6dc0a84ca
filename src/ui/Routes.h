#pragma once

#include <functional>
#include <string>

#include "core/List.h"
#include "core/Ref.h"
#include "model/Item.h"
#include "model/TempCharacterInfo.h"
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

// One character in full. The list is what the arrows to the next and the previous one walk.
struct CharacterInfoRoute {
  Ref<TempCharacterInfo> Character;
  List<Ref<TempCharacterInfo>> Others;
  bool IsReadOnly = false;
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
