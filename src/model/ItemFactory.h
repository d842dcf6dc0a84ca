#pragma once

#include "core/Ref.h"
#include "model/Item.h"

namespace game {

class ItemFactory {
 public:
  // Makes an item; equipment gets its combat power. Without tables given, those of the running game are used.
  static Ref<Item> Create(Ref<protocol::ItemInfo> itemInfo);
  static Ref<Item> Create(Ref<protocol::ItemInfo> itemInfo, const LogicDataManager& data);
};

}  // namespace game
