#pragma once

#include "ui/UIPanel.h"
#include "ui/kit/Kit.h"

namespace game {

// What a tab of the character menu shows.
class CharacterMenuPanel : public UIPanel {
 public:
  void DisablePanel() { ClosePanel(); }
};

}  // namespace game
