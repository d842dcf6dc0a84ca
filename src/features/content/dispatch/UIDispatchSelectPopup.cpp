/*
 * Staffs one mission. The popup works on its own m_team, and its slots, candidate list and
 * dispatch buttons are redrawn from that team after a change. Choosing a slot sets m_currentSlot,
 * and checking a character writes the pick to that slot. SetInfo must run before anything else
 * here, since the other methods use m_team unchecked.
 */
#include "features/content/dispatch/UIDispatchSelectPopup.h"

#include "features/content/dispatch/DispatchTitle.h"
#include "features/content/dispatch/UIDispatch.h"
#include "features/content/dispatch/UIDispatchNeedCharacterSlot.h"

namespace game {
namespace {

const RegisterClass<UIDispatchSelectPopup> kClass;

}  // namespace

void UIDispatchSelectPopup::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_textDescription", m_textDescription)("m_needCharacterSlots", m_needCharacterSlots,
                                                                        3);
  b("m_uiCharacterCheckGridController", m_uiCharacterCheckGridController)("m_emptyGo", m_emptyGo);
  b("m_buttonEnableDispatch", m_buttonEnableDispatch)("m_buttonDisableDispatch", m_buttonDisableDispatch);
  b.On("OnClickAllSelect", &UIDispatchSelectPopup::OnClickAllSelect);
  b.On("OnClickDispatch", &UIDispatchSelectPopup::OnClickDispatch);
  b.On("OnClickDisabledDispatch", &UIDispatchSelectPopup::OnClickDisabledDispatch);
  // The handler is attached when an item is made, so filling the list again for another slot does
  // not need to attach it.
  m_uiCharacterCheckGridController.WhenMade([this](UICharacterCheckItem& item) {
    item.Checked = [this](const UICharacterCheckData& entry) { OnCheckCharacterItem(entry); };
  });
}

void UIDispatchSelectPopup::SetInfo(const DispatchTeam& team) {
  m_team = team;
  ShowDispatchTitle(*m_textTitle, team.MissionData());
  m_textDescription->SetText(Texts().GetString(team.MissionData().Description));
  // Set silently because the next line lists the first slot itself, which also works when this
  // toggle was already on.
  m_needCharacterSlots[0]->GetNode().Get<Toggle>()->SetSilently(true);
  SetScrollView(0);
  ShowPicks();
}

void UIDispatchSelectPopup::SetScrollView(std::size_t slot) {
  // Must be set before CandidateEntries, which reads it.
  m_currentSlot = slot;
  m_uiCharacterCheckGridController.Initialize(CandidateEntries());
  m_emptyGo->SetActive(m_uiCharacterCheckGridController.Count() == 0);
}

List<Ref<UICharacterCheckData>> UIDispatchSelectPopup::CandidateEntries() const {
  List<Ref<UICharacterCheckData>> entries;
  if (m_team->Picked().empty()) return entries;  // the mission has no slot
  for (const auto& character : m_team->Candidates(m_currentSlot)) {
    // The check mark looks at the picks of all slots, not just the current one.
    entries.push_back(MakeRef<UICharacterCheckData>(character, m_team->Picked().Contains(character)));
    entries.back()->SetParentUI(kType);
  }
  return entries;
}

void UIDispatchSelectPopup::ShowPicks() {
  const List<DispatchSlot> slots = m_team->MissionData().Slots();
  for (std::size_t i = 0; i < m_needCharacterSlots.size(); ++i) {
    // There are three widgets. A mission with two slots fills the first two and hides the third.
    // Picked must hold an entry for each slot, empty while the slot is free.
    m_needCharacterSlots[i]->SetActive(i < slots.size());
    if (i < slots.size()) m_needCharacterSlots[i]->SetInfo(slots[i], m_team->Picked()[i]);
  }
  ShowTwin(m_buttonEnableDispatch, m_buttonDisableDispatch, m_team->IsComplete());
}

void UIDispatchSelectPopup::OnCheckCharacterItem(const UICharacterCheckData& entry) {
  // An unchecked entry passes an empty reference, which frees the slot.
  m_team->Pick(m_currentSlot, entry.IsCheck ? entry.TempCharacterInfo : Ref<TempCharacterInfo>());
  // One pick can change two marks: if the slot held one character and another is checked, the
  // first must lose its mark. So the marks are all worked out again from the team.
  for (const auto& listed : m_uiCharacterCheckGridController.Entries()) {
    listed->IsCheck = m_team->Picked().Contains(listed->TempCharacterInfo);
  }
  m_uiCharacterCheckGridController.Refresh();
  ShowPicks();
}

void UIDispatchSelectPopup::OnClickAllSelect() {
  Accept();
  if (m_team->IsComplete()) return;
  m_team->FillEmptySlots();
  // The list is rebuilt for the same slot, as its marks date from before the fill.
  SetScrollView(m_currentSlot);
  ShowPicks();
}

void UIDispatchSelectPopup::OnClickDispatch() {
  Accept();
  // The popup stays open until StartDispatch calls back, and then the screen reloads its list
  // before the popup closes. Alive ties the callback to this popup, since the lambda holds a bare
  // this.
  StartDispatch({*m_team}, Alive(this, [this] {
                  Ui().Get<UIDispatch>()->SetInfo();
                  Close();
                }));
}

void UIDispatchSelectPopup::OnClickDisabledDispatch() { Refuse("ui_dispatch_slot_empty"); }

}  // namespace game
