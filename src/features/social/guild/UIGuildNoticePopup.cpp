/*
 * Connects the form once, at creation: a confirmed notice goes to OnChosen first, and then the
 * popup closes.
 */
#include "features/social/guild/UIGuildNoticePopup.h"

namespace game {
namespace {

const RegisterClass<UIGuildNoticePopup> kClass;

}  // namespace

void UIGuildNoticePopup::Bind(Binder& b) { b("m_form", m_form); }

void UIGuildNoticePopup::OnCreate() {
  m_form->OnConfirm = [this](const std::string& notice) {
    Accept();
    OnChosen(notice);
    Close();
  };
}

}  // namespace game
