#pragma once

#include "features/social/guild/UIGuildCard.h"
#include "features/social/ranking/UIRankMark.h"
#include "ui/kit/Kit.h"

namespace game {

struct UIGuildRankData {
  Ref<protocol::GuildInfo> GuildInfo;
  int Rank = 0;  // from 1; anything lower means that the guild is not ranked
};

// A guild on the leader board.
class UIGuildRankItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const UIGuildRankData& row);

 private:
  void OnClickInfo();

  Ref<protocol::GuildInfo> m_guild;
  Weak<UIRankMark> m_rankMark;
  Weak<UIGuildCard> m_card;
  Weak<Label> m_labelDamage;
  Weak<Label> m_textDamage;
};

}  // namespace game
