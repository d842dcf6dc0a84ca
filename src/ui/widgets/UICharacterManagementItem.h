#pragma once

#include <functional>

#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {

// A character in a list whose entries can be tapped; the list says what follows.
class UICharacterManagementItem : public UICharacterItem {
 public:
  using UICharacterItem::Setup;
  void Setup(const Ref<game::UICharacterItemData>& data);
  void OnClickItem() override { Clicked(UICharacterItemData); }

  std::function<void(const Ref<game::UICharacterItemData>&)> Clicked;
};

using UICharacterManagementGridController = PooledList<UICharacterManagementItem>;

}  // namespace game
