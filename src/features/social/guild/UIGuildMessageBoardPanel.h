#pragma once

#include "features/social/guild/UIGuildBoardItem.h"
#include "ui/UIPanel.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

// The panel of UIGuild with the members' messages. The newest one stands at the bottom.
class UIGuildMessageBoardPanel : public UIPanel {
 public:
  void Bind(Binder& b) override;
  void OnPanel() override;

 private:
  void OnClickAddMessage();

  PooledList<UIGuildBoardItem> m_messages;
  Weak<Node> m_emptyGo;
};

}  // namespace game
