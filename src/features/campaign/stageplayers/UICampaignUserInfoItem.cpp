/*
 * Shows one player of the list, and opens the profile or the battle report on a tap. Setup keeps a
 * copy of the entry, which both taps read later; the battles in it decide which profile is drawn
 * and whether the report button appears.
 */
#include "features/campaign/stageplayers/UICampaignUserInfoItem.h"

#include "core/Records.h"
#include "player/ClientDataManager.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {
namespace {

const RegisterClass<UICampaignUserInfoItem> kClass;

}  // namespace

void UICampaignUserInfoItem::Bind(Binder& b) {
  b("m_uiProfilePanel", m_uiProfilePanel)("m_friendLabel", m_friendLabel)("m_reportGo", m_reportGo);
  b.On("OnClickProfile", &UICampaignUserInfoItem::OnClickProfile);
  b.On("OnClickReport", &UICampaignUserInfoItem::OnClickReport);
}

void UICampaignUserInfoItem::Setup(const Entry& entry) {
  m_entry = entry;
  const bool hasBattles = !entry.PlayLogs.empty();
  if (hasBattles) {
    // Just the first battle is read, and its player and basic info must be set; BattlesOf in the
    // popup drops logs that lack them.
    m_uiProfilePanel->SetInfo(entry.PlayLogs[0]->Player->BasicInfo);  // the player as he was then
  } else {
    m_uiProfilePanel->SetInfo(entry.Player);
  }
  // Friends are matched by UID, so the entry need not be the same object as the one in the friend
  // list.
  m_friendLabel->SetActive(!!FindBy(Player().FriendPlayerInfos, &protocol::PlayerInfo::UID, entry.Player->UID));
  m_reportGo->SetActive(hasBattles);
}

void UICampaignUserInfoItem::OnClickProfile() { LeadTo(PlayerInfoRoute{.Player = m_entry.Player}); }

void UICampaignUserInfoItem::OnClickReport() { LeadTo(BattleReportRoute{m_entry.PlayLogs}); }

}  // namespace game
