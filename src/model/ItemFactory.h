#pragma once

#include "core/Ref.h"
#include "model/Item.h"

namespace game {

class ItemFactory {
 public:
  // With the combat power computed for equipment. Without tables given, those of the running game count.
  static Ref<Item> Create(Ref<protocol::ItemInfo> itemInfo);
  static Ref<Item> Create(Ref<protocol::ItemInfo> itemInfo, const LogicDataManager& data);
};

}  // namespace game
