#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UIArenaGlobalWinnerPanel;
class UIArenaMenuItem;

// A card for each arena. Between two seasons of the global arena its last winners stand in the place of its card.
class UIArenaMenuPanel : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo();

 private:
  Weak<UIArenaMenuItem> m_globalCard;
  Weak<UIArenaMenuItem> m_normalCard;
  Weak<UIArenaGlobalWinnerPanel> m_uiArenaGlobalWinnerPanel;
};

}  // namespace game
