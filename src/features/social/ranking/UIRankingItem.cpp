/*
 * Fills a ranking row in two ways: Setup takes a listed player from a ranking entry, SetMyInfo
 * takes the player's own record and progress. Both keep the player and the type, which the info
 * button needs to open that player's card with the right party.
 */
#include "features/social/ranking/UIRankingItem.h"

#include <algorithm>

#include "features/social/ranking/Rankings.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIRankingItem> kClass;

// True when the deck for this ranking has at least one filled slot; a missing deck counts as
// empty.
bool HasParty(protocol::RankingType type) {
  const auto deck = Player().GetDeckInfo(DeckTypeOf(type));
  return deck && std::ranges::any_of(deck->Deck, [](const auto& member) { return !member->UID.IsEmpty(); });
}

}  // namespace

void UIRankingItem::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel)("m_rankMark", m_rankMark)("m_textScore", m_textScore);
  b("m_infoButton", m_infoButton)("m_infoOff", m_infoOff).On("OnClickInfo", &UIRankingItem::OnClickInfo);
}

void UIRankingItem::Setup(const Ref<protocol::RankingInfo>& info) {
  m_type = info->RankingType;
  m_player = Player().GetRankingPlayerInfo(m_type, info->UID);
  m_profilePanel->SetInfo(m_player);
  ShowRank(info);
  m_textScore->SetText(RankingStageText(m_type, info->Score));
  ShowTwin(m_infoButton, m_infoOff, true);
}

void UIRankingItem::SetMyInfo(protocol::RankingType type) {
  m_type = type;
  m_player = Player().MyPlayerInfo();
  m_profilePanel->SetInfo(m_player);
  ShowRank(Player().GetRankingInfo(type, Player().UserUID));
  // The stage comes from the player's own progress and not from the ranking entry, which may be
  // absent.
  m_textScore->SetText(RankingStageText(type, OwnLastStage(type)));
  ShowTwin(m_infoButton, m_infoOff, HasParty(type));
  Show();
}

// No entry becomes rank 0, which the mark shows as a dash.
void UIRankingItem::ShowRank(const Ref<protocol::RankingInfo>& info) { m_rankMark->SetRank(info ? info->Rank : 0); }

void UIRankingItem::OnClickInfo() { ShowRankedPlayer(m_player, m_type); }

}  // namespace game
