#pragma once

#include "gamedata/tables/StageInfoData.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIPackageRewardLayout.h"

namespace game {

// One floor in a tower's list. Only the floor after the highest one won can be entered.
class UIInfinityDungeonStageItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(Row<StageInfoData> floor);

 private:
  void OnClickEnter();
  void OnClickInfo();
  void OnDisableButton() { Refuse("mn_subcampaign_toast_01"); }
  void OnCompleteBack() { Refuse("mn_subcampaign_toast_02"); }

  Row<StageInfoData> m_floor;
  Weak<Label> m_textStage;
  Weak<UIPackageRewardLayout> m_uiPackageRewardLayout;
  Weak<Node> m_currentBackGo;
  List<Weak<Node>> m_buttons;  // by FloorState
};

}  // namespace game
