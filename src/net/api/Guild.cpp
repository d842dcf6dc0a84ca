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

// A member who has left meanwhile is gone just as well, so that refusal counts as a success.
void HalvenorNetworkManager::SendGuildUserKickRequest(Text uid, Call<> done) {
  const auto onKicked = [=] {
    GuildManager::Instance()->KickUser(uid);
    GuildManager::Instance()->IsGuildUserListForceUpdate = true;
    LoadingOff();
    done();
  };
  const auto onFail = [onKicked](RequestErrorType error) {
    if (error == RequestErrorType::kGuildManagementKickUserInvalidID) return onKicked();
    ErrorPolicy::RequestErrorProcess(error);
  };
  Send(GuildUserKickRequest{.UserUID = uid}, onKicked, {.OnFail = onFail});
}

void HalvenorNetworkManager::SendGuildLeaderDelegateRequest(Text uid, Call<> done) {
  Send(GuildLeaderDelegateRequest{.UserUID = uid}, [=] {
    GuildManager::Instance()->LeaderDelegate(uid);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendGuildElderAppointRequest(Text uid, bool isAppoint, Call<> done) {
  Send(GuildElderAppointRequest{.UserUID = uid, .isAppoint = isAppoint}, [=] {
    GuildManager::Instance()->EdlerAppoint(uid, isAppoint);
    LoadingOff();
    done();
  });
}

}  // namespace game
