/*
 * Sends the guild hunt requests and routes their answers: shared guild data goes into MyGuild() or
 * through the Apply functions, while lists, profiles and rewards go straight to the caller's
 * callback. The best-user and play-log requests take their ids from the current hunt in MyGuild(),
 * so that must be known first. Handlers that change local data do so before the callback, which
 * can therefore read the new state.
 */
#include "player/answers/GuildHunt.h"
#include "net/api/PlayLogs.h"
#include "player/GuildManager.h"

namespace game {

using namespace protocol;

void HalvenorNetworkManager::SendGuildHuntInfoRequest(Call<> done) {
  Send(GuildHuntInfoRequest{}, [=](GuildHuntInfoResult& answer) {
    LoadingOff();
    MyGuild().UpdateGuildHuntInfo(answer.GuildHuntInfos, answer.MyGuildHuntInfoDict);
    done();
  });
}

void HalvenorNetworkManager::SendGuildHuntListRequest(int huntID, int seasonID, Text guildUID,
                                                      Call<List<Ref<GuildHuntPlayInfo>>> done) {
  Send(GuildHuntListRequest{.GuildUID = guildUID, .GuildHuntID = huntID, .SeasonID = seasonID},
       [=](GuildHuntListResult& answer) {
         LoadingOff();
         done(answer.HuntList);
       });
}

void HalvenorNetworkManager::SendGuildHuntListRequest(int huntID, Call<> done) {
  // Guild and season keep the message's defaults here.
  Send(GuildHuntListRequest{.GuildHuntID = huntID}, LoadingOffThen(done));
}

void HalvenorNetworkManager::SendGuildHuntStartRequest(const Ref<DeckInfo>& deck, int guildHuntID, Call<int> onSeed) {
  // `deck` must not be null. OnStarted() stores the answer's play log before it passes on the
  // seed.
  Send(GuildHuntStartRequest{.GuildHuntID = guildHuntID, .Deck = deck->Deck}, OnStarted(onSeed));
}

void HalvenorNetworkManager::SendGuildHuntFinishReqeust(bool isWin, Call<RewardResult> done) {
  // Happens before sending, so it stands even when the request fails.
  EditPlayer().ClearBattleResultMission();
  Send(GuildHuntFinishRequest{.PlayLog = FinishedPlayLog(isWin)}, [=](GuildHuntFinishResult& answer) {
    // Gets no reward, so giving it is left to whoever receives it through `done`.
    ApplyGuildHuntFinish();
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendGuildHuntBestUserRequest(Call<Ref<GuildHuntPlayInfo>, Ref<PlayerInfo>> done) {
  const auto onAnswer = [done](GuildHuntBestUserResult& answer) {
    LoadingOff();
    done(answer.GuildHuntInfo, answer.PlayerInfo);
  };
  const auto onFail = [](RequestErrorType error) {
    // A missing record is an ordinary outcome here and gets only a toast; other errors take the
    // default path.
    if (error != RequestErrorType::kGuildHuntBestUserNotExists) return RequestErrorProcess(error);
    Screens::Toast("ui_guild_hunt_record_not_exist");
  };
  const GuildHuntInfo& hunt = *MyGuild().CurrentGuildHuntInfo;
  // The values are positional, so their order must follow the fields of the message.
  Send(GuildHuntBestUserRequest{MyGuild().GuildInfo->UID, hunt.HuntID, hunt.SeasonID}, onAnswer, {.OnFail = onFail});
}

void HalvenorNetworkManager::SendGuildHuntRankingRequest(Call<> done) {
  Send(GuildHuntRankingRequest{.guildUID = MyGuild().GuildInfo->UID}, [=](GuildHuntRankingResult& answer) {
    LoadingOff();
    ApplyGuildHuntRanking(answer);
    done();
  });
}

void HalvenorNetworkManager::SendGuildHuntUserRankingRequest(Call<> done) {
  Send(GuildHuntUserRankingRequest{.guildUID = MyGuild().GuildInfo->UID}, [=](GuildHuntUserRankingResult& answer) {
    LoadingOff();
    MyGuild().UpdateUsrRankInfos(answer.GuildHuntInfoList);
    done();
  });
}

void HalvenorNetworkManager::SendGuildRankList(Call<> done) {
  // Fresh data runs `done` at once, before this method returns and without a loading layer.
  if (MyGuild().IsGuildRankListFresh()) return done();
  SendGuildHuntRankingRequest([done] {
    // Cleared only after the ranking has been stored; a failed request leaves the flag as it was.
    MyGuild().IsGuildRankForceUpdate = false;
    done();
  });
}

void HalvenorNetworkManager::SendGuilUserRankList(Call<> done) {
  if (MyGuild().IsGuildUserRankListFresh()) return done();
  SendGuildHuntUserRankingRequest([done] {
    MyGuild().IsGuildUserRankForceUpdate = false;
    done();
  });
}

void HalvenorNetworkManager::SendGuildHuntPlayLog(Text playUID, Call<Ref<PlayLogInfo>> done) {
  const GuildHuntInfo& hunt = *MyGuild().CurrentGuildHuntInfo;
  // The ids are taken at sending, so a later change of the current hunt does not affect this
  // request.
  Send(GuildHuntPlayLogRequest{.GuildHuntID = hunt.HuntID, .Season = hunt.SeasonID, .PlayUID = playUID},
       [=](GuildHuntPlayLogResult& answer) {
         LoadingOff();
         done(answer.PlayLog);
       });
}

}  // namespace game
