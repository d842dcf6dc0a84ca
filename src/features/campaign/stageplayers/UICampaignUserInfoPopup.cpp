/*
 * Turns either of two routes into a title and a list of player rows. Initialize ties each route
 * type to its own handler, and the handler builds the entries that the pooled list draws. Winners
 * come with their battles, approached players without.
 */
#include "features/campaign/stageplayers/UICampaignUserInfoPopup.h"

#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/StageNumbers.h"
#include "gamedata/tables/StageInfoData.h"

namespace game {
namespace {

const RegisterClass<UICampaignUserInfoPopup> kClass;

using Entry = UICampaignUserInfoItem::Entry;

// Gives an empty text for a stage that the table does not know, instead of reading through an
// empty row.
std::string NumberOfStage(int stageID) {
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(stageID);
  return stage ? CampaignNumberOf(*stage) : "";
}

// The floor is the last three digits of the ID: 2015 gives floor 15.
std::string NameOfFloor(int stageID) { return Texts().GetString("mn_infinity_ui_01", stageID % 1000); }

// The logs are taken by value, because the erasing must not touch the route's list: it is filtered
// afresh for each player.
List<Ref<protocol::PlayLogInfo>> BattlesOf(const protocol::PlayerInfo& player, List<Ref<protocol::PlayLogInfo>> logs) {
  std::erase_if(logs, [&player](const auto& log) {
    // The null checks come first so that the UID can be read. They also let a row use the player
    // of its first battle unchecked.
    return !log->Player || !log->Player->BasicInfo || log->Player->BasicInfo->UserUID != player.UID;
  });
  return logs;
}

}  // namespace

void UICampaignUserInfoPopup::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_emptyGo", m_emptyGo)("m_players", m_players);
}

void UICampaignUserInfoPopup::Initialize() {
  Ui().Answer<StagePlayersRoute>(*this, &UICampaignUserInfoPopup::ShowWinners);
  Ui().Answer<ApproachedPlayersRoute>(*this, &UICampaignUserInfoPopup::ShowApproached);
}

void UICampaignUserInfoPopup::ShowWinners(const StagePlayersRoute& route) {
  // Play types other than Chapter are titled by floor.
  const bool isCampaign = route.Type == protocol::PlayType::Chapter;
  m_textTitle->SetText(Format("{0} {1}", isCampaign ? NumberOfStage(route.StageID) : NameOfFloor(route.StageID),
                              Texts().GetString("mn_infinity_popup_12")));
  List<Entry> entries;
  for (const auto& player : route.Players) entries.push_back({player, BattlesOf(*player, route.PlayLogs)});
  m_players.Initialize(entries);
  m_emptyGo->SetActive(entries.empty());
}

void UICampaignUserInfoPopup::ShowApproached(const ApproachedPlayersRoute& route) {
  m_textTitle->SetText(
      Format("{0} {1}", NumberOfStage(route.StageID), Texts().GetString("mn_chaptermap_approached_player_list_title")));
  List<Entry> entries;
  // With no battles given, the row shows the player's present profile and hides its report button.
  for (const auto& player : route.Players) entries.push_back({player});
  m_players.Initialize(entries);
  // Hidden outright, even for an empty list, so a notice left over from a winners' list cannot
  // remain.
  m_emptyGo->Hide();
}

}  // namespace game
