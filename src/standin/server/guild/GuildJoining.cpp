#include "standin/server/Answers.h"
#include "standin/server/Players.h"
#include "standin/server/guild/Guilds.h"
#include "standin/server/simulated/SimulatedGuilds.h"

namespace game::server {

using namespace protocol;

namespace {

constexpr std::size_t kMostRecommended = 30;

// A client without a guild asks this from time to time, to learn whether an application was accepted.
GuildUserInfoResult GetGuildUserInfo(Turn& turn, const GuildUserInfoRequest&) {
  AnswerApplicationsToSimulatedLeaders(turn);
  Membership(turn);
  return {.GuildUserInfo = turn.Player.GuildUserInfo};
}

// A player who has to wait after leaving a guild can already look for the next one.
GuildRecommendResult GuildRecommend(Turn& turn, const GuildRecommendRequest&) {
  GuildRecommendResult result;
  for (const auto& guild : turn.Records.ReadAll<Guild>()) {
    if (AdmissionRefusal(turn, turn.Mine, *guild->Info) != Reason::kNoError) continue;
    result.GuildInfoList.push_back(guild->Info);
    if (result.GuildInfoList.size() == kMostRecommended) break;
  }
  return result;
}

GuildSearchResult GuildSearch(Turn& turn, const GuildSearchRequest& request) {
  const auto guild = turn.Records.Read<Guild>(request.GuildCSID);
  if (!guild || guild->Info->IsDisband) return {};
  return {.SearchResultList = {guild->Info}};
}

void Apply(Turn& turn, Guild& guild) {
  auto& applications = OpenApplications(turn, guild);
  Require(!FindBy(applications, &GuildApplication::UID, turn.Player.UID), Reason::kGuildJoinAlreadyRequested);
  Require(std::ssize(applications) < turn.Constants.GuildJoinReceiveMax, Reason::kGuildJoinTargetRequestMax);
  CountInfo& applied = *turn.Player.GuildJoinRequestCountInfo;
  if (turn.IsNewDay(applied.LastCheckTime)) applied = {};
  Require(applied.Count < turn.Constants.GuildJoinRequestDailyMax, Reason::kGuildJoinRequestMax);
  applied = {.LastCheckTime = turn.Now, .Count = applied.Count + 1};
  applications.push_back(MakeRef(GuildApplication{turn.Player.UID, turn.Now}));
}

GuildJoinResult GuildJoin(Turn& turn, const GuildJoinRequest& request) {
  Require(!!turn.Records.Read<Guild>(request.GuildUID), Reason::kGuildInvalidID);
  Guild& guild = turn.Records.Change<Guild>(request.GuildUID);
  const Reason refusal = JoinRefusal(turn, turn.Mine, *guild.Info);
  Require(refusal == Reason::kNoError, refusal);
  if (guild.Info->JoinType == GuildJoinType::Approve) {
    Apply(turn, guild);
    return {};
  }
  AddMember(turn, guild, turn.Player.UID);
  return {.GuildInfo = guild.Info};
}

// An elder who was dismissed or sent away meanwhile still asks for the list, so he gets an empty one and no refusal.
GuildJoinUserListResult GuildJoinUserList(Turn& turn, const GuildJoinUserListRequest&) {
  if (!HasGuild(turn.Mine) || !IsAllowed(Membership(turn).GuildPosition, GuildAction::kAnswerApplications)) return {};
  Guild& guild = MyGuild(turn);
  LetSimulatedPlayersApply(turn, guild);
  GuildJoinUserListResult result;
  for (const auto& application : OpenApplications(turn, guild)) {
    result.PlayerList.push_back(PlayerOf(turn.Data, *turn.All().Find(application->UID)));
  }
  return result;
}

// An application that cannot be accepted fails alone, and stays for as long as it has not expired.
GuildJoinAcceptResult GuildJoinAccept(Turn& turn, const GuildJoinAcceptRequest& request) {
  Guild& guild = MyGuild(turn, GuildAction::kAnswerApplications);
  auto& applications = OpenApplications(turn, guild);
  GuildJoinAcceptResult result;
  for (const Text& uid : request.UserUIDList) {
    if (!request.IsAccept) {
      RemoveBy(applications, &GuildApplication::UID, uid);
    } else if (!AcceptApplication(turn, guild, uid)) {
      result.FailedList.push_back(uid);
    }
  }
  return result;
}

// A player who was sent away meanwhile has what he asks for.
GuildLeaveResult GuildLeave(Turn& turn, const GuildLeaveRequest&) {
  if (HasGuild(turn.Mine)) RemoveMember(turn, MyGuild(turn, GuildAction::kLeave), turn.Player.UID);
  return {};
}

const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(GetGuildUserInfo);
  answers.On(GuildRecommend);
  answers.On(GuildSearch);
  answers.On(GuildJoin);
  answers.On(GuildJoinUserList);
  answers.On(GuildJoinAccept);
  answers.On(GuildLeave);
});

}  // namespace
}  // namespace game::server
