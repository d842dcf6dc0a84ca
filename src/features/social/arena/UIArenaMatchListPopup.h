#pragma once

#include "battleview/StageContent.h"
#include "ui/kit/Kit.h"

namespace game {

class UIArenaTicketBar;

// The base of the two popups from which a match of the current arena begins. Both lie over the arena's ranking, have
// the ticket bar at their head, and open again when the player leaves the party screen without fighting.
class UIArenaMatchListPopup : public UIPopup, public StageScreen {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void OnStageEnd(StageType) override;

 protected:
  virtual void ShowList() = 0;

 private:
  void OpenInit() override { SetInfo(); }
  void SetInfo();

  Weak<UIArenaTicketBar> m_ticketBar;
};

}  // namespace game
