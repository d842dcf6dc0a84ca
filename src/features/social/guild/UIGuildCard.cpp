/*
 * Fills a card from one GuildInfo. Bind decides which labels a layout may leave out, and SetInfo
 * tests just those before it writes, so the two have to agree.
 */
#include "features/social/guild/UIGuildCard.h"

#include "features/social/guild/GuildTexts.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildCard> kClass;

}  // namespace

void UIGuildCard::Bind(Binder& b) {
  b("m_emblem", m_emblem)("m_textName", m_textName);
  b.Optional("m_textLevel", m_textLevel)
      .Optional("m_textMembers", m_textMembers)
      .Optional("m_textPoints", m_textPoints);
}

void UIGuildCard::SetInfo(const protocol::GuildInfo& guild) {
  m_emblem->SetPicture(Sprites().GetGuildEmblemSprite(guild.EmbelmIndex, /*isSmall=*/false));
  m_textName->SetText(guild.Name.Str());
  // The color tag stays open, so it colors the number up to the end of the text.
  if (m_textLevel) m_textLevel->SetText(Format("<size=20>Lv.</size><color=#FFE428>{0}", guild.Level));
  if (m_textMembers) m_textMembers->SetText(GuildMemberCountText(guild));
  if (m_textPoints) m_textPoints->SetText(Format("{0:N0}", guild.TotalContribution));
}

}  // namespace game
