/*
 * Fills a grid with the characters that ResetCandidates returns and shows a placeholder when it is
 * empty. Both ways of changing the list end in ShowEntries, so the placeholder follows the count.
 */
#include "features/characters/farewell/CharacterResetPanel.h"

#include "features/characters/farewell/Farewell.h"

namespace game {
namespace {

const RegisterClass<CharacterResetPanel> kClass;

}  // namespace

void CharacterResetPanel::Bind(Binder& b) { b("m_grid", m_grid)("m_emptyGo", m_emptyGo); }

void CharacterResetPanel::Open() {
  Show();
  ShowEntries(EntriesOf(ResetCandidates(), UIType::kLevelSync));
}

void CharacterResetPanel::UpdatePnael(const UICharacterItemData& character) {
  // A copy, so the grid's own list changes through Initialize alone.
  auto entries = m_grid.Entries();
  std::erase_if(entries, [&](const auto& entry) { return entry->TempCharacterInfo == character.TempCharacterInfo; });
  ShowEntries(entries);
}

void CharacterResetPanel::ShowEntries(List<Ref<UICharacterItemData>> entries) {
  m_grid.Initialize(std::move(entries));
  m_emptyGo->SetActive(m_grid.Count() == 0);
}

}  // namespace game
