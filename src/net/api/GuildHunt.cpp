#include "net/api/Send.h"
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

void HalvenorNetworkManager::SendGuildHuntRankingRequest(Call<> done) {
  Send(GuildHuntRankingRequest{.guildUID = MyGuild().GuildInfo->UID}, [=](GuildHuntRankingResult& answer) {
    LoadingOff();
    MyGuild().SetGuildRankList(answer.MyGuildRank, answer.GuildInfoList);
    MyGuild().GuildInfo->TotalDamage = answer.MyGuildTotalDamage;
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
  if (MyGuild().IsGuildRankListFresh()) return done();
  SendGuildHuntRankingRequest([done] {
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
  Send(GuildHuntPlayLogRequest{.GuildHuntID = hunt.HuntID, .Season = hunt.SeasonID, .PlayUID = playUID},
       [=](GuildHuntPlayLogResult& answer) {
         LoadingOff();
         done(answer.PlayLog);
       });
}

}  // namespace game
