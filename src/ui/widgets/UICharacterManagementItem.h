#pragma once

#include <functional>

#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {

// A character's icon in a list. A tap calls Clicked, which the screen sets in PooledList::WhenMade().
class UICharacterManagementItem : public UICharacterItem {
 public:
  using UICharacterItem::Setup;
  void Setup(const Ref<game::UICharacterItemData>& data);
  void OnClickItem() override { Clicked(UICharacterItemData); }

  std::function<void(const Ref<game::UICharacterItemData>&)> Clicked;
};

using UICharacterManagementGridController = PooledList<UICharacterManagementItem>;

}  // namespace game
