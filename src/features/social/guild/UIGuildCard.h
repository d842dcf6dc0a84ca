#pragma once

#include "protocol/growth/Guild.h"
#include "ui/kit/Kit.h"

namespace game {

// A guild's emblem, name and numbers. Each place that shows a guild gives the card a look of its own, in which only
// emblem and name must be there. The label for the name must be plain="true".
class UIGuildCard : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const protocol::GuildInfo& guild);

 private:
  Weak<Image> m_emblem;
  Weak<Label> m_textName;
  Weak<Label> m_textLevel;
  Weak<Label> m_textMembers;
  Weak<Label> m_textPoints;
};

}  // namespace game
