#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "engine/Color.h"
#include "engine/Weak.h"
#include "engine/controls/Label.h"
#include "protocol/core/Records.h"
#include "ui/UIPopup.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

// What the idle battle earns in a minute, for how long it has earned, and what emptying its box brought.
class UIAutoBattleRewardPopup : public Popup<UIType::kAutoBattleRewardPopup> {
 public:
  void Read(engine::Attributes& in) override;
  void Bind(engine::Binder& b) override;
  void Close() override;

  // Call it after opening; without a reward nothing was in the box.
  void SetInfo(const Ref<protocol::RewardResultInfo>& rewardResultInfo);

 private:
  void OpenInit() override;
  void OnCloseEnd() override;
  void OnClickInfo();

  engine::Weak<engine::Label> m_textUserExp;
  engine::Weak<engine::Label> m_textCharacterExp;
  engine::Weak<engine::Label> m_textGold;
  engine::Weak<engine::Label> m_textTime;
  engine::Color m_normalTimeColor;
  engine::Color m_overTimeColor;  // the box takes no more
  UIRewardGridController m_uiRewardGridController;
  engine::Weak<engine::Node> m_noneItemGo;
  List<Ref<protocol::ItemInfo>> m_autoDismantleRewardInfos;
};

}  // namespace game
