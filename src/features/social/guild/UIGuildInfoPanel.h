#pragma once

#include "features/social/guild/UIGuildCard.h"
#include "features/social/guild/UIGuildUserInfoItem.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

// All that is known of a guild, the own or another: its settings, its experience and its members.
class UIGuildInfoPanel : public Component {
 public:
  void Bind(Binder& b) override;
  // Call Api().SendGuildUserInfos() first, so that the guild's members are known.
  void SetInfo(const protocol::GuildInfo& guild);

 private:
  void ShowExperience(const protocol::GuildInfo& guild);

  Weak<UIGuildCard> m_card;
  Weak<Label> m_labelMembers;
  Weak<Label> m_textID;
  Weak<Label> m_labelRequiredLevel;
  Weak<Label> m_textRequiredLevel;
  Weak<Label> m_labelJoinType;
  Weak<Label> m_textJoinType;
  Weak<Label> m_textNotice;
  Weak<Gauge> m_expGauge;
  Weak<Label> m_textExp;
  PooledList<UIGuildUserInfoItem> m_members;
};

}  // namespace game
