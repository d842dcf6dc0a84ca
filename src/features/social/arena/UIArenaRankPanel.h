#pragma once

#include "features/social/arena/UIArenaRankItem.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

// The ranking of the current arena with the player's own row, and the buttons that lead to all else in that arena. In
// the global arena the best players stand on a podium above the list.
class UIArenaRankPanel : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo();

 private:
  void ShowOwnRow(const List<Ref<protocol::ArenaRankingInfo>>& ranking);
  void ShowRanking(const List<Ref<protocol::ArenaRankingInfo>>& ranking);
  void ShowHeader();
  void OnClickInfo();
  void OnClickParty();
  void OnClickReward();
  void OnClickRecord();
  void OnClickStart();

  Ref<protocol::ArenaInfo> m_arenaInfo;
  Weak<UIArenaRankItem> m_myArenaRankItem;
  PooledList<UIArenaRankItem> m_list;
  List<Weak<UIArenaRankItem>> m_globalTopRankItems;
  List<Weak<Node>> m_rankTopPanels;  // the header of the normal arena, and that of the global one
  List<Weak<Node>> m_listAreas;      // the room that each header leaves for m_scrollRectBack
  Weak<Node> m_scrollRectBack;
  Weak<Label> m_textRemainTime;
  Weak<Label> m_emptyText;
  Weak<Node> m_defenceDeckNotFullNotice;
  TaskHandle m_countdown;
};

}  // namespace game
