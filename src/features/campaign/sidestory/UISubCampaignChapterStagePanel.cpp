/*
 * Fills the screen of one side story from its design record and the player's progress, and claims
 * the rewards of its chests. SetInfo stores the record first, because the methods that draw stages
 * and chests, and those that answer taps, read it from the member. A tap on a stage leaves through
 * StageChosen. A tap on a chest is judged by its state, and a successful claim draws the chests
 * anew before the reward opens.
 */
#include "features/campaign/sidestory/UISubCampaignChapterStagePanel.h"

#include <algorithm>

#include "features/campaign/sidestory/SideStory.h"
#include "features/campaign/sidestory/UISubCampaignChapterStageItem.h"
#include "features/campaign/sidestory/UISubCampaignRewardInfoPopup.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/SubCampaignChapterData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/routes/RewardRoutes.h"

namespace game {
namespace {

const RegisterClass<UISubCampaignChapterStagePanel> kClass;

constexpr float kClaimedAlpha = 0.3F;

}  // namespace

void UISubCampaignChapterStagePanel::Bind(Binder& b) {
  b("m_background", m_background)("m_textTitle", m_textTitle)("m_stages", m_stages);
  b("m_stageTemplate", m_stageTemplate)("m_textStarValue", m_textStarValue)("m_rewardBarRect", m_rewardBarRect);
  b("m_chests", m_chests)("m_rewardBoxImageList", m_rewardBoxImageList)("m_textThresholds", m_textThresholds);
  b("m_receivedRewardList", m_receivedRewardList)("m_enableRewardBackList", m_enableRewardBackList);
  b.On("OnClickReward", &UISubCampaignChapterStagePanel::OnClickReward);
  b.On("OnClickInfo", &UISubCampaignChapterStagePanel::OnClickInfo);
}

// StageChosen must be assigned before this call, since ShowStages copies it into the rows.
void UISubCampaignChapterStagePanel::SetInfo(Row<SubCampaignChapterData> chapter) {
  m_subCampaignChapterData = chapter;
  m_background->SetPicture(Sprites().GetSubCampaignChapterBG(chapter->ID));
  m_textTitle->SetText(TitleOfChapter(chapter->ID));
  ShowStages();
  ShowChests();
}

void UISubCampaignChapterStagePanel::ShowStages() {
  const SubCampaignChapterData& chapter = *m_subCampaignChapterData;
  List<Row<StageInfoData>> stages;
  for (const int id : chapter.StageList) {
    // An ID without a stage record gets no row, so the rows can be fewer than the entries of
    // StageList.
    if (const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(id)) stages.push_back(stage);
  }
  const auto progress = Player().GetSubCampaignChapterInfo(chapter.ID);
  ShowRows(*m_stages, m_stageTemplate, stages, [&](UISubCampaignChapterStageItem& item, Row<StageInfoData> stage) {
    // The index comes from StageList and not from the filtered rows, so a skipped stage leaves a
    // gap in the numbers: of the IDs 11, 12 and 13 with no record for 12, the rows read 1 and 3.
    item.SetInfo(StateOfStage(*stage, progress), chapter.StageList.IndexOf(stage->ID), stage->ID,
                 Player().GetSubCampaignChapterStageStarValue(chapter.ID, stage->ID));
    // This copies the callback; assigning StageChosen later does not reach rows that are already
    // shown.
    item.Chosen = StageChosen;
  });
}

void UISubCampaignChapterStagePanel::ShowChests() {
  const SubCampaignChapterData& chapter = *m_subCampaignChapterData;
  const ChapterStars stars = StarsOfChapter(chapter.ID, chapter.StageList);
  m_textStarValue->SetText(stars.Text());
  // The share scales the full width: 0.5 gives a bar of 332.7.
  m_rewardBarRect->SetWidth(stars.Share() * kBarMaxSize);
  const auto& thresholds = Player().GameConstants().SubCampaignStarThreshold;
  // The shortest list decides, so that no index below leaves these three: 5 nodes, 3 thresholds
  // and 4 rewards make 3 chests. The other widget lists must be at least that long.
  const std::size_t count = std::min({m_chests.size(), thresholds.size(), chapter.StarCollectReward.size()});
  ShowFirst(m_chests, static_cast<int>(count));
  for (std::size_t chest = 0; chest < count; ++chest) {
    const ChestState state = StateOfChest(chapter.ID, static_cast<int>(chest));
    m_textThresholds[chest]->SetText(std::to_string(thresholds[chest]));
    m_enableRewardBackList[chest]->SetActive(state == ChestState::kClaimable);
    m_receivedRewardList[chest]->SetActive(state == ChestState::kClaimed);
    // The full alpha is set as well, because the same nodes are drawn again after a claim or for
    // another chapter.
    m_rewardBoxImageList[chest]->SetAlpha(state == ChestState::kClaimed ? kClaimedAlpha : 1);
  }
}

// A claimed chest ignores the tap, a closed one explains its contents instead, and a claimable one
// sends the request. The state is worked out anew here rather than remembered from the last
// drawing.
void UISubCampaignChapterStagePanel::OnClickReward(int index) {
  const ChestState state = StateOfChest(m_subCampaignChapterData->ID, index);
  if (state == ChestState::kClaimed) return;
  if (state == ChestState::kClosed) return OnClickInfo();
  Accept();
  const auto show = [this](const RewardResult& reward) {
    ShowChests();
    Ui().Open(RewardRoute{reward});
  };
  // The request counts chests from 1 while the lists count from 0, so the first chest sends 1. The
  // callback uses this panel, hence the tie to its lifetime through Alive.
  Api().SendSubCampaignClaimStarCollectReward(m_subCampaignChapterData->ID, index + 1, Alive(this, show));
}

void UISubCampaignChapterStagePanel::OnClickInfo() {
  Accept();
  Ui().Open<UISubCampaignRewardInfoPopup>()->SetInfo(*m_subCampaignChapterData);
}

}  // namespace game
