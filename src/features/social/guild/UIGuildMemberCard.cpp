/*
 * Shows name, portrait and position for a uid. SetMember tries the guild's known members, then the
 * player himself, and last falls back to an unknown name; all ways end in ShowPlayer.
 */
#include "features/social/guild/UIGuildMemberCard.h"

#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildMemberCard> kClass;

}  // namespace

void UIGuildMemberCard::Bind(Binder& b) {
  b("m_imageProfile", m_imageProfile)("m_textNickName", m_textNickName)("m_positionMark", m_positionMark);
}

void UIGuildMemberCard::SetMember(std::string_view uid) {
  const auto member = MyGuild().GetMyGuildUserInfo(uid);
  // Whoever is not found gets the mark of a plain Member, so no earlier position stays on the
  // card.
  m_positionMark->SetPosition(member ? member->GuildUserInfo->GuildPosition : protocol::GuildPosition::Member);
  if (member) return SetPlayerInfo(*member->PlayerInfo);
  if (Player().UserUID == uid) return ShowPlayer(Player().Nickname, Player().ProfileImage);
  ShowPlayer(Texts().GetString("ui_character_unknown_name"), "");
}

// Leaves the position mark as it was; only SetMember sets it.
void UIGuildMemberCard::SetPlayerInfo(const protocol::PlayerInfo& player) {
  ShowPlayer(player.Nickname, player.ProfileImage);
}

void UIGuildMemberCard::ShowPlayer(std::string_view nickname, std::string_view profileImage) {
  m_textNickName->SetText(nickname);
  m_imageProfile->SetPicture(Sprites().GetCharacterProfile(profileImage));
}

}  // namespace game
