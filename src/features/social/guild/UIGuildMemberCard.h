#pragma once

#include <string_view>
#include "features/social/guild/UIGuildPositionMark.h"
#include "protocol/core/Player.h"
#include "ui/kit/Kit.h"

namespace game {

// The portrait and nickname of somebody of whom a board message or a hunt knows only the uid.
class UIGuildMemberCard : public Component {
 public:
  void Bind(Binder& b) override;
  // Looks the player up among the known members of the own guild. One who has left is shown without his name.
  void SetMember(std::string_view uid);
  void SetPlayerInfo(const protocol::PlayerInfo& player);

 private:
  void ShowPlayer(std::string_view nickname, std::string_view profileImage);

  Weak<Image> m_imageProfile;
  Weak<Label> m_textNickName;
  Weak<UIGuildPositionMark> m_positionMark;
};

}  // namespace game
