#pragma once

#include <functional>

#include "features/rewards/passes/PassRules.h"
#include "ui/kit/Kit.h"

namespace game {

class UIItemIcon;

// One reward of a pass. A tap claims it while it is claimable, and else shows the item's tip.
class UIPassRewardItem : public Component {
 public:
  void Bind(Binder& b) override;

  // An itemID of 0 hides it.
  void Initialize(int itemID, int count);
  void SetState(PassItemState state);

  std::function<void()> Claimed;

 private:
  void OnClick() { Claimed(); }

  Weak<UIItemIcon> m_icon;
  List<Weak<Node>> m_stateGos;  // by PassItemState, from Check on
};

}  // namespace game
