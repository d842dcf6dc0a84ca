#pragma once

#include <string>
#include <string_view>

#include "core/DateTime.h"
#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "core/Singleton.h"
#include "core/Text.h"
#include "model/GuildRules.h"
#include "protocol/growth/Guild.h"
#include "protocol/growth/GuildHunt.h"

namespace protocol {
struct MissionPointInfo;
struct PlayerInfo;
}  // namespace protocol

namespace game {

// A member of a guild as lists show him.
struct UIGuildUserInfoData {
  Ref<protocol::PlayerInfo> PlayerInfo;
  Ref<protocol::GuildUserInfo> GuildUserInfo;
};

// The player's guild. His own membership, the guild's name and its emblem stand in the player's state.
class GuildManager : public TMonoSingleton<GuildManager> {
 public:
  static constexpr int kBaseHuntID = 1;

  // An answer of the server, and when it came.
  template <class T>
  struct Fetched {
    DateTime Time;
    List<T> Entries;
  };

  Ref<protocol::GuildInfo> GuildInfo;  // empty without a guild, and until the guild was asked for
  List<Ref<protocol::PlayerInfo>> JoinRquestPlayerList;
  List<Ref<protocol::GuildBoardMessageInfo>> GuildBoardMessageInfoList;
  List<Ref<protocol::GuildHuntInfo>> GuildHuntInfos;
  OrderedMap<int, List<Ref<protocol::GuildHuntPlayInfo>>> MyGuildHuntInfoDict;  // by hunt
  Fetched<Ref<protocol::GuildInfo>> GuildRankInfosTuple;
  Fetched<Ref<protocol::GuildHuntPlayInfo>> GuildUserRankInfosTuple;
  Ref<protocol::GuildHuntInfo> CurrentGuildHuntInfo;
  int CurrentRank = 0;  // from 0; -1 for a guild without damage
  // Set when the lists have to be asked for again, however young they are.
  bool IsGuildRankForceUpdate = true;
  bool IsGuildUserListForceUpdate = true;
  bool IsGuildUserRankForceUpdate = true;

  const Ref<protocol::GuildUserInfo>& GuildUserInfo() const;  // the player's own membership
  bool HasGuild() const;
  bool MayDo(GuildAction action) const;  // by the player's own position
  bool IsMyGuildUser(std::string_view uid) const;

  // nullptr when the guild's members were never asked for.
  const List<Ref<UIGuildUserInfoData>>* GetGuildUserInfoList(std::string_view guildUID) const;
  Ref<UIGuildUserInfoData> GetMyGuildUserInfo(std::string_view uid) const;
  void UpdateGuildUserInfos(const std::string& guildUID, const List<Ref<protocol::PlayerInfo>>& players,
                            const List<Ref<protocol::GuildUserInfo>>& memberships);
  // Whether the known list is young enough to be shown without asking the server.
  bool IsGuildUserListFresh(std::string_view guildUID) const;
  bool IsGuildRankListFresh() const;
  bool IsGuildUserRankListFresh() const;

  void LeaveGuildProcess();
  void InitGuildUserInfos(const Ref<protocol::GuildInfo>& guild, bool isLeader);
  void UpdateClientGuildInfo(const Ref<protocol::GuildInfo>& guild);
  // Called after the applications of these players were answered. Those who could not be accepted go on waiting.
  void AcceptJoinRequests(const List<Text>& uids, const List<Text>& failedUids);
  void RefuseJoinRequests(const List<Text>& uids);
  void KickUser(std::string_view uid);
  void EdlerAppoint(std::string_view uid, bool isAppoint);
  void LeaderDelegate(std::string_view uid);
  void AddGuildBaordMessage(const std::string& message);
  void UpdateContribution(const Ref<protocol::MissionPointInfo>& missionPoint);

  void UpdateGuildHuntInfo(List<Ref<protocol::GuildHuntInfo>> hunts,
                           OrderedMap<int, List<Ref<protocol::GuildHuntPlayInfo>>> myHunts);
  void SetCurrentHunt(int huntID);
  Ref<protocol::GuildHuntCountInfo> GetHuntCount(int huntID) const;
  // Counts one more attempt at the current hunt.
  void IncreaseHuntCount();
  void SetGuildRankList(int myRank, List<Ref<protocol::GuildInfo>> guilds);
  void UpdateUsrRankInfos(List<Ref<protocol::GuildHuntPlayInfo>> rankings);

 private:
  void SetPosition(std::string_view uid, protocol::GuildPosition position);
  List<Ref<UIGuildUserInfoData>>* MyMembers();
  void RefreshDailyCounters();

  OrderedMap<std::string, Fetched<Ref<UIGuildUserInfoData>>> m_guildUserInfoDict;  // by guild
};

// The player's guild, for all code above it.
inline GuildManager& MyGuild() { return *GuildManager::Instance(); }

}  // namespace game
