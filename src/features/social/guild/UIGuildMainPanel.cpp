/*
 * Draws the own guild's card whenever the panel is shown, and updates the notices found below its
 * node, so a notice added to the layout needs no binding here.
 */
#include "features/social/guild/UIGuildMainPanel.h"

#include "player/GuildManager.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterClass<UIGuildMainPanel> kClass;

}  // namespace

void UIGuildMainPanel::Bind(Binder& b) { b("m_card", m_card); }

void UIGuildMainPanel::OnPanel() {
  UIPanel::OnPanel();
  m_card->SetInfo(*MyGuild().GuildInfo);
  for (UINoticeBase* notice : GetNode().GetAllBelow<UINoticeBase>()) notice->UpdateAllNotices();
}

}  // namespace game
