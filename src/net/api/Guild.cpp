#include "net/api/Send.h"
#include "player/GuildManager.h"

namespace game {

using namespace protocol;

void HalvenorNetworkManager::SendGuildUserInfoRequest(Call<> done) {
  Send(GuildUserInfoRequest{}, [=](GuildUserInfoResult& answer) {
    const auto& membership = answer.GuildUserInfo;
    GuildManager::Instance()->GuildUserInfo() = membership ? membership : MakeRef<GuildUserInfo>();
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendGuildJoinUserListRequest(Call<> done, Call<> failed) {
  const auto onAnswer = [done](GuildJoinUserListResult& answer) {
    GuildManager::Instance()->JoinRquestPlayerList = answer.PlayerList;
    LoadingOff();
    done();
  };
  Send(GuildJoinUserListRequest{}, onAnswer, {.OnFail = AndThen(failed)});
}

}  // namespace game
