#pragma once

#include "features/social/guild/UIGuildInfoPanel.h"
#include "ui/UIPanel.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {

// The panel of UIGuild with the own guild's members, and the buttons that the player's position allows.
class UIGuildMainInfoPanel : public UIPanel {
 public:
  void Bind(Binder& b) override;
  void OnPanel() override;

 private:
  void OnClickManagement();
  void OnClickJoinList() { LeadTo(UIType::kGuildJoinList); }
  void OnClickPost() { LeadTo(UIType::kGuildPost); }
  void OnClickLeave();
  void OnClickDisband();

  Weak<UIGuildInfoPanel> m_infoPanel;
  List<Weak<Node>> m_buttonGos;
  Weak<UINoticeBase> m_joinListNotice;
};

}  // namespace game
