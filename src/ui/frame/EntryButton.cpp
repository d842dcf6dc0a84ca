/*
 * A button whose look names the entry it leads to. Read() takes the names from the look, Bind()
 * finds the parts, OnCreate() fills them, and each showing compares the lock with the entry's gate
 * anew. A tap goes to the entry.
 */
#include "ui/frame/EntryButton.h"

#include "engine/draw/Pictures.h"

namespace game {
namespace {

const RegisterClass<EntryButton> kClass;

std::string PortraitOf(std::string_view figure) { return "CharacterSprites/Portrait/" + std::string(figure); }

}  // namespace

void EntryButton::Read(Attributes& in) {
  in.PictureName("picture", m_pictureName).TextKey("title", m_titleKey).TextKey("line", m_lineKey);
  in.Name("figure", m_figureName, "portrait",
          [](std::string_view name) { return engine::HasPicture(PortraitOf(name)); });
  std::string entry;
  in.Name("leads", entry, "entry", [](std::string_view name) { return static_cast<bool>(FindEntry(name)); });
  in("enter-sound", m_enterSound);
  m_entry = FindEntry(entry);
}

void EntryButton::Bind(Binder& b) {
  b("m_picture", m_picture)("m_title", m_title)("m_lock", m_lock);
  // These parts may be missing in a look, so their pointers can be empty.
  b.Optional("m_figure", m_figure).Optional("m_line", m_line);
  b.Optional("m_chosen", m_chosen).Optional("m_move", m_move);
  b.On("OnClick", &EntryButton::OnClick);
}

void EntryButton::OnCreate() {
  m_picture->SetPicture(m_pictureName);
  m_title->SetText(Texts().GetString(m_titleKey));
  if (m_figure) m_figure->SetPicture(PortraitOf(m_figureName));
  if (m_line) m_line->SetText(Texts().GetString(m_lineKey));
}

void EntryButton::OnShow(bool) {
  // Content unlocked since the last showing loses its lock here. Without an entry, the lock stays
  // as SetLocked() left it.
  if (m_entry) SetLocked(!m_entry->IsOpen());
  // An animation returns to its default state whenever it is shown, which would lower the chosen tab's icon.
  if (IsChosen()) m_move->Play("Start", 1);
}

// A locked button still takes the tap, since Enter() tests the gate itself and gives the reason.
void EntryButton::OnClick() { m_entry->Enter(static_cast<SoundType>(m_enterSound)); }

void EntryButton::SetLocked(bool isLocked) {
  SetPicturesGrey(isLocked);
  m_lock->SetActive(isLocked);
}

void EntryButton::SetPicturesGrey(bool isGrey) {
  SetGrey(m_picture->GetNode(), isGrey);
  if (m_figure) SetGrey(m_figure->GetNode(), isGrey);
}

// Call this only for a look that has both m_chosen and m_move, which are optional.
void EntryButton::SetChosen(bool isChosen) {
  m_chosen->SetActive(isChosen);
  m_move->Play(isChosen ? "Start" : "Idle");
}

}  // namespace game
