#pragma once

#include <functional>

#include "features/campaign/sidestory/SideStory.h"
#include "ui/kit/Kit.h"

namespace game {

// The button of one stage of a side story. It refuses a tap while the stage is locked, and once it has all stars.
class UISubCampaignChapterStageItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(StageState state, int index, int stageID, int starValue);

  std::function<void(int stageID)> Chosen;

 private:
  void OnClickStage();

  Weak<Label> m_textStageNum;
  Weak<Node> m_lockGo;
  Weak<Node> m_currentBack;
  List<Weak<Node>> m_starList;
  StageState m_stageState = StageState::kLock;
  int m_stageID = 0;
};

}  // namespace game
