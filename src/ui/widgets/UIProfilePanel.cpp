/*
 * Fills a player's card from a full record, a basic record or single values. Both record overloads
 * pass through the one for values, which writes the common lines and hides last login and guild;
 * only the full record then fills these again. A missing record leads to SetDefault(). Each of
 * these ways sets or hides all lines, so a card can be reused.
 */
#include "ui/widgets/UIProfilePanel.h"

#include "core/Numbers.h"
#include "gamedata/Data.h"
#include "gamedata/StageNumbers.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/GuildManager.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIProfilePanel> kClass;

// Tells IdText() to leave out the server. 0 cannot serve for this, since it is the index of the
// first server.
constexpr int kNoServer = -1;

// For the labels that a look may leave out. An empty text hides the label.
void ShowLine(const Weak<Label>& label, std::string_view text) {
  // An optional label that the look does not have is empty here, so callers need not test for it.
  if (!label) return;
  label->SetText(text);
  label->SetActive(!text.empty());
}

std::string UnknownNumber() { return Texts().GetString("ui_character_unknown_number"); }

std::string StageText(int stageID) {
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(stageID);
  // A stage that is not in the table, such as one this client's data does not have, shows the text
  // for an unknown number.
  if (!stage) return UnknownNumber();
  return Texts().GetString("mn_friend_slot_stage", CampaignNumberOf(*stage));
}

std::string IdText(const std::string& csID, int serverIndex) {
  if (csID.empty()) return "";
  if (serverIndex == kNoServer) return Format("ID: {0}", csID);
  // The index counts from 0 and the display from 1: index 0 is shown as server 1.
  return Texts().GetString("mn_friend_profile_server", csID, serverIndex + 1);
}

// The record that the client makes of its own player has no last login.
std::string LastLoginText(DateTime lastLogin) {
  if (lastLogin.IsMin()) return "";
  const std::string since = Texts().GetRemainTimeString(lastLogin, /*needSecond=*/false, /*isRemain=*/false);
  // An empty text for the time passed is taken to mean that the player is online now, and gets its
  // own coloured line.
  if (since.empty()) return Format("<color=#3CFF00>{0}", Texts().GetString("ui_message_connect_now"));
  return Texts().GetString("ui_message_connect_past", since);
}

// The player's own guild when the other player is a member of it. Its name and emblem may be newer than the record's.
Ref<protocol::GuildInfo> SharedGuild(const protocol::PlayerInfo& player) {
  const auto guilds = GuildManager::Instance();
  // Null when there is no guild manager or the player is not in the same guild; SetGuildInfos()
  // then uses the record's own values.
  return guilds && guilds->IsMyGuildUser(player.UID) ? guilds->GuildInfo : nullptr;
}

}  // namespace

void UIProfilePanel::Bind(Binder& b) {
  b("m_imageProfile", m_imageProfile)("m_textLevel", m_textLevel)("m_textNickName", m_textNickName);
  b.Optional("m_textNickName_s", m_textNickName_s)
      .Optional("m_textStage", m_textStage)
      .Optional("m_textAttack", m_textAttack)
      .Optional("m_textCSID", m_textCSID)
      .Optional("m_textLastLoginTime", m_textLastLoginTime)
      .Optional("m_textGuildLabel", m_textGuildLabel);
  // A look with the guild label must also have the emblem and the name, which are not optional
  // here. SetGuildInfos() relies on this.
  if (m_textGuildLabel) b("m_guildEmblem", m_guildEmblem)("m_textGuildName", m_textGuildName);
}

int UIProfilePanel::GetProfileID(std::string_view profileImage) { return SpriteManager::ProfileID(profileImage); }

void UIProfilePanel::SetInfo(const Ref<protocol::PlayerInfo>& player) {
  if (!player) return SetDefault();
  // This call hides the last login and the guild, so the two lines after it must come later.
  SetInfo(player->ProfileImage, player->Nickname, player->Level, player->Stage, static_cast<float>(player->CombatPower),
          player->CSID, player->Server);
  ShowLine(m_textLastLoginTime, LastLoginText(player->LastLogin));
  SetGuildInfos(player);
}

void UIProfilePanel::SetInfo(const Ref<protocol::UserBasicInfo>& player) {
  if (!player) return SetDefault();
  SetInfo(player->ProfileImage, player->Nickname, player->Level, player->Stage, static_cast<float>(player->CombatPower),
          "", kNoServer);
}

void UIProfilePanel::SetInfo(std::string_view profile, const std::string& nickName, int level, int stage,
                             float combatPower, const std::string& csID, int serverIndex) {
  m_imageProfile->SetPicture(Sprites().GetCharacterProfile(profile));
  m_textLevel->SetText(std::to_string(level));
  ShowNickname(nickName);
  ShowLine(m_textStage, StageText(stage));
  ShowLine(m_textAttack, ToFormatString(combatPower));
  ShowLine(m_textCSID, IdText(csID, serverIndex));
  HideLoginAndGuild();
}

void UIProfilePanel::SetGuildInfos(const Ref<protocol::PlayerInfo>& player) {
  // The label stands for all three guild parts. Past this check the emblem and the name are bound
  // and can be used without a test.
  if (!m_textGuildLabel) return;
  ShowLine(m_textGuildLabel, Texts().GetColonString("ui_guild_title"));
  const bool hasGuild = player && !player->GuildName.IsEmpty();
  m_guildEmblem->SetActive(hasGuild);
  // Also taken for a null player, so the record is read only below this line. The label stays,
  // with a dash for the name.
  if (!hasGuild) return ShowLine(m_textGuildName, "-");
  const auto shared = SharedGuild(*player);
  ShowLine(m_textGuildName, shared ? shared->Name : player->GuildName);
  const int emblem = shared ? shared->EmbelmIndex : player->GuildEmblemIndex;
  m_guildEmblem->SetPicture(Sprites().GetGuildEmblemSprite(emblem, /*isSmall=*/false));
}

void UIProfilePanel::SetDefault() {
  m_imageProfile->SetPicture(Sprites().GetCharacterProfile(SpriteManager::kBaseCharacterID));
  // The level label goes through ShowLine() as well, though SetInfo() writes it directly; the text
  // is not empty, so the label stays visible.
  for (const auto& label : {m_textLevel, m_textStage, m_textAttack}) ShowLine(label, UnknownNumber());
  ShowNickname(Texts().GetString("ui_character_unknown_name"));
  ShowLine(m_textCSID, "");
  HideLoginAndGuild();
}

void UIProfilePanel::ShowNickname(std::string_view nickname) {
  for (const auto& label : {m_textNickName, m_textNickName_s}) ShowLine(label, nickname);
}

// A card is used again for other players, so nothing of the last one may stay.
void UIProfilePanel::HideLoginAndGuild() {
  for (const auto& label : {m_textLastLoginTime, m_textGuildLabel, m_textGuildName}) ShowLine(label, "");
  if (m_guildEmblem) m_guildEmblem->Hide();
}

}  // namespace game
