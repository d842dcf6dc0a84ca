#pragma once

#include "features/social/guild/UIGuildMemberCard.h"
#include "protocol/growth/Guild.h"
#include "ui/kit/Kit.h"

namespace game {

// A message of the board, with its writer and its age.
class UIGuildBoardMessage : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const protocol::GuildBoardMessageInfo& message);

 private:
  void OnClickProfile();

  Text m_writerUID;
  Weak<UIGuildMemberCard> m_writer;
  Weak<Label> m_textMessage;
  Weak<Label> m_textAge;
};

}  // namespace game
