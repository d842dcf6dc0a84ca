#pragma once

#include <string>

#include "core/DateTime.h"
#include "core/Signal.h"
#include "ui/kit/Kit.h"

namespace game {

class UINoticeBase;

// Beside the home screens: two groups of buttons that the player can fold away, and the mail that waits behind them.
class UISideMenu : public Screen<UIType::kSideMenu> {
 public:
  enum class NoticeType { Mission, LeftTap, RightTap };

  inline static bool UpdateSideNotices = true;  // makes the next update fetch the mail, however fresh it is

  void Bind(Binder& b) override;
  void Initialize() override;
  void Open() override;
  void OnShow(bool first) override;
  void OnHide() override;

  // The home screen with which it was last opened.
  UIType Home() const { return m_home; }
  void SetHome(UIType home) { m_home = home; }

  // Fetches the mail and updates all badges when the last time was over 30 seconds ago or UpdateSideNotices is set.
  // Always shows both groups as the player has folded them.
  void UpdateSideNoticeAndPost();
  void UpdateNotice(NoticeType type);

 private:
  using Notices = List<Weak<UINoticeBase>>;
  struct Group {
    std::string Preference;
    Weak<Node> Buttons;
    Weak<Node> Unfold;
    Weak<Node> Fold;
    bool IsExpanded = true;

    void Show();
  };

  void OnClickLeftExpand(bool isExpand) { Expand(m_left, isExpand); }
  void OnClickRightExpand(bool isExpand) { Expand(m_right, isExpand); }
  static void Expand(Group& group, bool isExpand);
  void ReloadPost();

  DateTime m_postRefreshTime;  // server time
  Group m_left{.Preference = "m_kLeftMenuOpenCheck"};
  Group m_right{.Preference = "m_kRightMenuOpenCheck"};
  Notices m_uiNotices;
  Notices m_leftTapNotices;
  Notices m_rightTapNotices;
  UIType m_home = UIType::kInvalid;
  Connection m_resumed;
  Connection m_items;
  Connection m_missions;
};

}  // namespace game
