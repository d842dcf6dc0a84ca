#pragma once

#include "ui/UIPanel.h"
#include "ui/kit/Kit.h"

namespace game {

// The content of a tab of the character menu.
class CharacterMenuPanel : public UIPanel {
 public:
  void DisablePanel() { ClosePanel(); }
};

}  // namespace game
