#include "net/api/Send.h"
#include "player/GuildManager.h"

namespace game {

using namespace protocol;

namespace {

// Makes the onAnswer of leaving and of disbanding, which end alike.
Call<> LeaveThen(Call<> done) {
  return [done] {
    LoadingOff();
    MyGuild().IsGuildUserListForceUpdate = true;
    MyGuild().LeaveGuildProcess();
    done();
  };
}

void Enter(const Ref<GuildInfo>& guild, bool isLeader) {
  MyGuild().GuildInfo = guild;
  MyGuild().InitGuildUserInfos(guild, isLeader);
}

// However young the kept list is, it must not stand beside a count that has moved on.
void ExpireOwnMemberListIfCountDiffers(const GuildInfo& guild) {
  const auto* members = MyGuild().GetGuildUserInfoList(guild.UID);
  if (members && std::ssize(*members) != guild.MemberCount) MyGuild().IsGuildUserListForceUpdate = true;
}

// Nothing else tells a member what others have done meanwhile: who has come or gone, and what his own position is.
void FollowOwnMemberList(const List<Ref<GuildUserInfo>>& memberships) {
  GuildInfo& guild = *MyGuild().GuildInfo;
  guild.MemberUIDs.clear();
  for (const auto& membership : memberships) {
    guild.MemberUIDs.push_back(membership->UID);
    if (membership->UID == Player().UserUID) MyGuild().GuildUserInfo()->GuildPosition = membership->GuildPosition;
  }
  guild.MemberCount = static_cast<int>(memberships.size());
  if (!MyGuild().MayDo(GuildAction::kAnswerApplications)) MyGuild().JoinRquestPlayerList.clear();
}

// The Fail of giving a position to a member, who may have left since the list was fetched.
void TellIfMemberHasLeft(RequestErrorType error) {
  if (error == RequestErrorType::kGuildManagementKickUserInvalidID) {
    MyGuild().IsGuildUserListForceUpdate = true;
    ErrorPolicy::ShowAlertMessage("ui_guild_member_has_left");
  }
  ErrorPolicy::RequestErrorProcess(error);
}

}  // namespace

void HalvenorNetworkManager::SendGuildUserInfoRequest(Call<> done) {
  Send(GuildUserInfoRequest{}, [=](GuildUserInfoResult& answer) {
    const auto& membership = answer.GuildUserInfo;
    MyGuild().GuildUserInfo() = membership ? membership : MakeRef<GuildUserInfo>();
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendGuildInfoRequest(Call<> done) {
  Send(GuildInfoRequest{}, [=](GuildInfoResult& answer) {
    MyGuild().GuildInfo = answer.GuildInfo;
    MyGuild().UpdateClientGuildInfo(answer.GuildInfo);
    if (answer.GuildInfo) ExpireOwnMemberListIfCountDiffers(*answer.GuildInfo);
    MyGuild().IsGuildRankForceUpdate = true;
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
    Enter(answer.GuildInfo, true);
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
    MyGuild().IsGuildRankForceUpdate = true;
    done();
  });
}

void HalvenorNetworkManager::SendGuildRecommendRequest(Call<Guilds> done) {
  Send(GuildRecommendRequest{}, [=](GuildRecommendResult& answer) {
    LoadingOff();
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
    MyGuild().UpdateGuildUserInfos(guildUID, answer.playerInfoList, answer.GuildUserInfoList);
    if (MyGuild().GuildInfo && MyGuild().GuildInfo->UID == guildUID) FollowOwnMemberList(answer.GuildUserInfoList);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendGuildUserInfos(Text guildUID, Call<> done) {
  if (MyGuild().IsGuildUserListFresh(guildUID)) return done();
  SendGuildUserInfoListRequest(guildUID, [done] {
    MyGuild().IsGuildUserListForceUpdate = false;
    done();
  });
}

void HalvenorNetworkManager::SendGuildJoinRequest(Text guildUID, Call<bool> done) {
  Send(GuildJoinRequest{.GuildUID = guildUID}, [=](GuildJoinResult& answer) {
    LoadingOff();
    if (!answer.GuildInfo) return done(false);
    Enter(answer.GuildInfo, false);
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
    MyGuild().AddGuildBaordMessage(message);
    done();
  };
  const auto onFail = [](RequestErrorType error) {
    if (error == RequestErrorType::kGuildMessageDailyMax) ShowAlertMessage("ui_guild_messageboard_error_limit");
    RequestErrorProcess(error);
  };
  Send(GuildAddMessageRequest{.Message = message}, onAdded, {.OnFail = onFail});
}

// A member who has left meanwhile is gone just as well, so that refusal counts as a success.
void HalvenorNetworkManager::SendGuildUserKickRequest(Text uid, Call<> done) {
  const auto onKicked = [=] {
    MyGuild().KickUser(uid);
    MyGuild().IsGuildUserListForceUpdate = true;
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
  const auto onHandedOver = [=] {
    MyGuild().LeaderDelegate(uid);
    LoadingOff();
    done();
  };
  Send(GuildLeaderDelegateRequest{.UserUID = uid}, onHandedOver, {.OnFail = TellIfMemberHasLeft});
}

void HalvenorNetworkManager::SendGuildElderAppointRequest(Text uid, bool isAppoint, Call<> done) {
  const auto onChanged = [=] {
    MyGuild().EdlerAppoint(uid, isAppoint);
    LoadingOff();
    done();
  };
  Send(GuildElderAppointRequest{.UserUID = uid, .isAppoint = isAppoint}, onChanged, {.OnFail = TellIfMemberHasLeft});
}

}  // namespace game
