/*
 * Shows the side stories: their list, the stages of the first one, the contents of its chest, the
 * choice of heroes, and the result of a fight. Most samples replace the player's progress with a
 * few made-up wins before they open a screen, so the stars in the pictures do not depend on
 * earlier play. ShowSeasons and ShowStages start from the list that ShowList opens and click on
 * from there.
 */
#include "app/gallery/GallerySamples.h"
#include "battle/BattleLogger.h"
#include "battleview/UIBattleResult.h"
#include "features/campaign/sidestory/UISubCampaignChapter.h"
#include "features/campaign/sidestory/UISubCampaignRewardInfoPopup.h"
#include "gamedata/Data.h"
#include "gamedata/tables/SubCampaignChapterData.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "protocol/battle/SubCampaign.h"
#include "ui/routes/BattleRoutes.h"

namespace game {
namespace {

using protocol::SubCampaignChapterClearInfo;

Row<SubCampaignChapterData> FirstStory() {
  return Data().SubCampaignChapterDataStorage()->GetSubCampaignChapterData(1);
}

// Each win is a stage and its stars: {40101, 3} is stage 40101 with three stars. The wins are
// copied into objects of their own, because the list lives only as long as the call. The
// assignment drops the progress of all other chapters.
void HaveStars(std::initializer_list<SubCampaignChapterClearInfo> wins) {
  const auto progress = MakeRef(protocol::SubCampaignChapterInfo{.ChapterID = 1});
  for (const auto& win : wins) progress->ClearInfoList.push_back(MakeRef(SubCampaignChapterClearInfo(win)));
  EditPlayer().SubCampaignChapterInfoList = {progress};
}

void ShowList() {
  LeaveHome();
  HaveStars({{40101, 3}, {40102, 1}});
  Ui().Open(UIType::kSubCampaignChapter);
}

void ShowSeasons() {
  ShowList();
  // The toggles are shown by hand before one is clicked. The path has to match the names of the
  // screen's nodes.
  Ui().Get<UISubCampaignChapter>()->GetNode().Find("m_uiSubCampaignChapterPanelGo/Lists/m_bottomToggles")->Show();
  Ui().Get<UISubCampaignChapter>()->OnClickToggle(UISubCampaignChapter::Adventure);
}

void ShowStages() {
  ShowList();
  Ui().Get<UISubCampaignChapter>()->OnStagePanel(FirstStory());
}

// Needs no progress of the player, as the popup is given the chapter's row alone.
void ShowChestContents() { Ui().Open<UISubCampaignRewardInfoPopup>()->SetInfo(*FirstStory()); }

void ShowGuest() {
  LeaveHome();
  HaveStars({{40101, 2}});
  Stage().SetCurrentStage(StageType::kSubCampaignChapter, 40101, 0, true);
  Ui().Open(PartyRoute{.Deck = protocol::DeckType::Chapter, .ReturnTo = UIType::kCampaign});
}

// Four survive a stage that had one star before.
void ShowStars() {
  // The single star has to be there before the new victory is entered, or there would be no
  // earlier result to improve on.
  HaveStars({{40101, 1}});
  Stage().SetCurrentStage(StageType::kSubCampaignChapter, 40101, 0, false);
  EditPlayer().PlayLog = SampleBattle(1);
  EditPlayer().ClearSendSubCampaignChapter(1, 40101);
  // A fresh logger with only the winner set is handed to the result screen; no fight is played for
  // it.
  const auto battle = MakeRef<battle::BattleLogger>();
  battle->IsLeftSideWin = true;
  Ui().Open<UIBattleResult>()->SetResult(battle, {});
}

const RegisterSamples kSamples{
    {.Screen = UIType::kSubCampaignChapter, .Open = ShowList},
    {.Screen = UIType::kSubCampaignChapter, .Variant = "seasons", .Open = ShowSeasons},
    {.Screen = UIType::kSubCampaignChapter, .Variant = "stages", .Open = ShowStages},
    {.Screen = UIType::kSubCampaignRewardInfo, .Open = ShowChestContents},
    {.Screen = UIType::kCharacterSelect, .Variant = "side-story", .Open = ShowGuest},
    {.Screen = UIType::kBattleResult, .Variant = "stars", .Open = ShowStars, .Seconds = 2},
};

}  // namespace
}  // namespace game
