#pragma once

#include "gamedata/Data.h"
#include "protocol/battle/Arena.h"
#include "ui/kit/Kit.h"

namespace game {

class UIArenaFigure;
class UIProfilePanel;
class UIRankMark;

struct UIArenaRankData {
  Ref<protocol::ArenaRankingInfo> ArenaRankingInfo;  // empty for a player without a rank
  Ref<protocol::PlayerInfo> PlayerInfo;              // empty when the answer did not tell who it is
};

// One player of the current arena's ranking: a row of the list, or with the look ArenaPodiumStep a step of the podium.
class UIArenaRankItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const UIArenaRankData& data);
  const UIArenaRankData& Data() const { return m_data; }

 private:
  // For the player's own row this is the client's record, whose decks are newer than those of the ranking.
  Ref<protocol::PlayerInfo> CurrentProfile() const;
  void OnClickProfile();

  UIArenaRankData m_data;
  Weak<UIProfilePanel> m_profilePanel;
  Weak<UIRankMark> m_rankMark;
  Weak<Label> m_textPoint;
  Weak<Label> m_textCombatPower;
  Weak<UIArenaFigure> m_figure;  // only on the podium
};

}  // namespace game
