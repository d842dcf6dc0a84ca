#include "features/campaign/party/UIPartyStagePopup.h"

#include "features/campaign/party/UILineUp.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ChapterInfoData.h"
#include "gamedata/tables/StageInfoData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/routes/PlayerRoutes.h"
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
  const StageName name = StageManager::GetStageName(*m_stageInfoData);
  m_textStage->SetText(Texts().GetString(name.Key, name.Number));
  m_textPartyCount->SetText(Texts().GetString("ui_party_stage_count", m_stageInfoData->PartyCount));
  m_partyStageToggleBack->Initialize(m_stageInfoData->PartyCount, [this](int party) { OnClickChange(party); });
  m_partyStageToggleBack->OnClickToggle(0);
}

void UIPartyStagePopup::OnClickChange(int index) {
  m_enemies->Setup(MonsterLineUp(*m_stageInfoData, index));
  Stage().SetCurrentPartyIndex(index);
}

void UIPartyStagePopup::OnClickStart() {
  CloseWithBackings();
  if (auto* opener = dynamic_cast<StageStarter*>(Ui().GetUI(m_preUI).Get())) opener->OnPlayGame();
}

void UIPartyStagePopup::OnClickReport() {
  Accept();
  const int stageID = m_stageInfoData->ID;
  const auto show = [stageID](const protocol::PlayLogResult& answer) {
    Ui().Open(StagePlayersRoute{.StageID = stageID, .PlayLogs = answer.PlayLogList, .Players = answer.PlayerInfoList});
  };
  Api().SendPlayLogRequest(protocol::PlayType::Chapter, stageID, Alive(this, show));
}

}  // namespace game
