/*
 * Looks up the daily and season rewards for the player's rank and shows them with that rank. The
 * countdown runs to the daily reset, not to the end of the season.
 */
#include "features/social/arena/UIArenaRewardInfoPopup.h"

#include "core/Format.h"
#include "features/social/arena/ArenaScreenRules.h"
#include "ui/widgets/UIPackageRewardLayout.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIArenaRewardInfoPopup> kClass;

}  // namespace

void UIArenaRewardInfoPopup::Bind(Binder& b) {
  b("m_textRank", m_textRank)("m_textRemainTime", m_textRemainTime);
  b("m_dailyRewardLayout", m_dailyRewardLayout)("m_seasonRewardLayout", m_seasonRewardLayout);
}

void UIArenaRewardInfoPopup::SetInfo(int arenaID, const Ref<protocol::ArenaRankingInfo>& ownRow) {
  // A missing row counts as rank 0, which leaves both reward rows empty.
  const auto [daily, season] = ArenaManager::GetArenaReward(arenaID, ownRow ? ownRow->Rank : 0);
  m_dailyRewardLayout->SetInfo(daily);
  m_seasonRewardLayout->SetInfo(season);
  m_textRank->SetText(Format("{0} : <size=40><color=white>{1}</size>",
                             Texts().GetString("ui_arena_normal_ranking_mine"), RankText(ownRow)));
  // Stops the countdown of an earlier SetInfo, so that two of them do not write to one label.
  m_countdown.Stop();
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(UIRemainTimeText::DailyResetTime(), m_textRemainTime));
}

}  // namespace game
