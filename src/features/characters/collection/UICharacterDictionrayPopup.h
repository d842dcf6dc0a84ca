#pragma once

#include "features/characters/collection/UICharacterDictionaryBuffItem.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

class UICollectionLevel;

// What the collection gives: the status panel sums its bonuses so far, and the info panel lists those of each level.
class UICharacterDictionrayPopup : public Popup<UIType::kCharacterDictionray> {
 public:
  void Bind(Binder& b) override;
  bool OnBackPressed() override;

  void OnClickInfo();
  void SetTotalStatus();

 protected:
  void OpenInit() override;

 private:
  void ListLevels();
  void OnClickBack();
  void OnStatusPanel() { ShowTwin(m_statusPanel, m_infoPanel, true); }
  void OnInfoPanel() { ShowTwin(m_statusPanel, m_infoPanel, false); }

  Weak<Node> m_statusPanel;
  Weak<Node> m_infoPanel;
  Weak<UICollectionLevel> m_level;
  Weak<UIStatusView> m_totalBonuses;
  PooledList<UICharacterDictionaryBuffItem> m_levels;
};

}  // namespace game
