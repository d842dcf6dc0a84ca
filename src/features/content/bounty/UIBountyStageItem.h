#pragma once

#include "ui/kit/Kit.h"
#include "ui/widgets/UIPackageRewardLayout.h"

namespace game {

// One step of a bounty's ladder. A step that was won can be fought again.
class UIBountyStageItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int bountyID, int index, int stageID);

 private:
  void OnClickTry();
  void OnClickDisable() { Refuse("mn_bounty_toast_00"); }

  int m_stageID = 0;
  Weak<Label> m_textLevel;
  List<Weak<Node>> m_stateTexts;  // by BountyStageState
  Weak<UIPackageRewardLayout> m_uiPackageRewardLayout;
  Weak<Node> m_enableButton;
  Weak<Node> m_disablePanel;
};

}  // namespace game
