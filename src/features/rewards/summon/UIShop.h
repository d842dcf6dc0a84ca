#pragma once

#include "ui/kit/Kit.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {

class UICurrency;
class UIGachaPanel;
class UIGachaResultPanel;
class UIShopTab;

// The screen of the main frame's shop tab: a tab for each character shop, and the panel of the chosen one.
class UIShop : public Screen<UIType::kShop> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Dispose() override;
  void Close() override;
  bool OnBackPressed() override;

  void OnClickTap(int index);
  void OnClickNext(bool isNext);
  void UdpateNotices();
  // Taps the main frame's shop tab and then the tab that the shortcut leads to.
  void FollowShortcut(ShortcutType shortcut);

 protected:
  void OnOpen() override;

 private:
  void ShowTabs();

  Weak<UIGachaPanel> m_gachaPanel;
  Weak<UIGachaResultPanel> m_resultPanel;
  Weak<UICurrency> m_currency;
  Weak<Node> m_tabContent;
  Blueprint<UIShopTab> m_tabTemplate;
  Weak<Node> m_arrowsGo;
  Weak<Node> m_emptyGo;

  List<Weak<UIShopTab>> m_tabs;
  int m_currentToggleIndex = -1;
  ShortcutType m_waitingShortcut = ShortcutType::None;  // followed at the next opening, when the shops have arrived
};

}  // namespace game
