#pragma once

#include <functional>

#include "core/List.h"
#include "core/Ref.h"
#include "model/Item.h"
#include "protocol/core/Records.h"

namespace game {

// Opens the reward popup. `Then` runs when the player closes it.
struct RewardRoute {
  Ref<protocol::RewardResultInfo> Reward;
  List<Ref<Item>> Equipment = {};  // pieces that were taken off characters; they are shown beside the reward
  std::function<void()> Then = {};
};

// Shows the account's new levels, whose rewards wait in Player().LevelUpRewards. `Then` runs after the last one.
struct LevelUpRoute {
  std::function<void()> Then;
};

}  // namespace game
