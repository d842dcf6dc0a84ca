#pragma once

#include <functional>

#include "features/rewards/passes/UIPassItem.h"
#include "ui/kit/Kit.h"

namespace game {

class UIRepeatLastPassItem;

// Shows one pass at a time and sends its claims. A pass with a repeat row also shows that row, its points, and the time
// until it begins anew.
class UIPremiumPassPanel : public Component {
 public:
  void Bind(Binder& b) override;
  void OnPanel(int passID);

  // Called after each claim, so that the screen can refresh its badges.
  std::function<void()> Received;

 private:
  void ShowHeader();
  void StartCountdown();
  void UpdateRows();
  void ScrollToCurrentTier();

  void OnClickReceive();
  void Claim(int id, protocol::PassRewardType type);

  int m_passID = 0;
  Weak<Label> m_textIcon;
  Weak<Node> m_repeatInfo;
  Weak<Label> m_textPoints;
  Weak<Label> m_textRemainTime;
  Weak<ScrollView> m_scroll;
  Weak<Node> m_rows;
  Blueprint<UIPassItem> m_rowTemplate;
  Weak<UIRepeatLastPassItem> m_lastItem;
  Weak<Node> m_receiveAllOn;
  Weak<Node> m_receiveAllOff;
  TaskHandle m_countdown;
};

}  // namespace game
