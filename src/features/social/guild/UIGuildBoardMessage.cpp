/*
 * Shows a board message with its writer and age, and opens the writer's profile on a press.
 * SetInfo keeps only the writer's UID, so the member is looked up at the press.
 */
#include "features/social/guild/UIGuildBoardMessage.h"

#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {
namespace {

const RegisterClass<UIGuildBoardMessage> kClass;

// A message knows only when it expires, which is a fixed number of days after it was written.
std::string AgeText(const protocol::GuildBoardMessageInfo& message) {
  // Counts back from the expiry: with a life of 7 days and 5 days left, the message was written 2
  // days ago.
  const DateTime written = message.ExpiredTime - TimeSpan::FromDays(Player().GameConstants().GuildBoardExpiredDay);
  const std::string age = Texts().GetRemainTimeString(written, /*needSecond=*/false, /*isRemain=*/false);
  // No elapsed time to tell means that the message is brand new.
  if (age.empty()) return Format("<color=#3CFF00>{0}", Texts().GetString("ui_general_just"));
  return Texts().GetString("mn_friend_slot_login_latest", age);
}

}  // namespace

void UIGuildBoardMessage::Bind(Binder& b) {
  b("m_writer", m_writer)("m_textMessage", m_textMessage)("m_textAge", m_textAge);
  b.On("OnClickProfile", &UIGuildBoardMessage::OnClickProfile);
}

void UIGuildBoardMessage::SetInfo(const protocol::GuildBoardMessageInfo& message) {
  m_writerUID = message.UID;
  m_writer->SetMember(message.UID);
  m_textMessage->SetText(message.Message.Str());
  m_textAge->SetText(AgeText(message));
}

void UIGuildBoardMessage::OnClickProfile() {
  const auto member = MyGuild().GetMyGuildUserInfo(m_writerUID);
  // A writer who is not found among the guild's members has no profile to open, so the press does
  // nothing.
  if (member) LeadTo(PlayerInfoRoute{.Player = member->PlayerInfo});
}

}  // namespace game
