/*
 * Draws the board from the messages held in MyGuild() whenever the panel is shown, and leads on to
 * writing a new one while the daily limit allows it.
 */
#include "features/social/guild/UIGuildMessageBoardPanel.h"

#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildMessageBoardPanel> kClass;

}  // namespace

void UIGuildMessageBoardPanel::Bind(Binder& b) {
  b("m_messages", m_messages)("m_emptyGo", m_emptyGo);
  b.On("OnClickAddMessage", &UIGuildMessageBoardPanel::OnClickAddMessage);
}

void UIGuildMessageBoardPanel::OnPanel() {
  UIPanel::OnPanel();
  m_messages.SetData(MyGuild().GuildBoardMessageInfoList);
  // Has to follow SetData, since it counts the new rows: 3 messages scroll to index 2.
  m_messages->ScrollTo(m_messages.Count() - 1);
  m_emptyGo->SetActive(m_messages.Count() == 0);
}

void UIGuildMessageBoardPanel::OnClickAddMessage() {
  if (MyGuild().GuildUserInfo()->DailyMessageCount >= Player().GameConstants().GuildBoardDailyMax) {
    return Refuse("ui_guild_messageboard_error_limit");
  }
  LeadTo(UIType::kGuildBoardMessage);
}

}  // namespace game
