/*
 * Lists the characters that may enter the centre and places the chosen one in the given slot.
 * SetInfo fills the grid and clears the choice, a check in the grid sets it, and the OK button
 * sends it. After the answer the popup gives way to the one that shows the effect of the
 * placement.
 */
#include "features/characters/levelsync/UILevelSyncSelectPopup.h"

#include "features/characters/levelsync/SingleChoice.h"
#include "features/characters/levelsync/UILevelSync.h"
#include "features/characters/levelsync/UILevelSyncInfoPopup.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "player/LocalChanges.h"

namespace game {
namespace {

const RegisterClass<UILevelSyncSelectPopup> kClass;

List<Ref<UICharacterCheckData>> Candidates() {
  // The comparison returns a number, and below zero means that the first goes ahead. The loop then
  // keeps the order in which it finds the characters.
  SortCharacters(
      [](const auto& a, const auto& b) { return LevelSyncManager::IsCompareCharacterLevelAndGrade(*a, *b) < 0; });
  List<Ref<UICharacterCheckData>> entries;
  for (const auto& character : Player().TempCharacterInfos) {
    if (!LevelSyncManager::Instance()->IsSyncAbleCharacter(character->UID())) continue;
    entries.push_back(MakeRef<UICharacterCheckData>(character, false));
  }
  return entries;
}

}  // namespace

void UILevelSyncSelectPopup::Bind(Binder& b) {
  b("m_grid", m_grid)("m_emptyGo", m_emptyGo)("m_okGo", m_okGo)("m_disabledOkGo", m_disabledOkGo);
  b.On("OnClickOk", &UILevelSyncSelectPopup::OnClickOk);
  m_grid.WhenMade([this](UICharacterCheckItem& item) {
    item.Checked = [this](const UICharacterCheckData& entry) { SetCheck(entry); };
  });
}

void UILevelSyncSelectPopup::SetInfo(int slotNum) {
  m_currentSlotNum = slotNum;
  m_chosen = {};
  m_grid.Initialize(Candidates());
  m_emptyGo->SetActive(m_grid.Count() == 0);
  // Without a choice only the disabled button shows. OnClickOk relies on this, as it reads the
  // chosen character without a check.
  ShowTwin(m_okGo, m_disabledOkGo, false);
}

// A second check of the same entry leaves it chosen; there is no way back to no choice except
// SetInfo.
void UILevelSyncSelectPopup::SetCheck(const UICharacterCheckData& entry) {
  m_chosen = entry.TempCharacterInfo;
  CheckOnly(m_grid, m_chosen);
  ShowTwin(m_okGo, m_disabledOkGo, true);
}

void UILevelSyncSelectPopup::OnClickOk() {
  Accept();
  Api().SendSyncCenterRequest(m_currentSlotNum, m_chosen->UID(), Alive(this, [this] { ShowPlaced(); }));
}

void UILevelSyncSelectPopup::ShowPlaced() {
  Close();
  Ui().Get<UILevelSync>()->UpdateSelectedSyncCharacter(m_currentSlotNum);
  Ui().Open<UILevelSyncInfoPopup>()->SetInfo(m_currentSlotNum, m_chosen, UILevelSyncInfoPopup::PanelType::LevelSync);
}

}  // namespace game
