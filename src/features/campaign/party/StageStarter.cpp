/*
 * Answers a play button for the player's current stage: a message at the stage limit, the popup
 * for a stage of two or more parties, and otherwise OnPlayGame(), also when the stage has no row.
 */
#include "features/campaign/party/StageStarter.h"

#include "features/campaign/party/UIPartyStagePopup.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "ui/routes/BattleRoutes.h"

namespace game {

void StageStarter::StartCurrentStage(UIType screen) {
  Accept();
  // Reaching the limit is enough: with a limit of 100, a last cleared stage of 100 stops here.
  if (Player().LastClearedStage >= Player().GameConstants().CampaignStageLimit) {
    return Ui().OpenAlertMessage(Texts().GetString("message_stage_limit_arrival"));
  }
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(Player().GetCurrentStageID());
  if (!stage || stage->PartyCount < 2) return OnPlayGame();
  Ui().Open<UIPartyStagePopup>()->SetPreUI(screen);
}

void StageStarter::OpenPartyForCurrentStage(UIType screen) {
  Stage().SetCurrentStage(StageType::kChapter, Player().GetCurrentStageID(), 0, true);
  Ui().Open(PartyRoute{.Deck = protocol::DeckType::Chapter, .ReturnTo = screen});
}

}  // namespace game
