#pragma once

#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UICharacterSelectItem.h"

namespace game {

// A character's icon with a check mark that the roster panel remembers. No screen of the game lists these.
class UICharacterDismissItem : public UICharacterCheckItem {
 public:
  void Setup(const Ref<UICharacterItemData>& character);
};

using UICharacterDismissGridController = PooledList<UICharacterDismissItem>;

}  // namespace game
