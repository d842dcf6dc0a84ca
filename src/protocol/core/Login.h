#pragma once

#include "protocol/Types.h"
#include "protocol/battle/Bounty.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/InfiniteDungeon.h"
#include "protocol/battle/InstanceDungeon.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/battle/SubCampaign.h"
#include "protocol/core/Option.h"
#include "protocol/core/Platform.h"
#include "protocol/core/Records.h"
#include "protocol/growth/AD.h"
#include "protocol/growth/Attendance.h"
#include "protocol/growth/CharacterShop.h"
#include "protocol/growth/Encyclopedia.h"
#include "protocol/growth/Event.h"
#include "protocol/growth/Facility.h"
#include "protocol/growth/Friend.h"
#include "protocol/growth/Guild.h"
#include "protocol/growth/Mission.h"
#include "protocol/growth/Pass.h"
#include "protocol/growth/Ranking.h"
#include "protocol/growth/SyncCenter.h"
#include "protocol/growth/Training.h"

namespace protocol {

struct UserLoginRequestMessage {
  static constexpr MessageType kMessageType{103};
  using Result = struct UserLoginResultMessage;
  Text ID{};
  Text Password{};
  DevicePlatformType Platform{};
  Text DeviceID{};
  Text Region{};
  Ref<protocol::PlatformInfo> PlatformInfo{};
  Text Version{};
  std::int32_t ServerIndex{};
};

struct UserLoginResultMessage {
  static constexpr MessageType kMessageType{104};
  Text UID{};
  PlatformType Platform{};
  Text SessionKey{};
  Unnamed Unnamed4{};
  DateTime JoinDate{};
  DateTime ServerTime{};
  Text Nickname{};
  Text ProfileImage{};
  std::int32_t NicknameChnageCount{};
  bool ProfilePrivate{};
  Text CSID{};
  DateTime ProfileChangeAvailableTime{};
  List<Ref<ItemInfo>> ItemInfos{};
  List<Ref<GameCharacterInfo>> CharacterInfos{};
  List<Ref<OptionInfo>> OptionInfos{};
  List<Ref<DeckInfo>> DeckList{};
  std::int32_t LastClearedStage{};
  std::int32_t Level{};
  Ref<PlayLogInfo> LastPlayLog{};
  DateTime LastAutoBattleRewardClaimTime{};
  DateTime LastAutoBattleRewardRandomClaimTime{};
  Ref<CountInfo> AutoBattleQuickCountInfo{};
  List<std::int32_t> ReceivedMileageReward{};  // MileageID of each reward taken on this track
  std::int32_t CharacterInven{};
  List<Ref<TrainingSlotInfo>> TrainingSlotList{};
  List<Ref<FacilityInfo>> FacilityList{};
  Ref<protocol::BountyInfo> BountyInfo{};
  Ref<protocol::EncyclopediaInfo> EncyclopediaInfo{};
  Ref<protocol::InfiniteDungeonInfo> InfiniteDungeonInfo{};
  List<Ref<SubCampaignChapterInfo>> SubCampaignChapterInfoList{};
  List<Ref<MissionGroupInfo>> MissionGroupInfoList{};
  Ref<protocol::LifeSendInfo> LifeSendInfo{};
  Ref<CountInfo> LifeReceiveCountInfo{};
  Ref<CountInfo> FriendRequestCountInfo{};
  List<Ref<RankingFirstAchieveInfo>> RankingFirstAchieveRewardRecevedList{};
  List<Ref<AttendanceInfo>> AttendanceList{};
  List<Ref<PassInfo>> PassList{};
  List<Ref<SyncCenterSlotInfo>> LevelSyncList{};
  std::int32_t SyncCenterCardUnlcokCount{};
  std::int32_t SyncCenterCashUnlockCount{};
  Unnamed Unnamed41{};
  List<Ref<EventInfo>> EventList{};
  List<Ref<InstanceDungeonInfo>> InstanceDungeonList{};
  List<Ref<CharacterShopMileageInfo>> CharacterShopMileageList{};
  HalvenorServerType Server{};
  std::int32_t ServerIndex{};
  Ref<SyncCenterResonatingLevelInfo> ResonatingLevelInfo{};
  Ref<CountInfo> GuildJoinRequestCountInfo{};
  Ref<protocol::GuildUserInfo> GuildUserInfo{};
  Text GuildName{};
  std::int32_t GuildEmblemIndex{};
  List<Ref<ADCountInfo>> ADCountInfos{};
};

}  // namespace protocol
