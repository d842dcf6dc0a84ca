#pragma once

#include <functional>

#include "features/rewards/passes/PassRules.h"
#include "ui/kit/Kit.h"

namespace game {

class UIPassRewardItem;

// The row after the last tier of a pass, whose reward comes again every few points.
class UIRepeatLastPassItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const PassData& repeatRow, std::function<void()> claimed);

 private:
  Weak<UIPassRewardItem> m_rewardItem;
  Weak<Label> m_textRepeat;
  List<Weak<Node>> m_bgGos;  // before the row is reached, and from then on
  Weak<Node> m_dimGo;
};

}  // namespace game
