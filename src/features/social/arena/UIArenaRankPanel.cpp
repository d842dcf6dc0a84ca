/*
 * Draws the current arena's ranking: the header with its countdown, the player's own row, then the
 * podium and the list. SetInfo takes the arena and its ranking from Arenas(), so both must be
 * there before it runs. The reward and start buttons work on the arena that the last SetInfo
 * stored, while the info button asks Arenas() again.
 */
#include "features/social/arena/UIArenaRankPanel.h"

#include "core/Records.h"
#include "features/social/arena/ArenaScreenRules.h"
#include "features/social/arena/UIArena.h"
#include "features/social/arena/UIArenaRewardInfoPopup.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/routes/InfoRoutes.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

using protocol::ArenaRankingInfo;

const RegisterClass<UIArenaRankPanel> kClass;

}  // namespace

void UIArenaRankPanel::Bind(Binder& b) {
  b("m_myArenaRankItem", m_myArenaRankItem)("m_list", m_list)("m_globalTopRankItems", m_globalTopRankItems);
  b("m_rankTopPanels", m_rankTopPanels, 2)("m_listAreas", m_listAreas, 2)("m_scrollRectBack", m_scrollRectBack);
  b("m_textRemainTime", m_textRemainTime)("m_emptyText", m_emptyText);
  b("m_defenceDeckNotFullNotice", m_defenceDeckNotFullNotice);
  b.On("OnClickInfo", &UIArenaRankPanel::OnClickInfo).On("OnClickReward", &UIArenaRankPanel::OnClickReward);
  b.On("OnClickParty", &UIArenaRankPanel::OnClickParty).On("OnClickRecord", &UIArenaRankPanel::OnClickRecord);
  b.On("OnClickStart", &UIArenaRankPanel::OnClickStart);
}

void UIArenaRankPanel::SetInfo() {
  // Comes first because the header, the own row and the ranking all read m_arenaInfo.
  m_arenaInfo = Arenas().CurrentArenaInfo;
  const auto ranking = Arenas().CurrentRanking();
  Show();
  ShowHeader();
  ShowOwnRow(ranking);
  ShowRanking(ranking);
  m_defenceDeckNotFullNotice->SetActive(
      HasFreeDefenceSlot(Player().DeckList, Arenas().CurrentArenaInfoData->ArenaType));
}

void UIArenaRankPanel::ShowHeader() {
  // The same index picks the header and the area that goes with it, which is why Bind asks for two
  // of each, the normal arena's at 0 and the global one's at 1.
  const int header = Arenas().IsGlobalArenaCurrent() ? 1 : 0;
  ShowOnly(m_rankTopPanels, header);
  m_scrollRectBack->SetPlace(m_listAreas[static_cast<std::size_t>(header)]->Place());
  // SetInfo can run again on the same panel, and without the stop an earlier countdown could go on
  // writing to the same label.
  m_countdown.Stop();
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(m_arenaInfo->ExpireTime, m_textRemainTime));
}

// The ranking was fetched after the list of arenas, so its rank is the newer one.
void UIArenaRankPanel::ShowOwnRow(const List<Ref<ArenaRankingInfo>>& ranking) {
  const auto listed = FindBy(ranking, &ArenaRankingInfo::UID, Player().UserUID);
  if (listed) Arenas().SetMyRankInfoFixed(m_arenaInfo->ArenaID, listed->Rank);
  Player().UpdateMyPlayerInfo();
  // A player whom the ranking does not list falls back to the rank info kept by Arenas(), which
  // may be empty; the row then shows rank and score as 0.
  m_myArenaRankItem->Setup({listed ? listed : Arenas().GetMyRankInfo(m_arenaInfo->ArenaID), Player().MyPlayerInfo()});
}

void UIArenaRankPanel::ShowRanking(const List<Ref<ArenaRankingInfo>>& ranking) {
  const bool isGlobal = Arenas().IsGlobalArenaCurrent();
  // With three steps bound, a global ranking puts its entries 0 to 2 on the podium and starts the
  // list with entry 3. In the normal arena there are no steps, so the list takes everyone.
  const std::size_t steps = isGlobal ? m_globalTopRankItems.size() : 0;
  // Setup shows only the steps that get a player. With two ranked players a third step stays
  // hidden instead of keeping whoever stood there before.
  for (const auto& item : m_globalTopRankItems) item->Hide();
  List<UIArenaRankData> listed;
  for (std::size_t i = 0; i < ranking.size(); ++i) {
    const UIArenaRankData row{ranking[i], Arenas().GetArenaPlayerInfo(m_arenaInfo->ArenaID, ranking[i]->UID)};
    i < steps ? m_globalTopRankItems[i]->Setup(row) : listed.push_back(row);
  }
  m_list.Initialize(listed);
  // Depends on the rows left for the list, not on the whole ranking, so the text also appears when
  // the podium has taken everyone.
  m_emptyText->SetActive(listed.empty());
  m_emptyText->SetText(isGlobal ? Texts().GetString("ui_arena_global_record_not_exist")
                                : Texts().GetString("ui_arena_normal_record_not_exist"));
}

// --- The buttons

void UIArenaRankPanel::OnClickInfo() {
  LeadTo(Arenas().IsGlobalArenaCurrent() ? InfoTextRoute{"ui_arena_global_info_title", "ui_arena_global_info_desc"}
                                         : InfoTextRoute{"ui_arena_normal_info_title", "ui_arena_normal_info_desc"});
}

void UIArenaRankPanel::OnClickReward() {
  Accept();
  // Hands over the entry that the own row displays, so the popup names the same rank as the panel.
  Ui().Open<UIArenaRewardInfoPopup>()->SetInfo(m_arenaInfo->ArenaID, m_myArenaRankItem->Data().ArenaRankingInfo);
}

void UIArenaRankPanel::OnClickParty() {
  Accept();
  Ui().Get<UIArena>()->EditDefence();
}

void UIArenaRankPanel::OnClickRecord() { LeadTo(UIType::kArenaRecord); }

void UIArenaRankPanel::OnClickStart() {
  Accept();
  // The lambda holds its own reference to the arena it asked about, so a later SetInfo cannot swap
  // it before the answer comes. The matching list is read only then, and an empty one ends in an
  // alert instead of the challenge popup.
  const auto onMatched = [arena = m_arenaInfo] {
    if (arena->MatchingList.empty()) return Ui().OpenAlertMessage(Texts().GetString("ui_arena_alert_match_group_lack"));
    Ui().Open(UIType::kArenaChallenge);
  };
  Api().SendArenaMatchingRequest(m_arenaInfo, /*isRefresh=*/false, Alive(this, onMatched));
}

}  // namespace game
