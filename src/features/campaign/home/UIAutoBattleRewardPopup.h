#pragma once

#include "engine/Color.h"
#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

// What the idle battle earns in a minute, for how long it has earned, and what emptying its box brought.
class UIAutoBattleRewardPopup : public Popup<UIType::kAutoBattleRewardPopup> {
 public:
  void Read(Attributes& in) override;
  void Bind(Binder& b) override;
  void Close() override;

  // Call it after opening; without a reward nothing was in the box.
  void SetInfo(const Ref<protocol::RewardResultInfo>& rewardResultInfo);

 private:
  void OpenInit() override;
  void OnCloseEnd() override;
  void OnClickInfo();

  Weak<Label> m_textUserExp;
  Weak<Label> m_textCharacterExp;
  Weak<Label> m_textGold;
  Weak<Label> m_textTime;
  Color m_normalTimeColor;
  Color m_overTimeColor;  // the box takes no more
  UIRewardGridController m_uiRewardGridController;
  Weak<Node> m_noneItemGo;
  List<Ref<protocol::ItemInfo>> m_autoDismantleRewardInfos;
};

}  // namespace game
