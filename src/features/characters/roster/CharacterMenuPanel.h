#pragma once

#include "ui/UIPanel.h"
#include "ui/kit/Kit.h"

namespace game {

// What a tab of the character menu shows. A new one derives from it, and the menu's look gives it the tab's place:
//   <use blueprint="UICharacterDictionaryPanel" id="m_panels[2]"/>
class CharacterMenuPanel : public UIPanel {
 public:
  void DisablePanel() { ClosePanel(); }
};

}  // namespace game
