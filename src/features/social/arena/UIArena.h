#pragma once

#include "battleview/StageContent.h"
#include "ui/kit/Kit.h"
#include "ui/routes/BattleRoutes.h"

namespace game {

class UIArenaMenuPanel;
class UIArenaRankPanel;
class UICurrency;

// The arena's screen: a menu of the arenas, and the ranking of the one that is chosen. It opens on the menu, and shows
// what the ArenaManager holds, so the list of arenas must have been fetched.
class UIArena : public Screen<UIType::kArena>, public StageScreen {
 public:
  void Bind(Binder& b) override;
  bool OnBackPressed() override;
  void OnStageEnd(StageType) override { OnRankPanel(); }

  void OnMenuPanel();
  void OnRankPanel();

  // --- The ways to the party screen
  void EditDefence();
  // Opens the party screen for the match that the ArenaManager names. It closes `popup`, to which the party screen
  // leads back.
  void PrepareAttack(UIType popup);

 private:
  void OnOpen() override;
  void OpenParty(const PartyRoute& route);
  void OnClickBack() { OnBackPressed(); }

  Weak<UIArenaMenuPanel> m_arenaMenuPanel;
  Weak<UIArenaRankPanel> m_arenaRankPanel;
  Weak<UICurrency> m_currency;
};

}  // namespace game
