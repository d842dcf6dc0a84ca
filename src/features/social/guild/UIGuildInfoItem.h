#pragma once

#include "features/social/guild/UIGuildCard.h"
#include "ui/kit/Kit.h"

namespace game {

// A guild in the list of UIGuildJoin.
class UIGuildInfoItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<protocol::GuildInfo>& guild);

 private:
  void OnClickInfo();

  Ref<protocol::GuildInfo> m_guild;
  Weak<UIGuildCard> m_card;
};

}  // namespace game
