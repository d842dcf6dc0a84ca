/*
 * Opens a guild's details and sends the request to join it. OpenFor fetches the members before it
 * opens the popup, because the panel reads them at once. A join passes the daily limit, then the
 * request, and ends in OnJoinAnswered, which either tells that the application is pending or goes
 * on to the guild screen.
 */
#include "features/social/guild/UIGuildInfoPopup.h"

#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"

namespace game {
namespace {

const RegisterClass<UIGuildInfoPopup> kClass;

}  // namespace

void UIGuildInfoPopup::Bind(Binder& b) {
  b("m_infoPanel", m_infoPanel)("m_joinGo", m_joinGo).On("OnClickJoin", &UIGuildInfoPopup::OnClickJoin);
}

void UIGuildInfoPopup::OpenFor(const Ref<protocol::GuildInfo>& guild) {
  // The lambda holds its own reference, so the guild still exists when the answer comes.
  Api().SendGuildUserInfos(guild->UID, [guild] { Ui().Open<UIGuildInfoPopup>()->SetInfo(*guild); });
}

void UIGuildInfoPopup::SetInfo(const protocol::GuildInfo& guild) {
  m_guildUID = guild.UID;
  m_infoPanel->SetInfo(guild);
  m_joinGo->SetActive(!MyGuild().HasGuild());
}

void UIGuildInfoPopup::OnClickJoin() {
  Accept();
  protocol::CountInfo& applications = *Player().GuildJoinRequestCountInfo;
  // Has to come before the comparison, which reads the count that this call brings up to date.
  RefreshDailyResetCountInfo(applications);
  // With a limit of 5, a count of 4 still lets one through, and 5 is refused.
  if (applications.Count >= Player().GameConstants().GuildJoinRequestDailyMax) {
    return Ui().ShowToastMessage("ui_guild_join_application_limit_today");
  }
  Api().SendGuildJoinRequest(m_guildUID, Alive(this, [this](bool hasJoined) { OnJoinAnswered(hasJoined); }));
}

void UIGuildInfoPopup::OnJoinAnswered(bool hasJoined) {
  Close();
  if (!hasJoined) return Ui().OpenAlertMessage(Texts().GetString("ui_guild_join_application_pending"));
  // The callback captures nothing of this popup, which was told to close above.
  Api().SendGuildUserInfos(m_guildUID, [] {
    Ui().Close(UIType::kGuildJoin);
    Ui().Open(UIType::kGuild);
  });
}

}  // namespace game
