#pragma once

#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

// Shows what the unlock of the resonance has given back.
class UIExceedRewardPopup : public Popup<UIType::kExceedReward> {
 public:
  void Bind(Binder& b) override;
  void Close() override;
  void SetInfo(const Ref<protocol::RewardResultInfo>& reward);

 private:
  UIRewardGridController m_rewardGrid;
  Weak<Node> m_emptyGo;
};

}  // namespace game
