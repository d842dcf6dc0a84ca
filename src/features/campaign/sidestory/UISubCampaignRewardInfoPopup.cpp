/*
 * Fills one row for each chest with the number of stars it takes and the package it holds. The
 * thresholds are game constants shared by the side stories, while the rewards come from the
 * chapter passed in; both are matched by position.
 */
#include "features/campaign/sidestory/UISubCampaignRewardInfoPopup.h"

#include <algorithm>

#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/SubCampaignChapterData.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UIPackageRewardLayout.h"

namespace game {
namespace {

const RegisterClass<UISubCampaignRewardInfoPopup> kClass;

}  // namespace

void UISubCampaignRewardInfoPopup::Bind(Binder& b) {
  b("m_rows", m_rows)("m_textRewardCountList", m_textRewardCountList);
  b("m_uiPackageRewardLayouts", m_uiPackageRewardLayouts);
}

void UISubCampaignRewardInfoPopup::SetInfo(const SubCampaignChapterData& chapter) {
  const auto& thresholds = Player().GameConstants().SubCampaignStarThreshold;
  // The shortest list sets the number of rows, so a threshold without a reward, or the reverse, is
  // not shown: 3 thresholds and 2 rewards give at most 2 rows.
  const std::size_t count = std::min({m_rows.size(), thresholds.size(), chapter.StarCollectReward.size()});
  ShowFirst(m_rows, static_cast<int>(count));
  for (std::size_t chest = 0; chest < count; ++chest) {
    m_textRewardCountList[chest]->SetText(Texts().GetString("mn_subcampaign_popup_08", thresholds[chest]));
    m_uiPackageRewardLayouts[chest]->SetInfo(chapter.StarCollectReward[chest]);
  }
}

}  // namespace game
