#pragma once

#include "features/characters/roster/CharacterMenuPanel.h"
#include "features/characters/roster/UIRosterItem.h"
#include "model/Item.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

// The roster: everybody whom the player owns, the strongest first.
class UICharacterManagementPanel : public CharacterMenuPanel {
 public:
  void Bind(Binder& b) override;
  void OnPanel() override;
  void UpdateCharacterInven();
  // Their order may have changed.
  void RefreshList();

 private:
  static constexpr int kAllRealms = 5;

  List<Ref<UICharacterItemData>> Filtered() const;
  void ShowFiltered();
  void OnClickFilter(int sortType);
  void OnClickAllAutoRelease();
  void OnClickExpand();
  void OnClickCharacter(const Ref<UICharacterItemData>& character);
  void TakeOff(const List<Ref<Item>>& worn);

  PooledList<UIRosterItem> m_grid;
  List<Weak<Node>> m_filterMarks;  // the realms by number, then all
  Weak<Label> m_textCount;
  Weak<Node> m_emptyGo;
  List<Ref<UICharacterItemData>> m_uiCharacterItemDatas;
  int m_currentSortType = kAllRealms;
};

}  // namespace game
