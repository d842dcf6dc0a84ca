/*
 * Fills the panel from two sources: the play log gives the stars and the condition mark of this
 * battle, while the stage's best before and after it decides which rewards count as earned now. A
 * battle that repeats an old result therefore shows its stars but no newly earned reward. SetInfo
 * runs both halves, which do not depend on each other.
 */
#include "battleview/UISubCampaignChapterBattleResult.h"

#include <algorithm>

#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"
#include "player/SideStoryStars.h"
#include "player/StageManager.h"
#include "ui/widgets/UIPackageRewardLayout.h"

namespace game {
namespace {

const RegisterClass<UISubCampaignChapterBattleResult> kClass;

}  // namespace

void UISubCampaignChapterBattleResult::Bind(Binder& b) {
  b("m_starGos", m_starGos, kStarMax)("m_textConditions", m_textConditions, kStarMax);
  b("m_enableQuestList", m_enableQuestList, kStarMax)("m_uiPackageRewardLayouts", m_uiPackageRewardLayouts, kStarMax);
  b("m_receivedCheckGos", m_receivedCheckGos, kStarMax);
  b("m_enableBackGos", m_enableBackGos, kStarMax)("m_disableBackGos", m_disableBackGos, kStarMax);
  b.On("OnStar", &UISubCampaignChapterBattleResult::OnStar);
}

void UISubCampaignChapterBattleResult::SetInfo() {
  ShowStars();
  ShowRewards();
}

void UISubCampaignChapterBattleResult::OnStar(int star) {
  if (m_starGos[static_cast<std::size_t>(star)]->IsActive()) PlaySound(SoundType::sfx_UI_subcampaign_star_gain);
}

void UISubCampaignChapterBattleResult::ShowStars() {
  const int stars = StarsOfBattle(*Player().PlayLog);
  ShowFirst(m_starGos, stars);
  // This is an index and not a count: three stars give 2, and no star gives -1, which is no entry.
  ShowOnly(m_enableQuestList, stars - 1);
  const auto& thresholds = Player().GameConstants().SubCampaignCharacterSurvive;
  // Bounded by the shorter list, so a surplus threshold or label is passed over.
  for (std::size_t star = 0; star < std::min(thresholds.size(), m_textConditions.size()); ++star) {
    m_textConditions[star]->SetText(Texts().GetString("ui_side_story_condition", thresholds[star]));
  }
}

void UISubCampaignChapterBattleResult::ShowRewards() {
  const StageInfoData& stage = *Stage().StageInfoData;
  const int before = Stage().PreSubCampaignChapterStageStar;
  const int best = Player().GetSubCampaignChapterStageStarValue(stage.ChapterNumber, stage.ID);
  ShowFirst(m_receivedCheckGos, before);
  for (int star = 0; star < kStarMax; ++star) {
    const auto slot = static_cast<std::size_t>(star);
    // With a best of 1 before and 3 now, indexes 1 and 2 are earned now. If the best has not
    // risen, the range is empty.
    const bool isEarnedNow = before <= star && star < best;
    m_uiPackageRewardLayouts[slot]->SetInfo(StarPackagesOf(stage)[slot]);
    m_enableBackGos[slot]->SetActive(isEarnedNow);
    m_disableBackGos[slot]->SetActive(!isEarnedNow);
  }
}

}  // namespace game
