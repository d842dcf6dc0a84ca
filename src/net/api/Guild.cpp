/*
 * Sends the guild requests and updates the player's membership and MyGuild(), the shared guild
 * state, when the answers arrive. Local changes are made before done runs. The member list is
 * cached: SendGuildUserInfos fetches it only when it is not fresh, and IsGuildUserListForceUpdate
 * asks for a new fetch after a failure has shown the list to be outdated. Methods that act on
 * another member have their own failure handlers, as that member may be gone.
 */
#include "player/answers/Guild.h"
#include "net/api/Send.h"
#include "player/GuildManager.h"

namespace game {

using namespace protocol;

namespace {

// Makes the onAnswer of leaving and of disbanding, which end alike.
Call<> LeaveThen(Call<> done) {
  return [done] {
    LoadingOff();
    ApplyGuildLeave();
    done();
  };
}

// The Fail of giving a position to a member, who may have left since the list was fetched.
void TellIfMemberHasLeft(RequestErrorType error) {
  if (error == RequestErrorType::kGuildManagementKickUserInvalidID) {
    // The cached list still shows the member, so it is flagged as outdated; SendGuildUserInfos
    // takes the flag back after its next fetch.
    MyGuild().IsGuildUserListForceUpdate = true;
    ErrorPolicy::ShowAlertMessage("ui_guild_member_has_left");
  }
  // Reached for every error, including the one that has just raised the alert.
  ErrorPolicy::RequestErrorProcess(error);
}

}  // namespace

void HalvenorNetworkManager::SendGuildUserInfoRequest(Call<> done) {
  Send(GuildUserInfoRequest{}, [=](GuildUserInfoResult& answer) {
    const auto& membership = answer.GuildUserInfo;
    // An answer without a membership stores an empty GuildUserInfo, so code that reads it
    // afterwards does not meet a null.
    EditPlayer().GuildUserInfo = membership ? membership : MakeRef<GuildUserInfo>();
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendGuildInfoRequest(Call<> done) {
  Send(GuildInfoRequest{}, [=](GuildInfoResult& answer) {
    ApplyGuildInfo(answer.GuildInfo);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendGuildCreateRequest(int guildEmblemIndex, Text name, Text notice, int level,
                                                    GuildJoinType joinType, Call<> done) {
  const GuildCreateRequest request{.GuildEmblemIndex = guildEmblemIndex,
                                   .Name = name,
                                   .Notice = notice,
                                   .RestrictionAccountLevel = level,
                                   .JoinType = joinType};
  Send(request, [=](GuildCreateResult& answer) {
    ApplyGuildCreate(answer.GuildInfo);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendGuildInfoChangeRequest(int guildEmblemIndex, Text name, Text notice, int level,
                                                        GuildJoinType joinType, Call<> done) {
  const GuildInfoChangeRequest request{.GuildEmblemIndex = guildEmblemIndex,
                                       .Name = name,
                                       .Notice = notice,
                                       .RestrictionAccountLevel = level,
                                       .JoinType = joinType};
  Send(request, [=] {
    LoadingOff();
    // The callback keeps a copy of the whole request and applies the values that were sent, since
    // it takes no answer.
    ApplyGuildInfoChange(request);
    done();
  });
}

void HalvenorNetworkManager::SendGuildRecommendRequest(Call<Guilds> done) {
  Send(GuildRecommendRequest{}, [=](GuildRecommendResult& answer) {
    LoadingOff();
    // The list goes to the caller only, and the player's own guild data stays as it is.
    done(answer.GuildInfoList);
  });
}

void HalvenorNetworkManager::SendGuildSearchRequest(Text csID, Call<Guilds> done) {
  Send(GuildSearchRequest{.GuildCSID = csID}, [=](GuildSearchResult& answer) {
    LoadingOff();
    done(answer.SearchResultList);
  });
}

void HalvenorNetworkManager::SendGuildUserInfoListRequest(Text guildUID, Call<> done) {
  Send(GuildUserInfoListRequest{.GuildUID = guildUID}, [=](GuildUserInfoListResult& answer) {
    ApplyGuildUserInfoList(guildUID, answer);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendGuildUserInfos(Text guildUID, Call<> done) {
  // With a fresh list done runs at once, before this method returns, and no request is sent.
  // Callers must cope with both the immediate and the later call.
  if (MyGuild().IsGuildUserListFresh(guildUID)) return done();
  SendGuildUserInfoListRequest(guildUID, [done] {
    // Reset only after a successful fetch; if the request fails, the flag stays and the next call
    // tries again.
    MyGuild().IsGuildUserListForceUpdate = false;
    done();
  });
}

void HalvenorNetworkManager::SendGuildJoinRequest(Text guildUID, Call<bool> done) {
  Send(GuildJoinRequest{.GuildUID = guildUID}, [=](GuildJoinResult& answer) {
    LoadingOff();
    // An answer without guild info means the player is not in the guild yet, so nothing is applied
    // and done gets false.
    if (!answer.GuildInfo) return done(false);
    ApplyGuildJoin(answer.GuildInfo);
    done(true);
  });
}

void HalvenorNetworkManager::SendGuildJoinUserListRequest(Call<> done, Call<> failed) {
  const auto onAnswer = [done](GuildJoinUserListResult& answer) {
    MyGuild().JoinRquestPlayerList = answer.PlayerList;
    LoadingOff();
    done();
  };
  Send(GuildJoinUserListRequest{}, onAnswer, {.OnFail = AndThen(failed)});
}

void HalvenorNetworkManager::SendGuildJoinAcceptRequest(List<Text> uids, bool isAccept, Call<> done) {
  Send(GuildJoinAcceptRequest{.UserUIDList = uids, .IsAccept = isAccept}, [=](GuildJoinAcceptResult& answer) {
    LoadingOff();
    if (isAccept) {
      // Accepting can fail for single players, so the failed ones are passed along. Refusing works
      // on the sent uids alone.
      MyGuild().AcceptJoinRequests(uids, answer.FailedList);
    } else {
      MyGuild().RefuseJoinRequests(uids);
    }
    done();
  });
}

void HalvenorNetworkManager::SendGuildLeaveRequest(Call<> done) { Send(GuildLeaveRequest{}, LeaveThen(done)); }

void HalvenorNetworkManager::SendGuildDisbandRequest(Call<> done) { Send(GuildDisbandRequest{}, LeaveThen(done)); }

void HalvenorNetworkManager::SendGuildSendPostRequest(Text message, Call<> done) {
  Send(GuildSendPostRequest{.Message = message}, [=] {
    // The day's count is raised locally instead of being fetched again, so GuildUserInfo() must
    // not be null here.
    ++MyGuild().GuildUserInfo()->DailyPostCount;
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendGuildMessageBoardListRequest(Call<> done) {
  Send(GuildMessageBoardListRequest{}, [=](GuildMessageBoardListResult& answer) {
    LoadingOff();
    MyGuild().GuildBoardMessageInfoList = answer.GuildBoardMessageInfoList;
    done();
  });
}

void HalvenorNetworkManager::SendGuildAddMessageRequest(Text message, Call<> done) {
  const auto onAdded = [=] {
    LoadingOff();
    // The new message is added to the local board, which saves fetching the whole list again.
    MyGuild().AddGuildBaordMessage(message);
    done();
  };
  const auto onFail = [](RequestErrorType error) {
    // The daily limit gets its own message, and the general handling then runs for this error as
    // for the others.
    if (error == RequestErrorType::kGuildMessageDailyMax) ShowAlertMessage("ui_guild_messageboard_error_limit");
    RequestErrorProcess(error);
  };
  Send(GuildAddMessageRequest{.Message = message}, onAdded, {.OnFail = onFail});
}

// A member who has left meanwhile is gone just as well, so that refusal counts as a success.
void HalvenorNetworkManager::SendGuildUserKickRequest(Text uid, Call<> done) {
  // Kept as a named callback because both the answer and the failure handler below use it.
  const auto onKicked = [=] {
    ApplyGuildUserKick(uid);
    LoadingOff();
    done();
  };
  const auto onFail = [onKicked](RequestErrorType error) {
    // Returns before the general handling, so the player sees a normal removal and no error.
    if (error == RequestErrorType::kGuildManagementKickUserInvalidID) return onKicked();
    ErrorPolicy::RequestErrorProcess(error);
  };
  Send(GuildUserKickRequest{.UserUID = uid}, onKicked, {.OnFail = onFail});
}

void HalvenorNetworkManager::SendGuildLeaderDelegateRequest(Text uid, Call<> done) {
  const auto onHandedOver = [=] {
    // Leadership changes locally only once the server has agreed; a refusal goes to
    // TellIfMemberHasLeft and leaves the roles alone.
    MyGuild().LeaderDelegate(uid);
    LoadingOff();
    done();
  };
  Send(GuildLeaderDelegateRequest{.UserUID = uid}, onHandedOver, {.OnFail = TellIfMemberHasLeft});
}

void HalvenorNetworkManager::SendGuildElderAppointRequest(Text uid, bool isAppoint, Call<> done) {
  const auto onChanged = [=] {
    // Appointing and dismissing share this path, with isAppoint choosing the direction both in the
    // request and in the local update.
    MyGuild().EdlerAppoint(uid, isAppoint);
    LoadingOff();
    done();
  };
  Send(GuildElderAppointRequest{.UserUID = uid, .isAppoint = isAppoint}, onChanged, {.OnFail = TellIfMemberHasLeft});
}

}  // namespace game
