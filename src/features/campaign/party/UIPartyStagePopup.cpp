/*
 * Shows the opponents of a campaign stage one party at a time, then hands over to whoever opened
 * the popup. OpenInit loads the current stage and selects the first party. Each change of party
 * goes through OnClickChange, which shows its monsters and stores its index in the StageManager,
 * so the choice outlasts the popup.
 */
#include "features/campaign/party/UIPartyStagePopup.h"

#include "features/campaign/chapters/UICampaignMap.h"
#include "features/campaign/party/StageStarter.h"
#include "features/campaign/party/UILineUp.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ChapterInfoData.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "shell/SpriteManager.h"
#include "ui/kit/NameOfStage.h"
#include "ui/widgets/UIPartyStageToggleBack.h"

namespace game {
namespace {

const RegisterClass<UIPartyStagePopup> kClass;

}  // namespace

void UIPartyStagePopup::Bind(Binder& b) {
  b("m_textStage", m_textStage)("m_textPartyCount", m_textPartyCount)("m_chapterBg", m_chapterBg);
  b("m_enemies", m_enemies)("m_partyStageToggleBack", m_partyStageToggleBack);
  b.On("OnClickStart", &UIPartyStagePopup::OnClickStart).On("OnClickReport", &UIPartyStagePopup::OnClickReport);
}

void UIPartyStagePopup::OpenInit() {
  m_stageInfoData = Data().StageInfoDataStorage()->GetStageInfoData(Player().GetCurrentStageID());
  if (!m_stageInfoData) return;
  const auto chapter = Data().ChapterInfoDataStorage()->GetChapterData(Player().CurrentChapter);
  if (chapter) m_chapterBg->SetPicture(Sprites().GetCampaignChapterBg(chapter->ChapterImage));
  m_textStage->SetText(NameOfStage(*m_stageInfoData));
  m_textPartyCount->SetText(Texts().GetString("ui_party_stage_count", m_stageInfoData->PartyCount));
  m_partyStageToggleBack->Initialize(m_stageInfoData->PartyCount, [this](int party) { OnClickChange(party); });
  // This comes last because OnClickChange needs both the stage row and the callback set above. It
  // shows party 0 and makes it the current one.
  m_partyStageToggleBack->OnClickToggle(0);
}

void UIPartyStagePopup::OnClickChange(int index) {
  m_enemies->Setup(MonsterLineUp(*m_stageInfoData, index));
  Stage().SetCurrentPartyIndex(index);
}

void UIPartyStagePopup::OnClickStart() {
  CloseWithBackings();
  // The opener is looked up by its type when the button is tapped. If it is not there or is no
  // StageStarter, the popup just closes.
  if (auto* opener = dynamic_cast<StageStarter*>(Ui().GetUI(m_preUI).Get())) opener->OnPlayGame();
}

void UIPartyStagePopup::OnClickReport() { Ui().Get<UICampaignMap>()->ShowWinners(m_stageInfoData->ID); }

}  // namespace game
