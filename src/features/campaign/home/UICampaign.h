#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "engine/Weak.h"
#include "engine/animation/Animator.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "protocol/core/Records.h"
#include "ui/UIBase.h"
#include "ui/widgets/UIMissionItem.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {

// The home screen: how far the player has come in his chapter, the idle battle with its box of rewards, and the way
// into the next stage.
class UICampaign : public Screen<UIType::kCampaign> {
 public:
  static constexpr float kMaxStageBarSize = 260.35f;

  void Bind(engine::Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool OnBackPressed() override { return false; }

  void OnClickPlayGame();
  void OnPlayGame();  // to the party for the current stage
  void OnClickQuickBattleReward();
  void OnClickChapterMap();
  void OnClickChapterButton();
  void UpdateNotice() const;
  engine::Vec2 GetRewardBoxPos() const;

 private:
  void OnOpen() override;
  void ShowProgress();
  engine::Task ShowAutoReward();
  void ResetAutoReward();
  void OnClickAuttoBattleReward();
  void ShowReward(const Ref<protocol::RewardResultInfo>& reward);
  void UpdateGuideMission();
  void LeaveFor(UIType map);

  engine::Weak<engine::Image> m_autoBattleRewardImage;
  List<engine::Weak<engine::Node>> m_autoBattleRewardObjectList;  // lit one by one as the box fills
  engine::Weak<engine::Image> m_imageStageBar;
  engine::Weak<engine::Node> m_stageMarker;  // at the end of the bar
  engine::Weak<engine::Image> m_imageStageIcon;
  engine::Weak<engine::Label> m_textStageNum;
  engine::Weak<engine::Label> m_textChapterNum;
  engine::Weak<engine::Node> m_bossGo;
  engine::Weak<engine::Node> m_fastAutoBattleButtonGo;
  engine::Weak<UIMissionItem> m_guideMissionItem;
  List<engine::Weak<UINoticeBase>> UINotices;
  engine::TaskHandle m_boxTask;
};

}  // namespace game
