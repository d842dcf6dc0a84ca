#pragma once

#include "core/List.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UIRewardItem.h"

namespace game {

using UIRewardHorizontalController = PooledList<UIRewardItem>;

// A list of rewards:
//
//   UIRewardGridController m_rewards;              // <list id="m_rewards" item="UIRewardItem" per-row="4" .../>
//   m_rewards.SetData(answer->RewardResult);       // or whatever else RewardsOf() takes
class UIRewardGridController : public PooledList<UIRewardItem> {
 public:
  template <class Rewards>
  void SetData(const Rewards& rewards) {
    Initialize(RewardsOf(rewards));
  }
  void AddItemData(const List<Ref<Item>>& items) {
    RewardList all = Entries();
    for (const auto& cell : RewardsOf(items)) all.push_back(cell);
    Initialize(std::move(all));
  }
  bool IsNoneItem() const { return Count() == 0; }
};

}  // namespace game
