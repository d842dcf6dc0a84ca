/*
 * Shows the sign that fits a guild position. Each sign has its own comparison, so a plain member
 * gets neither and a reused mark drops its old sign.
 */
#include "features/social/guild/UIGuildPositionMark.h"

namespace game {
namespace {

const RegisterClass<UIGuildPositionMark> kClass;

}  // namespace

void UIGuildPositionMark::Bind(Binder& b) { b("m_elder", m_elder)("m_leader", m_leader); }

void UIGuildPositionMark::SetPosition(protocol::GuildPosition position) {
  m_elder->SetActive(position == protocol::GuildPosition::Elder);
  m_leader->SetActive(position == protocol::GuildPosition::Leader);
}

}  // namespace game
