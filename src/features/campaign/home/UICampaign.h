#pragma once

#include "features/campaign/party/StageStarter.h"
#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIMissionItem.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {

// The home screen: how far the player has come in his chapter, the idle battle with its box of rewards, and the way
// into the next stage.
class UICampaign : public Screen<UIType::kCampaign>, public StageStarter {
 public:
  static constexpr float kMaxStageBarSize = 260.35f;

  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool OnBackPressed() override { return false; }

  void OnClickPlayGame();
  void OnPlayGame() override;
  void OnClickQuickBattleReward();
  void OnClickChapterMap();
  void OnClickChapterButton();
  void UpdateNotice() const;
  Vec2 GetRewardBoxPos() const;

 private:
  void OnOpen() override;
  void ShowProgress();
  Task ShowAutoReward();
  void ResetAutoReward();
  void OnClickAutoBattleReward();
  void ShowReward(const Ref<protocol::RewardResultInfo>& reward);
  void UpdateGuideMission();
  void OnClickDeveloper();
  void LeaveFor(UIType screen);

  Weak<Image> m_autoBattleRewardImage;
  List<Weak<Node>> m_autoBattleRewardObjectList;  // lit one by one as the box fills
  Weak<Image> m_imageStageBar;
  Weak<Node> m_stageMarker;  // at the end of the bar
  Weak<Image> m_imageStageIcon;
  Weak<Label> m_textStageNum;
  Weak<Label> m_textChapterNum;
  Weak<Node> m_bossGo;
  Weak<Node> m_fastAutoBattleButtonGo;
  Weak<Node> m_developerButton;
  Weak<UIMissionItem> m_guideMissionItem;
  List<Weak<UINoticeBase>> m_uiNotices;
  TaskHandle m_boxTask;
};

}  // namespace game
