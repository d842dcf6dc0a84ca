/*
 * Switches between a panel of lists and a panel of stages, and leads from a chosen stage to its
 * battle. Rows and stage panel report taps through callbacks set in Initialize. The chosen chapter
 * is kept in m_lastChapter, so that its stages can be shown again when a battle ends. Going back
 * leads from the stages to the list, and from there to the contents hub.
 */
#include "features/campaign/sidestory/UISubCampaignChapter.h"

#include "core/TimeUtility.h"
#include "features/campaign/sidestory/SideStory.h"
#include "features/campaign/sidestory/UISubCampaignChapterStagePanel.h"
#include "gamedata/Data.h"
#include "gamedata/tables/SubCampaignChapterData.h"
#include "net/client/ErrorPolicy.h"
#include "player/StageManager.h"
#include "ui/Story.h"
#include "ui/frame/SubMenus.h"
#include "ui/routes/BattleRoutes.h"

namespace game {
namespace {

const RegisterClass<UISubCampaignChapter> kClass;

}  // namespace

void UISubCampaignChapter::Bind(Binder& b) {
  b("m_uiSubCampaignChapterPanelGo", m_uiSubCampaignChapterPanelGo);
  b("m_uiSubCampaignChapterStagePanel", m_uiSubCampaignChapterStagePanel);
  b("m_uiSubCampaignChapterGridController", m_uiSubCampaignChapterGridController);
  b("m_seasonAdventureContent", m_seasonAdventureContent)("m_seasonTemplate", m_seasonTemplate);
  b("m_bottomToggles", m_bottomToggles)("m_toggleButtons", m_toggleButtons, 2);
  b.On("OnClickToggle", &UISubCampaignChapter::OnClickToggle).On("OnClickClose", &UISubCampaignChapter::OnClickClose);
}

void UISubCampaignChapter::Initialize() {
  // The grid makes its rows itself, so each gets its callback at that moment.
  m_uiSubCampaignChapterGridController.WhenMade([this](UISubCampaignChapterItem& item) {
    item.Chosen = [this](Row<SubCampaignChapterData> chapter) { OnStagePanel(chapter); };
  });
  m_uiSubCampaignChapterStagePanel->StageChosen = [this](int stageID) { StartStage(stageID); };
}

void UISubCampaignChapter::OnOpen() {
  LeaveContentsHub();
  m_bottomToggles->Hide();
  // Opening begins at the list of side stories, whichever tab or panel was shown last.
  OnClickToggle(Sub);
}

bool UISubCampaignChapter::OnBackPressed() {
  // While the screen is inactive, false reports the press as not handled.
  if (!IsActive()) return false;
  Accept();
  m_uiSubCampaignChapterPanelGo->IsActive() ? ReturnToContentsHub(*this) : OnChapterPanel();
  return true;
}

// --- The lists

void UISubCampaignChapter::OnClickToggle(int index) {
  m_toggleIndex = index;
  ShowOnly(m_toggleButtons, index);
  // A change of tab also leaves the stage panel, since both lists lie on the other one.
  OnChapterPanel();
}

void UISubCampaignChapter::OnChapterPanel() {
  m_uiSubCampaignChapterPanelGo->Show();
  m_uiSubCampaignChapterStagePanel->Hide();
  m_uiSubCampaignChapterGridController->SetActive(m_toggleIndex == Sub);
  m_seasonAdventureContent->SetActive(m_toggleIndex == Adventure);
  m_toggleIndex == Sub ? ShowChapters() : ShowSeasons();
}

void UISubCampaignChapter::ShowChapters() {
  List<Row<SubCampaignChapterData>> chapters;
  for (const auto& [id, chapter] : Data().SubCampaignChapterDataStorage()->SubCampaignChapterDataDict()) {
    chapters.push_back(&chapter);
  }
  m_uiSubCampaignChapterGridController.Initialize(chapters);
}

// Seasons are chosen by the server's time, so the device clock does not decide which ones appear.
void UISubCampaignChapter::ShowSeasons() {
  ShowRows(*m_seasonAdventureContent, m_seasonTemplate, SeasonsRunningAt(TimeUtility::ServerBaseUtcNow()),
           [](UISeasonAdventureChapterItem& item, const auto& season) { item.Setup(*season); });
}

// --- The stages

void UISubCampaignChapter::OnStagePanel(Row<SubCampaignChapterData> chapter) {
  m_lastChapter = chapter;
  OnStagePanel();
}

void UISubCampaignChapter::OnStagePanel() {
  // Until a chapter has been chosen there are no stages to show, and the panels stay as they are.
  if (!m_lastChapter) return;
  m_uiSubCampaignChapterPanelGo->Hide();
  m_uiSubCampaignChapterStagePanel->Show();
  m_uiSubCampaignChapterStagePanel->SetInfo(m_lastChapter);
}

void UISubCampaignChapter::StartStage(int stageID) {
  // This check comes before Close and SetCurrentStage, so a daily reset leaves the current stage
  // untouched.
  if (ErrorPolicy::TakeDailyReset()) return ErrorPolicy::ResetRefreshDailyTime();  // the dialogue would be cut off
  Close();
  // The route carries a deck and the screen to return to but no stage, so the stage is set before
  // it opens.
  Stage().SetCurrentStage(StageType::kSubCampaignChapter, stageID, 0, true);
  Ui().Open(PartyRoute{.Deck = protocol::DeckType::SubCampaignChapter, .ReturnTo = kType});
  PlayDialogue(StartType::kSubChapterStageBattleBefore, stageID, {});
}

}  // namespace game
