/*
 * Puts a rank mark beside a hunt item; Setup() gives each its part of the row, and the hunt item
 * handles its own taps.
 */
#include "features/social/hunt/UIRankGuildUserItem.h"

namespace game {
namespace {

const RegisterClass<UIRankGuildUserItem> kClass;

}  // namespace

void UIRankGuildUserItem::Bind(Binder& b) { b("m_rankMark", m_rankMark)("m_huntItem", m_huntItem); }

void UIRankGuildUserItem::Setup(const UIRankGuildUserData& row) {
  m_rankMark->SetRank(row.Rank);
  m_huntItem->Setup(row.GuildHuntPlayInfo);
}

}  // namespace game
