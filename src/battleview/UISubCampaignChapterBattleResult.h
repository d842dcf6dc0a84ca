#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UIPackageRewardLayout;

// The result screen's panel for a won stage of a side story: the stars of this battle, and the reward of each star.
class UISubCampaignChapterBattleResult : public Component {
 public:
  void Bind(Binder& b) override;
  // Shows the battle in Player().PlayLog. Call it after the answer to the finish request has recorded the stars.
  void SetInfo();
  // Lets the stars fall into their places one after another, or shows all at once.
  Task PlayStars() { return GetNode().Get<Animator>()->PlayToEnd("Stars"); }
  void EndStars() { GetNode().Get<Animator>()->Play("Idle"); }

 private:
  void OnStar(int star);
  void ShowStars();
  void ShowRewards();

  // Each list has an entry for each star.
  List<Weak<Node>> m_starGos;
  List<Weak<Label>> m_textConditions;
  List<Weak<Node>> m_enableQuestList;  // marks the best condition that this battle has met
  List<Weak<UIPackageRewardLayout>> m_uiPackageRewardLayouts;
  List<Weak<Node>> m_receivedCheckGos;  // earned in an earlier battle
  List<Weak<Node>> m_enableBackGos;     // earned now
  List<Weak<Node>> m_disableBackGos;    // not earned now
};

}  // namespace game
