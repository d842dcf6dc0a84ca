#pragma once

#include "battleview/StageContent.h"
#include "features/content/tower/UIInfinityDungeonStagePanel.h"
#include "gamedata/Towers.h"
#include "ui/widgets/UICurrency.h"

namespace game {

// The towers: a menu of all five, and the floors of the one that is chosen. The towers of the realms open later than
// the common one.
class UIInfinityDungeon : public Screen<UIType::kInfinityDungeon>, public StageScreen {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  bool OnBackPressed() override;
  void OnStageEnd(StageType type) override { OnStagePanel(RealmOfTower(type)); }

  void OnMenuPanel();
  void OnStagePanel(RealmType realm);
  void OnClickDungeon(int realm);

 private:
  void OnOpen() override;
  void ShowRealmLock();
  void OnClickInfo() { LeadTo(UIType::kInfinityDungeonInfo); }
  void OnClickBack() { OnBackPressed(); }

  Weak<Node> m_menuPanelGo;
  List<Weak<Label>> m_textTitles;           // by realm - 1
  List<Weak<Label>> m_textFloors;           // by realm; 0 is the common tower
  List<Weak<Node>> m_disableRealmDungeons;  // the locks, by realm - 1
  Weak<Label> m_textContentLimited;
  Weak<Node> m_enableRealmInfoGo;  // the tickets
  Weak<UIInfinityDungeonStagePanel> m_uiInfinityDungeonStagePanel;
  Weak<UICurrency> m_currency;
};

}  // namespace game
