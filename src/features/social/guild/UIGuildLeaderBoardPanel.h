#pragma once

#include "features/social/guild/UIGuildRankItem.h"
#include "features/social/hunt/UIRankGuildUserItem.h"
#include "ui/UIPanel.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

// The panel of UIGuild that ranks all guilds, or the own guild's members, by their damage in this season's hunt.
class UIGuildLeaderBoardPanel : public UIPanel {
 public:
  enum class ToggleEnum { GuildRank, GuildUserRank };

  void Bind(Binder& b) override;
  // Shows the ranking of the guilds, which UIGuild has fetched.
  void OnPanel() override;
  void OnToggleChange(ToggleEnum toggle);

 private:
  void ShowToggle(ToggleEnum toggle, bool isEmpty);
  void OnGuildBoard();
  void OnGuildUserBoard();

  // By ToggleEnum.
  List<Weak<Node>> m_onMarks;
  List<Weak<Node>> m_boards;

  PooledList<UIGuildRankItem> m_guilds;
  Weak<UIGuildRankItem> m_myGuildRankItem;
  PooledList<UIRankGuildUserItem> m_members;
  Weak<UIRankGuildUserItem> m_myRankGuildUserItem;
  Weak<Node> m_emptyGo;
  Weak<Label> m_textRemainTime;
  TaskHandle m_countdown;
};

}  // namespace game
