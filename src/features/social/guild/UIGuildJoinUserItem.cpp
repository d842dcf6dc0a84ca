/*
 * Shows one applicant's profile, and keeps his uid so that a tap can tell whose application it
 * answers.
 */
#include "features/social/guild/UIGuildJoinUserItem.h"

namespace game {
namespace {

const RegisterClass<UIGuildJoinUserItem> kClass;

}  // namespace

void UIGuildJoinUserItem::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel).On("OnClickAnswer", &UIGuildJoinUserItem::OnClickAnswer);
}

void UIGuildJoinUserItem::Setup(const Ref<protocol::PlayerInfo>& applicant) {
  m_uid = applicant->UID;
  m_profilePanel->SetInfo(applicant);
}

}  // namespace game
