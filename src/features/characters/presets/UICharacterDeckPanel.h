#pragma once

#include "features/characters/presets/UIDeckItem.h"
#include "features/characters/roster/CharacterMenuPanel.h"
#include "ui/kit/Kit.h"

namespace game {

// The presets tab: the parties that the player has saved, followed by the next one to unlock.
class UICharacterDeckPanel : public CharacterMenuPanel {
 public:
  void Bind(Binder& b) override;
  // Both draw the presets anew; they scroll to the first and to the last one.
  void OnPanel() override;
  void ShowLastPreset();

 private:
  void ListPresets();

  Weak<ScrollView> m_scroll;
  Blueprint<UIDeckItem> m_rowTemplate;
};

}  // namespace game
