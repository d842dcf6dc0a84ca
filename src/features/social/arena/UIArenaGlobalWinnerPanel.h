#pragma once

#include "protocol/core/Player.h"
#include "ui/kit/Kit.h"

namespace game {

class UIArenaFigure;
class UIProfilePanel;

// The winners of the global arena's last season on their podium, and the time until the next season.
class UIArenaGlobalWinnerPanel : public Component {
 public:
  void Bind(Binder& b) override;
  // The best player comes first. Those for whom the podium has no step are left out.
  void SetInfo(const List<Ref<protocol::PlayerInfo>>& players);

 private:
  void OnClickUserProfile(int index);
  void OnClickPanel() { Ui().ShowToastMessage("ui_arena_season_next_notice"); }

  List<Ref<protocol::PlayerInfo>> m_playerInfos;
  List<Weak<Node>> m_winners;  // each holds a card and a figure
  List<Weak<UIProfilePanel>> m_uiProfilePanels;
  List<Weak<UIArenaFigure>> m_figures;
  Weak<Label> m_textRemainTime;
};

}  // namespace game
