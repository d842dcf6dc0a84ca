#pragma once

#include "features/social/guild/UIGuildMemberCard.h"
#include "protocol/growth/GuildHunt.h"
#include "ui/kit/Kit.h"

namespace game {

// One hunt of a member: who fought, the damage, and the way to the battle's report.
class UIGuildHuntItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<protocol::GuildHuntPlayInfo>& play);

 private:
  void OnClickProfile();
  void OnClickBattleLog();

  Ref<protocol::GuildHuntPlayInfo> m_play;
  Weak<UIGuildMemberCard> m_member;
  Weak<Label> m_labelDamage;
  Weak<Label> m_textDamage;
  Weak<Node> m_buttonBattleLog;
};

}  // namespace game
