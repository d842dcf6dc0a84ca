#pragma once

#include "core/Ref.h"
#include "model/Item.h"

namespace game {

struct ItemInfoRoute {
  Ref<game::Item> Item;
};

}  // namespace game
