#pragma once

#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UICharacterSelectItem.h"

namespace game {

// Chooses the character for a free slot of the centre.
class UILevelSyncSelectPopup : public Popup<UIType::kLevelSyncSelect> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int slotNum);
  void SetCheck(const UICharacterCheckData& entry);

 private:
  void OnClickOk();
  void ShowPlaced();

  PooledList<UICharacterCheckItem> m_grid;
  Weak<Node> m_emptyGo;
  Weak<Node> m_okGo;
  Weak<Node> m_disabledOkGo;

  int m_currentSlotNum = 0;
  Ref<TempCharacterInfo> m_chosen;
};

}  // namespace game
