#pragma once

#include "protocol/growth/Guild.h"
#include "ui/kit/Kit.h"

namespace game {

// The small sign on a portrait that tells an elder or the leader from the other members.
class UIGuildPositionMark : public Component {
 public:
  void Bind(Binder& b) override;
  void SetPosition(protocol::GuildPosition position);

 private:
  Weak<Node> m_elder;
  Weak<Node> m_leader;
};

}  // namespace game
