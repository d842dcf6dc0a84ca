#pragma once

#include "features/characters/levelsync/UILevelSyncData.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

class UICharacterItem;

// One cell of the centre's grid. A tap opens the popup that belongs to its state.
class UILevelSyncItem : public Component {
 public:
  enum class SlotState { kDisableLock = 0, kEnableLock = 1, kPlus = 2, kWait = 3, kActiverCharacter = 4 };

  void Bind(Binder& b) override;
  void Setup(const Ref<UILevelSyncData>& data);

 private:
  void SetSlotState(SlotState state);
  void OnClickItem();

  List<Weak<Node>> m_slotGos;  // by state; a character has its icon instead
  Weak<UICharacterItem> m_icon;
  Weak<Label> m_textRemainTime;
  Weak<Node> m_badgeGo;

  Ref<UILevelSyncData> m_data;
  SlotState m_state = SlotState::kDisableLock;
  TaskHandle m_countdown;
};

using UILevelSyncGridController = PooledList<UILevelSyncItem>;

}  // namespace game
