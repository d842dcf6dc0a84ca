#pragma once

#include "features/social/hunt/UIGuildHuntItem.h"
#include "features/social/ranking/UIRankMark.h"
#include "ui/kit/Kit.h"

namespace game {

struct UIRankGuildUserData {
  Ref<protocol::GuildHuntPlayInfo> GuildHuntPlayInfo;
  int Rank = 0;  // from 1; anything lower means that the member is not ranked
};

// A member on the guild's leader board.
class UIRankGuildUserItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const UIRankGuildUserData& row);

 private:
  Weak<UIRankMark> m_rankMark;
  Weak<UIGuildHuntItem> m_huntItem;
};

}  // namespace game
