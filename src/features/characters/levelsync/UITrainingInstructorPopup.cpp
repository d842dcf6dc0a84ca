/*
 * Lets the player pick the instructor of a training slot and sends the change. A check in the
 * grid, a tap on the instructor's icon and the opening itself all go through Choose, which keeps
 * the grid, the icon and the OK button in step with the choice. Nothing reaches the server before
 * OK.
 */
#include "features/characters/levelsync/UITrainingInstructorPopup.h"

#include <algorithm>

#include "features/characters/levelsync/SingleChoice.h"
#include "model/CharacterInfoComparer.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UITrainingInstructorPopup> kClass;

List<Ref<UICharacterCheckData>> CandidatesFor(const protocol::TrainingSlotInfo& slot) {
  List<Ref<UICharacterCheckData>> entries;
  for (const auto& character : Player().TempCharacterInfos) {
    // Characters at level 1 and those synced by the centre cannot be picked.
    if (character->Level() == 1 || character->IsLevelSyncCharacter) continue;
    if (Player().IsTrainingCharacter(slot.TrainerSlot, character->UID(), true)) continue;
    entries.push_back(MakeRef<UICharacterCheckData>(character, false));
  }
  // The comparer works on characters, so each entry is sorted by the character it holds.
  std::ranges::sort(entries, CharacterInfoComparer(CharacterSortType::kLevel),
                    [](const auto& entry) { return entry->TempCharacterInfo; });
  return entries;
}

}  // namespace

void UITrainingInstructorPopup::Bind(Binder& b) {
  b("m_instructorIcon", m_instructorIcon)("m_grid", m_grid)("m_emptyGo", m_emptyGo);
  b("m_okGo", m_okGo)("m_disabledOkGo", m_disabledOkGo).On("OnClickOk", &UITrainingInstructorPopup::OnClickOk);
  m_grid.WhenMade([this](UICharacterCheckItem& item) {
    item.Checked = [this](const UICharacterCheckData& entry) { OnCheckCharacterItem(entry); };
  });
}

void UITrainingInstructorPopup::SetInfo(const Ref<protocol::TrainingSlotInfo>& slot) {
  m_slot = slot;
  m_instructorIcon->Clicked = [this](const auto&) { OnClickCharacterItem(); };
  m_grid.Initialize(CandidatesFor(*slot));
  m_emptyGo->SetActive(m_grid.Count() == 0);
  // Starts with the slot's present instructor, or with nobody if none is found. It must follow the
  // filling of the grid, whose entries it checks.
  Choose(Player().GetCharacterInfo(slot->Trainer));
}

void UITrainingInstructorPopup::OnCheckCharacterItem(const UICharacterCheckData& entry) {
  // A check on the one already chosen takes the choice back; a check on another replaces it.
  Choose(entry.TempCharacterInfo == m_instructor ? nullptr : entry.TempCharacterInfo);
}

void UITrainingInstructorPopup::OnClickCharacterItem() { Choose({}); }

void UITrainingInstructorPopup::Choose(const Ref<TempCharacterInfo>& instructor) {
  m_instructor = instructor;
  CheckOnly(m_grid, instructor);
  // The usable button shows only with an instructor chosen, which lets OnClickOk read the
  // instructor without a check.
  ShowTwin(m_okGo, m_disabledOkGo, bool(instructor));
  m_instructorIcon->SetActive(bool(instructor));
  if (instructor) m_instructorIcon->Setup(MakeRef<UICharacterItemData>(instructor));
}

// A changed copy goes out, so that the slot stays as it is unless the server agrees.
void UITrainingInstructorPopup::OnClickOk() {
  Accept();
  // Keeping the same instructor sends nothing, so the trainees stay; going on would clear them
  // below.
  if (m_slot->Trainer == m_instructor->UID()) return Close();
  const auto changed = MakeRef<protocol::TrainingSlotInfo>(*m_slot);
  changed->Trainer = m_instructor->UID();
  changed->TraineeList.clear();
  Api().SendTrainSlotUpdate(changed, Alive(this, [this] { Close(); }), {});
}

}  // namespace game
