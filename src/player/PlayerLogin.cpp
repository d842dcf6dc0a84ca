/*
 * Takes a login answer over into the ClientDataManager. ApplyLogin is the way in: it forgets the
 * former account if the UID or the server differs, starts the level sync and guild managers
 * afresh, sets the server's clock and then stores the answer in four steps. The order counts,
 * since later steps use what earlier ones have set, such as the clock, the characters or the
 * cleared stage. Several records that may be absent from the answer are replaced by new ones, so
 * that their readers need no test.
 */
#include <algorithm>

#include "core/Records.h"
#include "core/TimeUtility.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/LevelSyncManager.h"
#include "player/LocalChanges.h"
#include "player/PassManager.h"
#include "protocol/core/Login.h"

namespace game {
namespace {

constexpr std::string_view kDefaultPortrait = "101";

template <class Manager>
void StartAfresh() {
  // A manager that was not created stays absent, so a program that runs without it does not gain
  // one here.
  if (!Manager::Instance()) return;
  Manager::Destroy();
  Manager::Create();
}

// Makes a record that everybody reads without asking whether it is there.
template <class Record>
Ref<Record> OrNew(Ref<Record> record) {
  // A record that is present is handed on as the same object, not as a copy; null becomes a
  // default one.
  return record ? std::move(record) : MakeRef<Record>();
}

}  // namespace

// A login does not bring what is asked for on demand, so the former account's would stay.
void ClientDataManager::ForgetFormerAccount() {
  // These managers are replaced whole, while the fields below are emptied one by one. A new field
  // that the login answer does not fill needs a line here too, or it survives a change of account.
  StartAfresh<PassManager>();
  StartAfresh<ArenaManager>();
  StartAfresh<InstanceDungeonManager>();
  m_playerInfo = {};
  m_battleResultMissions = {};
  PlayLog = {};
  DispatchInfo = {};
  DispatchCharacters = {};
  ExpEncyclopedia = 0;
  IsEncyclopediaLevelUp = false;
  CharacterShopList = {};
  ShopList = {};
  PostInfos = {};
  FriendPlayerInfos = {};
  FriendRelationshipInfos = {};
  FriendRecommendList = {};
  FriendRequestList = {};
  PlayerInfoAddRequests = {};
  RankingFirstAchieveInfoList = {};
  RankingFirstPlayerList = {};
  RankingFirstAchieveInfoDict = {};
  RankingInfoDict = {};
  RankingPlayerDict = {};
}

void ClientDataManager::ApplyLogin(const protocol::UserLoginResultMessage& answer) {
  // Compared before ApplyAccount overwrites both fields. The same account logging in again keeps
  // its friends, posts and rankings, while the same UID on another server counts as another
  // account.
  if (answer.UID != UserUID || answer.ServerIndex != ServerIndex) ForgetFormerAccount();
  LevelUpRewards.clear();                             // the login's answer counts these rewards already
  StartAfresh<LevelSyncManager>();                    // holds the characters of the last login
  StartAfresh<GuildManager>();                        // may hold hunts and applicants of an earlier day
  TimeUtility::SetServerBaseTime(answer.ServerTime);  // everything below compares times with the server's
  ApplyAccount(answer);
  ApplyGoods(answer);
  ApplyProgress(answer);
  ApplyCounters(answer);
}

void ClientDataManager::ApplyAccount(const protocol::UserLoginResultMessage& answer) {
  PlatformInfo->PlatformType = answer.Platform;
  LastSessionKey = answer.SessionKey;
  JoinDate = answer.JoinDate;
  UserUID = answer.UID;
  Level = answer.Level;
  Nickname = answer.Nickname;
  NicknameChangeCount = answer.NicknameChnageCount;
  CSID = answer.CSID;
  // An empty image and "0" both count as no portrait and become "101", while "205" would be kept
  // as it is.
  const bool hasPortrait = !answer.ProfileImage.IsEmpty() && answer.ProfileImage != "0";
  ProfileImage = hasPortrait ? answer.ProfileImage.Str() : std::string(kDefaultPortrait);
  ProfilePrivate = answer.ProfilePrivate;
  ProfileChangeAvailableTime = answer.ProfileChangeAvailableTime;
  OptionInfos = answer.OptionInfos;
  ServerIndex = answer.ServerIndex;
  GuildEmblemIndex = answer.GuildEmblemIndex;
  GuildName = answer.GuildName;
  GuildUserInfo = OrNew(answer.GuildUserInfo);
}

void ClientDataManager::ApplyGoods(const protocol::UserLoginResultMessage& answer) {
  InitializeItems(answer.ItemInfos);
  // Emptied before the loop, so that nothing of an earlier login remains when this answer's
  // characters are added.
  TempCharacterInfos.clear();
  LastCheckedCharacterLevelDict.Clear();
  for (const auto& character : answer.CharacterInfos) AddCharacter(character);
  CharacterInven = answer.CharacterInven;
  FacilityList = answer.FacilityList;
  EncyclopediaInfo = OrNew(answer.EncyclopediaInfo);
  // Comes last, because it reads the level from EncyclopediaInfo and marks the characters in
  // TempCharacterInfos, so both must be in place.
  UpdateEncyclopediaBuffValueDict();
}

void ClientDataManager::ApplyProgress(const protocol::UserLoginResultMessage& answer) {
  LastClearedStage = answer.LastClearedStage;
  UpdateCurrentStageInofs();
  PassList = answer.PassList;  // set after the stage, which raises the gauges: the server's count holds
  // The pointer is used without a test, so the program must have created a PassManager before the
  // login. StartAfresh puts a new one in place of the old, so a change of account does not break
  // this.
  PassManager::Instance()->InitLogin();
  DeckList = answer.DeckList;
  // Decks of one Type keep the order in which the server sent them: Types 3, 1, 3 become 1, 3, 3
  // with the two decks of Type 3 in their former order.
  std::stable_sort(DeckList.begin(), DeckList.end(), [](const auto& a, const auto& b) { return a->Type < b->Type; });
  BountyInfo = OrNew(answer.BountyInfo);
  RefreshBountyInfoCount();
  SubCampaignChapterInfoList = answer.SubCampaignChapterInfoList;
  InfiniteDungeonInfo = OrNew(answer.InfiniteDungeonInfo);
  RefreshInfiniteDungeonTicket();
  InstanceDungeonList = answer.InstanceDungeonList;
  MissionGroupInfoList = answer.MissionGroupInfoList;
  AttendanceList = answer.AttendanceList;
  EventList = answer.EventList;
  RankingFirstAchieveRewardRecevedList = answer.RankingFirstAchieveRewardRecevedList;
  LevelSyncList = answer.LevelSyncList;
  SyncCenterCardUnlcokCount = answer.SyncCenterCardUnlcokCount;
  SyncCenterCashUnlockCount = answer.SyncCenterCashUnlockCount;
  ResonatingLevelInfo = answer.ResonatingLevelInfo;
}

void ClientDataManager::ApplyCounters(const protocol::UserLoginResultMessage& answer) {
  LastAutoBattleRewardClaimTime = answer.LastAutoBattleRewardClaimTime;
  AutoBattleQuickCountInfo = OrNew(answer.AutoBattleQuickCountInfo);
  // OrNew has just made sure that there is a record to dereference, even if the answer brought
  // none.
  RefreshDailyResetCountInfo(*AutoBattleQuickCountInfo);
  ReceivedMileageReward = answer.ReceivedMileageReward;
  CharacterShopMileageList = answer.CharacterShopMileageList;
  LifeSendInfo = answer.LifeSendInfo;
  if (!LifeSendInfo) {
    // A plain OrNew would leave LastSendTime at its default. The time taken here is right only
    // because ApplyLogin has set the server's clock before.
    LifeSendInfo = MakeRef(protocol::LifeSendInfo{.LastSendTime = TimeUtility::ServerBaseUtcNow()});
  }
  LifeReceiveCountInfo = OrNew(answer.LifeReceiveCountInfo);
  FriendRequestCountInfo = OrNew(answer.FriendRequestCountInfo);
  GuildJoinRequestCountInfo = OrNew(answer.GuildJoinRequestCountInfo);
  ADCountInfos = answer.ADCountInfos;
}

}  // namespace game
