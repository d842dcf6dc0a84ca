/*
 * Writes a guild's settings, experience and members into the panel. Settings and experience come
 * from the GuildInfo that is passed in, but the members are looked up in MyGuild() by the guild's
 * UID, so they show what was fetched for that guild before.
 */
#include "features/social/guild/UIGuildInfoPanel.h"

#include "features/social/guild/GuildTexts.h"
#include "gamedata/Data.h"

namespace game {
namespace {

const RegisterClass<UIGuildInfoPanel> kClass;

}  // namespace

void UIGuildInfoPanel::Bind(Binder& b) {
  b("m_card", m_card)("m_labelMembers", m_labelMembers)("m_textID", m_textID)("m_textNotice", m_textNotice);
  b("m_labelRequiredLevel", m_labelRequiredLevel)("m_textRequiredLevel", m_textRequiredLevel);
  b("m_labelJoinType", m_labelJoinType)("m_textJoinType", m_textJoinType);
  b("m_expGauge", m_expGauge)("m_textExp", m_textExp)("m_members", m_members);
}

void UIGuildInfoPanel::SetInfo(const protocol::GuildInfo& guild) {
  m_card->SetInfo(guild);
  m_labelMembers->SetText(Texts().GetColonString("ui_guild_member_number"));
  m_textID->SetText(Format("ID: {0}", guild.GuildCSID.Str()));
  m_labelRequiredLevel->SetText(Texts().GetColonString("ui_guild_required_level"));
  m_textRequiredLevel->SetText(std::to_string(guild.RestrictionAccountLevel));
  m_labelJoinType->SetText(Texts().GetColonString("ui_guild_join_type"));
  m_textJoinType->SetText(GetGuildJoinTypeString(guild.JoinType));
  m_textNotice->SetText(guild.Notice.Str());
  ShowExperience(guild);
  const auto* members = MyGuild().GetGuildUserInfoList(guild.UID);
  // If the lookup gives null, an empty list is set instead, so that the rows of a guild shown
  // earlier do not stay.
  m_members.Initialize(members ? *members : List<Ref<UIGuildUserInfoData>>());
}

// The top level requires nothing, which gives a full gauge.
void UIGuildInfoPanel::ShowExperience(const protocol::GuildInfo& guild) {
  const int required = GuildLevelRow(Data(), guild.Level)->ExpRequired;
  // With 150 of 400 the label reads "150/400"; where nothing is required it reads "-".
  m_textExp->SetText(required == 0 ? "-" : Format("{0:N0}/{1:N0}", guild.Exp, required));
  m_expGauge->SetValue(Share(guild.Exp, required));
}

}  // namespace game
