#pragma once

#include "features/characters/roster/CharacterMenuPanel.h"
#include "features/characters/roster/UIRosterItem.h"
#include "model/Item.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UIRealmFilter.h"

namespace game {

// The roster: all characters that the player owns, the strongest first.
class UICharacterManagementPanel : public CharacterMenuPanel {
 public:
  void Bind(Binder& b) override;
  void OnCreate() override;
  void OnPanel() override;
  void UpdateCharacterInven();
  // Lists the characters anew, since their order may have changed.
  void RefreshList();

  // The marks of UICharacterDismissItem. Nothing else reads them.
  bool GetCheckDismiss(const Ref<UICharacterItemData>& character) const { return m_checkedDatas.Contains(character); }
  void SetCheckDismiss(bool isCheck, const Ref<UICharacterItemData>& character);

 private:
  List<Ref<UICharacterItemData>> Filtered() const;
  void ShowFiltered();
  void OnClickFilter(int sortType);
  void OnClickAllAutoRelease();
  void OnClickExpand();
  void OnClickCharacter(const Ref<UICharacterItemData>& character);
  void TakeOff(const List<Ref<Item>>& worn);

  PooledList<UIRosterItem> m_grid;
  Weak<UIRealmFilter> m_filter;
  Weak<Label> m_textCount;
  Weak<Node> m_emptyGo;
  List<Ref<UICharacterItemData>> m_uiCharacterItemDatas;
  List<Ref<UICharacterItemData>> m_checkedDatas;
};

}  // namespace game
