#pragma once

#include "features/characters/roster/CharacterMenuPanel.h"
#include "features/characters/roster/UIRealmFilter.h"
#include "model/Item.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterManagementItem.h"

namespace game {

// The roster: everybody whom the player owns, the strongest first.
class UICharacterManagementPanel : public CharacterMenuPanel {
 public:
  void Bind(Binder& b) override;
  void OnCreate() override;
  void OnPanel() override;
  void UpdateCharacterInven();
  // Their order may have changed.
  void RefreshList();

 private:
  List<Ref<UICharacterItemData>> Filtered() const;
  void ShowFiltered();
  void OnClickFilter(int sortType);
  void OnClickAllAutoRelease();
  void OnClickExpand();
  void OnClickCharacter(const Ref<UICharacterItemData>& character);
  void TakeOff(const List<Ref<Item>>& worn);

  UICharacterManagementGridController m_grid;
  Weak<UIRealmFilter> m_filter;
  Weak<Label> m_textCount;
  Weak<Node> m_emptyGo;
  List<Ref<UICharacterItemData>> m_uiCharacterItemDatas;
};

}  // namespace game
