/*
 * Fills a row of the leader board from a guild and its rank, and keeps the guild so that a tap can
 * open its info popup.
 */
#include "features/social/guild/UIGuildRankItem.h"

#include "core/Numbers.h"
#include "features/social/guild/UIGuildInfoPopup.h"

namespace game {
namespace {

const RegisterClass<UIGuildRankItem> kClass;

}  // namespace

void UIGuildRankItem::Bind(Binder& b) {
  b("m_rankMark", m_rankMark)("m_card", m_card)("m_labelDamage", m_labelDamage)("m_textDamage", m_textDamage);
  b.On("OnClickInfo", &UIGuildRankItem::OnClickInfo);
}

void UIGuildRankItem::Setup(const UIGuildRankData& row) {
  m_guild = row.GuildInfo;
  m_rankMark->SetRank(row.Rank);
  m_card->SetInfo(*m_guild);
  m_labelDamage->SetText(Texts().GetColonString("ui_battle_report_damage_dealt"));
  // Rank 1 shows the formatted total damage, while rank 0 shows a dash.
  m_textDamage->SetText(row.Rank >= 1 ? ToFormatString(m_guild->TotalDamage) : "-");
}

void UIGuildRankItem::OnClickInfo() {
  // A disbanded guild can still stand in the list, so the tap is refused here.
  if (m_guild->IsDisband) return Refuse("ui_guild_search_not_found");
  Accept();
  UIGuildInfoPopup::OpenFor(m_guild);
}

}  // namespace game
