/*
 * Lists the first achievements of the chosen ranking and sends claims for one reward or for all
 * that are left. A change of tab goes through ShowListFromStart, while both kinds of claim meet in
 * Receive, which redraws from the player data once the server has answered. Closing the popup
 * updates the reward badge on the ranking board.
 */
#include "features/social/ranking/UIRankingRewardPopup.h"

#include <algorithm>
#include <functional>

#include "features/social/ranking/UIRankingBoard.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/FirstAchievements.h"

namespace game {
namespace {

using protocol::RankingType;

const RegisterClass<UIRankingRewardPopup> kClass;

// In a request this index stands for all rewards of the ranking that are left.
constexpr std::int32_t kAllRewards = 0;

}  // namespace

void UIRankingRewardPopup::Bind(Binder& b) {
  b("m_tabs", m_tabs)("m_list", m_list)("m_emptyText", m_emptyText);
  b("m_receiveAllButton", m_receiveAllButton)("m_receiveAllOff", m_receiveAllOff);
  b.On("OnClickReceiveAll", &UIRankingRewardPopup::OnClickReceiveAll);
}

void UIRankingRewardPopup::Initialize() {
  // This has to be set before OpenInit, whose Choose calls it to fill the list.
  m_tabs->OnChosen = [this](RankingType) { ShowListFromStart(); };
  m_list.WhenMade([this](UIRankingRewardItem& item) {
    item.OnReceive = [this](const auto& achievement) { Receive(achievement.RankingType, achievement.RankingIndex); };
  });
}

void UIRankingRewardPopup::OpenInit() { m_tabs->Choose(RankingType::Chapter); }

void UIRankingRewardPopup::CloseAction() { Ui().Get<UIRankingBoard>()->UpdateRewardNotice(); }

void UIRankingRewardPopup::ShowListFromStart() {
  m_list->GetNode().SetPlace(m_tabs->ListPlace());
  RefreshList();
  m_list->ScrollToStart();
}

void UIRankingRewardPopup::RefreshList() {
  auto achievements = Player().GetRankingFirstAchieveInfo(m_tabs->Chosen());
  // The highest index comes first, so 20 stands above 10.
  std::ranges::sort(achievements, std::greater(), [](const auto& achievement) { return achievement->RankingIndex; });
  m_list.SetData(achievements);
  m_emptyText->SetActive(achievements.empty());
  ShowTwin(m_receiveAllButton, m_receiveAllOff, GetAbleRankingReward(m_tabs->Chosen()));
  // A claim can use up the last reward of a tab, so the badges are checked on each redraw.
  m_tabs->UpdateNotices();
}

void UIRankingRewardPopup::OnClickReceiveAll() { Receive(m_tabs->Chosen(), kAllRewards); }

void UIRankingRewardPopup::Receive(RankingType type, std::int32_t rankingIndex) {
  Accept();
  const auto onReward = [this, rankingIndex](const RewardResult&) {
    // After a single claim the list is only refilled, without the scroll to the start that follows
    // claiming all.
    rankingIndex == kAllRewards ? ShowListFromStart() : RefreshList();
  };
  Api().SendRankingRewardRequest(type, rankingIndex, Alive(this, onReward));
}

}  // namespace game
