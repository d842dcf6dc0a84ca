#pragma once

#include <string>
#include <string_view>

#include "protocol/core/Player.h"
#include "ui/kit/Kit.h"

namespace game {

// A player's card. UIProfilePanel.xml shows all of it and UIProfileRow.xml what fits into a row of a list. A screen may
// give it a look of its own: only portrait, level and nickname must be there. Labels for names must be plain="true".
class UIProfilePanel : public Component {
 public:
  void Bind(Binder& b) override;

  // An empty record gives the card of nobody, as SetDefault() does.
  void SetInfo(const Ref<protocol::PlayerInfo>& player);
  // This record knows no id, last login or guild, so those lines are hidden.
  void SetInfo(const Ref<protocol::UserBasicInfo>& player);
  // An empty csID hides the id's line; a serverIndex of -1 leaves the server out of it.
  void SetInfo(std::string_view profile, const std::string& nickName, int level, int stage, float combatPower,
               const std::string& csID, int serverIndex);
  void SetGuildInfos(const Ref<protocol::PlayerInfo>& player);
  void SetDefault();

  // The character whose portrait a player has chosen; 0 for a text that is no number.
  static int GetProfileID(std::string_view profileImage);

 private:
  void ShowNickname(std::string_view nickname);
  void HideLoginAndGuild();

  Weak<Image> m_imageProfile;
  Weak<Label> m_textLevel;
  Weak<Label> m_textNickName;

  // A look may leave out any of these; the guild's three go together.
  Weak<Label> m_textNickName_s;  // the nickname once more
  Weak<Label> m_textStage;
  Weak<Label> m_textAttack;  // the combat power
  Weak<Label> m_textCSID;
  Weak<Label> m_textLastLoginTime;
  Weak<Label> m_textGuildLabel;
  Weak<Image> m_guildEmblem;
  Weak<Label> m_textGuildName;
};

}  // namespace game
