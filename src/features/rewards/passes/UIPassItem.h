#pragma once

#include <functional>

#include "features/rewards/passes/PassRules.h"
#include "ui/kit/Kit.h"

namespace game {

class UIPassIcon;
class UIPassRewardItem;

// The row of one tier of a pass: its marker, its free reward and its one or two premium rewards.
class UIPassItem : public Component {
 public:
  void Bind(Binder& b) override;
  void OnCreate() override;
  void Setup(const PassData& tier, int index);

  std::function<void(int tierID, protocol::PassRewardType type)> Claimed;

 private:
  int m_tierID = 0;
  Weak<UIPassIcon> m_marker;
  Weak<UIPassRewardItem> m_freeItem;
  List<Weak<UIPassRewardItem>> m_premiumItems;
  List<Weak<Node>> m_bgGos;  // the ordinary background, and that of the current tier
  Weak<Node> m_dimGo;
};

}  // namespace game
