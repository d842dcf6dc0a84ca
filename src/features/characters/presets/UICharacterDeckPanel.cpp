/*
 * Fills the scroll view with one row per preset, reading the player's decks afresh each time.
 * Opening the tab, renaming a preset and unlocking one all end in this same listing and differ
 * just in where the view is scrolled afterwards.
 */
#include "features/characters/presets/UICharacterDeckPanel.h"

#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UICharacterDeckPanel> kClass;

using protocol::DeckType;

// All presets up to the first locked one.
List<DeckType> ShownPresets() {
  List<DeckType> presets;
  for (int type = static_cast<int>(DeckType::Preset01); type <= static_cast<int>(DeckType::Preset10); ++type) {
    presets.push_back(static_cast<DeckType>(type));
    // The type is added before the check, so the first locked preset still gets a row: with 01 to
    // 03 unlocked, 04 ends the list.
    if (!Player().GetDeckInfo(presets.back())) break;
  }
  return presets;
}

}  // namespace

void UICharacterDeckPanel::Bind(Binder& b) { b("m_scroll", m_scroll)("m_rowTemplate", m_rowTemplate); }

void UICharacterDeckPanel::OnPanel() {
  Show();
  ListPresets();
  m_scroll->SetVerticalPosition(1);
}

void UICharacterDeckPanel::ShowLastPreset() {
  ListPresets();
  m_scroll->SetVerticalPosition(0);
}

void UICharacterDeckPanel::ListPresets() {
  ShowRows(m_scroll->Content(), m_rowTemplate, ShownPresets(),
           [](UIDeckItem& row, DeckType type) { row.SetInfo(type); });
  GetNode().LayoutNow();  // scrolling needs the new height
}

}  // namespace game
