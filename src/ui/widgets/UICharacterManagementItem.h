#pragma once

#include <functional>

#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {

// A character's icon in a list. A tap calls Clicked, which the screen may set in PooledList::WhenMade().
class UICharacterManagementItem : public UICharacterItem {
 public:
  using UICharacterItem::Setup;
  void Setup(const Ref<game::UICharacterItemData>& data);
  void OnClickItem() override;

  std::function<void(const Ref<game::UICharacterItemData>&)> Clicked;
};

using UICharacterManagementGridController = PooledList<UICharacterManagementItem>;

// Makes the entries of such a list on the screen `parent`.
List<Ref<UICharacterItemData>> EntriesOf(const List<Ref<TempCharacterInfo>>& characters, UIType parent);

}  // namespace game
