/*
 * Sends the arena requests and feeds each answer into the arena state before the caller's callback
 * runs, so a callback can read the new state. A battle takes two requests that share this state:
 * the start stores the play logs, and the finish sends them back with the same match uid, start
 * type and price type. These values must therefore stay unchanged in Arenas() between the two.
 * Callbacks and arguments are captured by value, because the answer comes after the function has
 * returned.
 */
#include "player/answers/Arena.h"
#include "net/api/Send.h"
#include "player/ArenaManager.h"

namespace game {

using namespace protocol;

void HalvenorNetworkManager::SendArenaInfoRquest(Call<> done) {
  Send(ArenaInfoRequest{}, [=](ArenaInfoResult& answer) {
    ApplyArenaInfo(answer);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendArenaRankingRequest(int arenaID, Call<> done) {
  Send(ArenaRankingRequest{.ArenaID = arenaID}, [=](ArenaRankingResult& answer) {
    Arenas().UpdateArenaRank(arenaID, answer.RankingList, answer.PlayerInfoList);
    done();
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendArenaGloblaWinner(Call<> done) {
  const auto onAnswer = [=](ArenaGlobalWinnerResult& answer) {
    Arenas().GlobalArenaWinnerPlayerInfos = answer.PlayerInfoList;
    done();
    LoadingOff();
  };
  // Goes to the network directly instead of through Send, with RequestErrorProcess named as the
  // error handler.
  Network().RequestMessage(ArenaGlobalWinnerRequest{}, onAnswer, RequestErrorProcess);
}

void HalvenorNetworkManager::SendArenaMatchingRequest(const Ref<ArenaInfo>& arenaInfo, bool isRefresh, Call<> done) {
  // The capture copies the Ref, which keeps the arena record alive until the answer updates it.
  Send(ArenaMatchingRequest{.ArenaID = arenaInfo->ArenaID, .IsRefresh = isRefresh}, [=](ArenaMatchingResult& answer) {
    ApplyArenaMatching(*arenaInfo, isRefresh, answer);
    done();
    LoadingOff();
  });
}

void HalvenorNetworkManager::GetCurrentRevengPlayerInfos(const Text& uid, Call<Ref<PlayerInfo>> done) {
  // A player already fetched is handed over at once: done runs before this function returns, and
  // no request is sent.
  if (const auto known = Arenas().FindRevengePlayerInfo(uid)) return done(known);
  Send(PlayerInfoRequest{.UIDList = {uid}}, [=](PlayerInfoResult& answer) {
    // The server may know nobody by this uid. The callback then gets null and nothing is
    // remembered, so the next call asks again.
    const auto player = answer.PlayInfoList.empty() ? nullptr : answer.PlayInfoList.front();
    if (player) Arenas().CurrentRevengePlayerInfos.push_back(player);
    LoadingOff();
    done(player);
  });
}

void HalvenorNetworkManager::SendArenaPlayLogRequest(List<Text> playUIDs, Call<List<Ref<PlayLogInfo>>> done) {
  // An arena must have been chosen before, since its id, season and group together say where the
  // logs are looked up.
  const ArenaInfo& arena = *Arenas().CurrentArenaInfo;
  const ArenaPlayLogRequest request{
      .ArenaID = arena.ArenaID, .Season = arena.Season, .Group = arena.GroupNumber, .PlayUIDs = playUIDs};
  Send(request, [=](ArenaPlayLogResult& answer) {
    done(answer.PlayLogs);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendArenaBattleStartReqeust(List<Ref<DeckInfo>> decks, Call<> done) {
  const ArenaStartReqeust request{
      .ArenaID = Arenas().CurrentArenaInfo->ArenaID,
      .MatchingUID = Arenas().CurrentMatchUID,
      .DeckInfos = decks,
      .StartType = Arenas().CurrentArenaStartType,
      .PriceType = Arenas().CurrentArenaPriceType,
  };
  Send(request, [=](ArenaStartResult& answer) {
    // The finish request sends these logs back, so they must be stored before the callback can
    // start the battle. Unlike the other answers here, this one leaves the loading state on.
    Arenas().PlayLogs = answer.PlayLogs;
    done();
  });
}

// The unnamed flag has no influence on the request.
void HalvenorNetworkManager::SendArenaBattleFinishReqeust(bool, Call<int, int, int, int, RewardResult> done) {
  const ArenaFinishRequest request{
      .PlayLogs = Arenas().PlayLogs,
      .MatchingUID = Arenas().CurrentMatchUID,
      .StartType = Arenas().CurrentArenaStartType,
      .PriceType = Arenas().CurrentArenaPriceType,
  };
  // Cleared before sending and not in the answer, where it could wipe what ApplyArenaBattleFinish
  // has just recorded.
  EditPlayer().ClearBattleResultMission();
  Send(request, [=](ArenaFinishResult& answer) {
    ApplyArenaBattleFinish(answer);
    LoadingOff();
    done(answer.TargetScore, answer.ScoreChanged, answer.TargetScoreChanged, answer.Ranking, answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendBuyArenaTicket(int arenaID, Call<> done) {
  Send(ArenaTicketBuyRequest{.ArenaID = arenaID}, [=](ArenaTicketBuyResult& answer) {
    ApplyBuyArenaTicket(arenaID, answer.RewardResult);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendArenaFreeTicketByAD(int arenaID, ADType adType, Call<> done) {
  // Nothing is read from the answer: its arrival alone confirms the ticket, and the change is made
  // from the arguments of the call.
  Send(ArenaFreeTicketByADRequest{.ArenaID = arenaID, .ADType = adType}, [=] {
    ApplyArenaFreeTicketByAD(arenaID, adType);
    done();
    LoadingOff();
  });
}

}  // namespace game
