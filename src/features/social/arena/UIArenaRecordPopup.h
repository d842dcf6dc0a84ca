#pragma once

#include "features/social/arena/UIArenaMatchListPopup.h"
#include "features/social/arena/UIArenaRecordItem.h"
#include "ui/lists/PooledList.h"

namespace game {

// The player's recent attacks and defences in the current arena, the newest first.
class UIArenaRecordPopup : public Popup<UIType::kArenaRecord, UIArenaMatchListPopup> {
 public:
  void Bind(Binder& b) override;

 private:
  void ShowList() override;

  PooledList<UIArenaRecordItem> m_records;
  Weak<Node> m_emptyGo;
};

}  // namespace game
