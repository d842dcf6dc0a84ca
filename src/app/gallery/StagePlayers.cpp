/*
 * Shows who has beaten a stage and the reports of their fights. Most samples ask the server for
 * the stage's play logs and open their screen from the answer; the marker's sample uses the list
 * that the client already holds.
 */
#include "app/gallery/GallerySamples.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {
namespace {

constexpr int kStage = 10203;
constexpr int kStageOfSeveralParties = 10309;

// The screen is opened by the callback, so it appears only after the answer.
void WithVictories(int stageID, const Call<protocol::PlayLogResult>& show) {
  Api().SendPlayLogRequest(protocol::PlayType::Chapter, stageID, show);
}

void ShowWinners(const protocol::PlayLogResult& answer) {
  Ui().Open(StagePlayersRoute{.StageID = kStage, .PlayLogs = answer.PlayLogList, .Players = answer.PlayerInfoList});
}

void ShowReportOfFirstWinner(const protocol::PlayLogResult& answer) {
  // Works on a copy, as the answer is constant. Logs of other players are dropped: of fights by A,
  // B and A, with A first among the players, two remain. Without logs the condition is never
  // evaluated, so the first player is not looked up.
  auto logs = answer.PlayLogList;
  std::erase_if(logs,
                [&](const auto& log) { return log->Player->BasicInfo->UserUID != answer.PlayerInfoList[0]->UID; });
  Ui().Open(BattleReportRoute{logs});
}

void ShowMarkersPlayers() { Ui().Open(ApproachedPlayersRoute{kStage, Player().RankingFirstPlayerList}); }

const RegisterSamples kSamples{
    {.Screen = UIType::kCampaignUserInfo, .Open = [] { WithVictories(kStage, ShowWinners); }},
    {.Screen = UIType::kCampaignUserInfo, .Variant = "marker", .Open = ShowMarkersPlayers},
    {.Screen = UIType::kBattleReportPopup, .Open = [] { WithVictories(kStage, ShowReportOfFirstWinner); }},
    {.Screen = UIType::kBattleReportPopup,
     .Variant = "parties",
     .Open = [] { WithVictories(kStageOfSeveralParties, ShowReportOfFirstWinner); }},
};

}  // namespace
}  // namespace game
