#pragma once

#include "features/social/guild/UIGuildBoardMessage.h"
#include "ui/kit/Kit.h"

namespace game {

// A row of the message board. The player's own messages stand on the right, in another colour.
class UIGuildBoardItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<protocol::GuildBoardMessageInfo>& message);

 private:
  Weak<UIGuildBoardMessage> m_myMessage;
  Weak<UIGuildBoardMessage> m_otherMessage;
};

}  // namespace game
