#pragma once

#include "protocol/core/Player.h"
#include "ui/kit/Kit.h"

namespace game {

class UIArenaFigure;
class UIPartyStageToggleBack;
class UIPlayerDeckPanel;
class UIProfilePanel;

// A player's card and defence in the current arena. The global arena has a tab for each of its parties.
class UIArenaProfilePopup : public Popup<UIType::kArenaProfile> {
 public:
  // Answers a tap on a player. It is refused with a toast when there is no profile, since that player is gone.
  static void OpenFor(const Ref<protocol::PlayerInfo>& player);

  void Bind(Binder& b) override;
  void Initialize() override;
  void SetInfo(const Ref<protocol::PlayerInfo>& player);

 private:
  void SetDeckInfos(int party);
  void ShowMember(const protocol::DeckGameCharacterInfo& member);
  bool IsMine() const;

  Ref<protocol::PlayerInfo> m_playerInfo;
  Weak<UIProfilePanel> m_profilePanel;
  Weak<UIPlayerDeckPanel> m_deckPanel;
  List<Weak<UIArenaFigure>> m_figures;  // by slot
  List<Weak<Label>> m_textLevels;
  Weak<Label> m_textCombatPower;
  Weak<UIPartyStageToggleBack> m_uiPartyToggle;
};

}  // namespace game
