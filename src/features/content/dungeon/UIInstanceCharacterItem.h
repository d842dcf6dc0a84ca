#pragma once

#include <functional>

#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

class UICharacterItem;
class UIInstanceBars;

// A member of the run with its health and rage. One who has fallen is grey, and still takes taps.
class UIInstanceCharacterItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<UIInstanceCharacterItemData>& data);

  std::function<void(const Ref<UICharacterItemData>&)> Clicked;  // without it the item takes no taps

 private:
  void OnClickItem();

  Weak<UICharacterItem> m_icon;
  Weak<UIInstanceBars> m_bars;
};

using UIInstanceCharacterGridController = PooledList<UIInstanceCharacterItem>;

}  // namespace game
