/*
 * Shows the ranking of the chosen tab, from the player data while that is fresh and otherwise from
 * a new request. Choosing a tab calls SetInfo, which places the list and then reaches ShowRanking
 * either directly or when the answer arrives. Opening the board chooses the campaign and so takes
 * the same path.
 */
#include "features/social/ranking/UIRankingBoard.h"

#include "core/TimeUtility.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/frame/UISideMenu.h"

namespace game {
namespace {

using protocol::RankingType;

const RegisterClass<UIRankingBoard> kClass;

constexpr TimeSpan kStaysFresh = TimeSpan::FromSeconds(60);

}  // namespace

void UIRankingBoard::Bind(Binder& b) {
  b("m_tabs", m_tabs)("m_list", m_list)("m_emptyText", m_emptyText)("m_myItem", m_myItem);
  b("m_rewardNotice", m_rewardNotice).On("OnClickReward", &UIRankingBoard::OnClickReward);
}

void UIRankingBoard::Initialize() {
  m_tabs->OnChosen = [this](RankingType type) { SetInfo(type); };
}

void UIRankingBoard::OnOpen() {
  Player().UpdateMyPlayerInfo();
  UpdateRewardNotice();
  m_tabs->Choose(RankingType::Chapter);
}

void UIRankingBoard::Close() {
  Ui().Get<UISideMenu>()->UpdateNotice(UISideMenu::NoticeType::RightTap);
  UIBase::Close();
}

void UIRankingBoard::SetInfo(RankingType type) {
  m_list->GetNode().SetPlace(m_tabs->ListPlace());
  const auto* known = Player().RankingInfoDict.Find(type);
  // The age is counted in server time: an answer 60 seconds old is still shown, one of 61 seconds
  // is requested again.
  const bool isFresh = TimeUtility::ServerBaseUtcNow() - m_refreshTimeDict[type] <= kStaysFresh;
  if (known && isFresh) return ShowRanking(type, *known);
  const auto onRanking = [this, type](const List<Ref<protocol::RankingInfo>>& ranking) {
    // Stamped when the answer arrives and not when it is asked for, so the 60 seconds run from
    // there.
    m_refreshTimeDict[type] = TimeUtility::ServerBaseUtcNow();
    ShowRanking(type, ranking);
  };
  // Until the answer arrives, the list keeps the rows it had.
  Api().SendRankingListRequest(type, Alive(this, onRanking));
}

void UIRankingBoard::ShowRanking(RankingType type, const List<Ref<protocol::RankingInfo>>& ranking) {
  m_list.Initialize(ranking);
  m_emptyText->SetActive(ranking.empty());
  m_myItem->SetMyInfo(type);
}

void UIRankingBoard::OnClickReward() {
  Accept();
  Api().SendRankingFirstAchieveListReqeust([] { Ui().Open(UIType::kRankingReward); });
}

}  // namespace game
