#include "ui/frame/EntryButton.h"

#include "ui/kit/Kit.h"

namespace game {

const RegisterClass<EntryButton> kClass;

void EntryButton::Read(engine::Attributes& in) { in("picture", m_pictureName)("title", m_titleKey); }

void EntryButton::Bind(engine::Binder& b) {
  b("m_picture", m_picture)("m_title", m_title)("m_lock", m_lock);
  b.Optional("m_chosen", m_chosen).Optional("m_move", m_move);
}

void EntryButton::OnCreate() {
  m_picture->SetPicture(m_pictureName);
  m_title->SetText(Texts().GetString(m_titleKey));
}

void EntryButton::SetLocked(bool isLocked) {
  SetGrey(m_picture->GetNode(), isLocked);
  m_lock->SetActive(isLocked);
}

void EntryButton::SetChosen(bool isChosen) {
  m_chosen->SetActive(isChosen);
  m_move->Play(isChosen ? "Start" : "Idle");
}

}  // namespace game
