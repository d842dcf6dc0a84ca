/*
 * Shows one guild of a list on its card, and keeps a reference to it so that a tap can open the
 * details of the same guild.
 */
#include "features/social/guild/UIGuildInfoItem.h"

#include "features/social/guild/UIGuildInfoPopup.h"

namespace game {
namespace {

const RegisterClass<UIGuildInfoItem> kClass;

}  // namespace

void UIGuildInfoItem::Bind(Binder& b) { b("m_card", m_card).On("OnClickInfo", &UIGuildInfoItem::OnClickInfo); }

void UIGuildInfoItem::Setup(const Ref<protocol::GuildInfo>& guild) {
  m_guild = guild;
  m_card->SetInfo(*guild);
}

void UIGuildInfoItem::OnClickInfo() {
  Accept();
  UIGuildInfoPopup::OpenFor(m_guild);
}

}  // namespace game
