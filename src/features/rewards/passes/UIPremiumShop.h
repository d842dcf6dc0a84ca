#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UICurrency;
class UINoticeBase;
class UIPremiumPassPanel;

// The passes, on four tabs. The tabs of the chapters and of the tower hold two passes each, one after the other.
class UIPremiumShop : public Screen<UIType::kPremiumShop> {
 public:
  enum class ToggleType { kChapterPass = 2, kMissionPass = 3, kInfinityPass = 4, kInstancePass = 5 };

  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

  void OnClickToggle(ToggleType tab);
  // Shows the pass at this place of the open tab.
  void OnClickPass(int index);

 protected:
  void OnOpen() override;

 private:
  void ShowTab(ToggleType tab);
  void ShowPass(int index);
  void UpdateNotice();
  void OnClickInfo();

  ToggleType m_currentTab = ToggleType::kChapterPass;
  Weak<UICurrency> m_currency;
  Weak<UIPremiumPassPanel> m_panel;
  Weak<Node> m_instanceToggle;
  // By tab.
  List<Weak<Node>> m_banners;
  List<Weak<Node>> m_tabMarks;
  List<Weak<UINoticeBase>> m_tabNotices;
  // By the place of a pass in its tab.
  List<Weak<Node>> m_passToggles;
  List<Weak<Node>> m_passMarks;
  List<Weak<Node>> m_passNotices;
};

}  // namespace game
