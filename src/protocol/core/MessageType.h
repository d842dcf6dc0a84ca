#pragma once

#include "protocol/Battle.h"
#include "protocol/Codec.h"
#include "protocol/Core.h"
#include "protocol/Enum.h"
#include "protocol/Growth.h"

namespace protocol {

template <Message M>
inline constexpr auto kNumber = static_cast<std::int32_t>(M::kMessageType);

// The names of all message numbers. A number stands beside its message; those without a message here stand in this
// list. The request and the result of dismantling equipment share their number.
#define MESSAGE_TYPE_MEMBERS(MEMBER)                                                                   \
  MEMBER(kInvalid, 0)                                                                                  \
  /* Account */                                                                                        \
  MEMBER(kUserJoinRequest, kNumber<UserJoinRequestMessage>)                                            \
  MEMBER(kUserJoinResult, kNumber<UserJoinResultMessage>)                                              \
  MEMBER(kUserLoginRequest, kNumber<UserLoginRequestMessage>)                                          \
  MEMBER(kUserLoginResult, kNumber<UserLoginResultMessage>)                                            \
  MEMBER(kUserReloginRequest, kNumber<UserReloginRequestMessage>)                                      \
  MEMBER(kUserReloginResult, kNumber<UserReloginResultMessage>)                                        \
  MEMBER(kUserSetProfileRequest, kNumber<UserSetProfileRequestMessage>)                                \
  MEMBER(kUserSetProfileResult, kNumber<UserSetProfileResultMessage>)                                  \
  MEMBER(kUserDeleteRequest, kNumber<UserDeleteRequestMessage>)                                        \
  MEMBER(kUserDeleteResult, kNumber<UserDeleteResultMessage>)                                          \
  /* Characters */                                                                                     \
  MEMBER(kCharacterLevelUpRequest, kNumber<CharacterLevelUpReqeust>)                                   \
  MEMBER(kCharacterLevelUpResult, kNumber<CharacterLevelUpResult>)                                     \
  MEMBER(kCharacterStrengthenRequest, kNumber<CharacterStrengthenReqeust>)                             \
  MEMBER(kCharacterStrengthenResult, kNumber<CharacterStrengthenResult>)                               \
  MEMBER(kCharacterDismantleRequest, kNumber<CharacterDismantleReqeust>)                               \
  MEMBER(kCharacterDismantleResult, kNumber<CharacterDismantleResult>)                                 \
  MEMBER(kCharacterInvenIncreaseRequest, kNumber<CharacterInvenIncreaseReqeust>)                       \
  MEMBER(kCharacterInvenIncreaseResult, kNumber<CharacterInvenIncreaseResult>)                         \
  MEMBER(kCharacterResetRequest, kNumber<CharacterResetReqeust>)                                       \
  MEMBER(kCharacterResetResult, kNumber<CharacterResetResult>)                                         \
  MEMBER(kCharacterRevertRequest, kNumber<CharacterRevertReqeust>)                                     \
  MEMBER(kCharacterRevertResult, kNumber<CharacterRevertResult>)                                       \
  /* Equipment */                                                                                      \
  MEMBER(kEquipmentEquipRequest, kNumber<EquipmentEquipReqeust>)                                       \
  MEMBER(kEquipmentEquipResult, kNumber<EquipmentEquipResult>)                                         \
  MEMBER(kEquipmentStrengthenRequest, kNumber<EquipmentStrengthenReqeust>)                             \
  MEMBER(kEquipmentStrengthenResult, kNumber<EquipmentStrengthenResult>)                               \
  MEMBER(kEquipmentDismantleRequest, kNumber<EquipmentDismantleReqeust>)                               \
  MEMBER(kEquipmentDismantleResult, kNumber<EquipmentDismantleResult>)                                 \
  /* Sign-in platforms */                                                                              \
  MEMBER(kPlatformJoinRequest, kNumber<PlatformJoinRequestMessage>)                                    \
  MEMBER(kPlatformJoinResult, kNumber<PlatformJoinResultMessage>)                                      \
  MEMBER(kPlatformFriendInfoRequest, 509)                                                              \
  MEMBER(kPlatformFriendsInfoResult, 510)                                                              \
  MEMBER(kPlatformLoadAccountRequest, kNumber<PlatformLoadAccountRequestMessage>)                      \
  MEMBER(kPlatformLoadAccountResult, kNumber<PlatformLoadAccountResultMessage>)                        \
  MEMBER(kPlatformSignOutRequest, kNumber<PlatformSignOutRequestMessage>)                              \
  MEMBER(kPlatformSignOutResult, kNumber<PlatformSignOutResultMessage>)                                \
  MEMBER(kPlatformSendLifeRequest, 517)                                                                \
  MEMBER(kPlatformSendLifeResult, 518)                                                                 \
  MEMBER(kPlatformInviteRequest, 519)                                                                  \
  MEMBER(kPlatformInviteResult, 520)                                                                   \
  MEMBER(kPlatformChangeRequest, kNumber<PlatformChangeRequestMessage>)                                \
  MEMBER(kPlatformChangeResult, kNumber<PlatformChangeResultMessage>)                                  \
  MEMBER(kPlatformCheckRequest, kNumber<PlatformCheckRequestMessage>)                                  \
  MEMBER(kPlatformCheckResult, kNumber<PlatformCheckResultMessage>)                                    \
  /* Mail */                                                                                           \
  MEMBER(kPostReceiveRequest, kNumber<PostReceiveRequestMessage>)                                      \
  MEMBER(kPostReceiveResult, kNumber<PostReceiveResultMessage>)                                        \
  MEMBER(kPostDataRequest, kNumber<PostDataRequestMessage>)                                            \
  MEMBER(kPostDataResult, kNumber<PostDataResultMessage>)                                              \
  MEMBER(kPostRemoveRequest, kNumber<PostRemoveRequestMessage>)                                        \
  MEMBER(kPostRemoveResult, kNumber<PostRemoveResultMessage>)                                          \
  /* Options */                                                                                        \
  MEMBER(kOptionSettingRequest, kNumber<OptionSettingRequest>)                                         \
  MEMBER(kOptionSettingResult, kNumber<OptionSettingResult>)                                           \
  /* Campaign chapters */                                                                              \
  MEMBER(kChapterStartRequest, kNumber<ChapterStartReqeust>)                                           \
  MEMBER(kChapterStartResult, kNumber<ChapterStartResult>)                                             \
  MEMBER(kChapterFinishRequest, kNumber<ChapterFinishRequest>)                                         \
  MEMBER(kChapterFinishResult, kNumber<ChapterFinishResult>)                                           \
  MEMBER(kChapterPlayStatusRequest, kNumber<ChapterPlayStatusRequest>)                                 \
  MEMBER(kChapterPlayStatusResult, kNumber<ChapterPlayStatusResult>)                                   \
  MEMBER(kChapterAutoBattleRewardRequest, kNumber<ChapterAutoBattleRewardRequest>)                     \
  MEMBER(kChapterAutoBattleRewardResult, kNumber<ChapterAutoBattleRewardResult>)                       \
  MEMBER(kChapterPlayLogRequest, kNumber<ChapterPlayLogRequest>)                                       \
  MEMBER(kChapterPlayLogResult, kNumber<ChapterPlayLogResult>)                                         \
  MEMBER(kChapterMultiPartyFinishRequest, kNumber<ChapterMultiPartyFinishRequest>)                     \
  MEMBER(kChapterMultiPartyFinishResult, kNumber<ChapterMultiPartyFinishResult>)                       \
  /* Parties */                                                                                        \
  MEMBER(kDeckSaveRequest, kNumber<DeckSaveRequest>)                                                   \
  MEMBER(kDeckSaveResult, kNumber<DeckSaveResult>)                                                     \
  MEMBER(kDeckUnlockRequest, kNumber<DeckUnlockRequest>)                                               \
  MEMBER(kDeckUnlockResult, kNumber<DeckUnlockResult>)                                                 \
  /* Character shop */                                                                                 \
  MEMBER(kCharacterShopInfoRequest, kNumber<CharacterShopInfoRequest>)                                 \
  MEMBER(kCharacterShopInfoResult, kNumber<CharacterShopInfoResult>)                                   \
  MEMBER(kCharacterShopBuyRequest, kNumber<CharacterShopBuyRequest>)                                   \
  MEMBER(kCharacterShopBuyResult, kNumber<CharacterShopBuyResult>)                                     \
  MEMBER(kCharacterShopMileageRewardRequest, kNumber<CharacterShopMileageRewardRequest>)               \
  MEMBER(kCharacterShopMileageRewardResult, kNumber<CharacterShopMileageRewardResult>)                 \
  /* Item shop */                                                                                      \
  MEMBER(kShopInfoRequest, kNumber<ShopInfoRequest>)                                                   \
  MEMBER(kShopInfoResult, kNumber<ShopInfoResult>)                                                     \
  MEMBER(kShopBuyRequest, kNumber<ShopBuyRequest>)                                                     \
  MEMBER(kShopBuyResult, kNumber<ShopBuyResult>)                                                       \
  /* Mileage */                                                                                        \
  MEMBER(kMileageRewardReqeust, kNumber<MileageRewardReqeust>)                                         \
  MEMBER(kMileageRewardResult, kNumber<MileageRewardResult>)                                           \
  /* Training */                                                                                       \
  MEMBER(kTrainingSlotBuyRequest, kNumber<TrainingSlotBuyReqeust>)                                     \
  MEMBER(kTrainingSlotBuyResult, kNumber<TrainingSlotBuyResult>)                                       \
  MEMBER(kTrainingSlotUpdateRequest, kNumber<TrainingSlotUpdateReqeust>)                               \
  MEMBER(kTrainingSlotUpdateResult, kNumber<TrainingSlotUpdateResult>)                                 \
  /* Facilities */                                                                                     \
  MEMBER(kFacilityLevelUpRequest, kNumber<FacilityLevelUpRequest>)                                     \
  MEMBER(kFacilityLevelUpResult, kNumber<FacilityLevelUpResult>)                                       \
  MEMBER(kFacilityPerkLevelUpRequest, kNumber<FacilityPerkLevelUpRequest>)                             \
  MEMBER(kFacilityPerkLevelUpResult, kNumber<FacilityPerkLevelUpResult>)                               \
  /* Dispatch */                                                                                       \
  MEMBER(kDispatchInfoRequest, kNumber<DispatchInfoRequest>)                                           \
  MEMBER(kDispatchInfoResult, kNumber<DispatchInfoResult>)                                             \
  MEMBER(kDispatchStartRequest, kNumber<DispatchStartRequest>)                                         \
  MEMBER(kDispatchStartResult, kNumber<DispatchStartResult>)                                           \
  MEMBER(kDispatchFinishRequest, kNumber<DispatchFinishRequest>)                                       \
  MEMBER(kDispatchFinishResult, kNumber<DispatchFinishResult>)                                         \
  /* Friends */                                                                                        \
  MEMBER(kFriendSearchReqeust, kNumber<FriendSearchReqeust>)                                           \
  MEMBER(kFriendSearchResult, kNumber<FriendSearchResult>)                                             \
  MEMBER(kFriendAddRequest, kNumber<FriendAddRequest>)                                                 \
  MEMBER(kFriendAddResult, kNumber<FriendAddResult>)                                                   \
  MEMBER(kFriendAcceptRequest, kNumber<FriendAcceptRequest>)                                           \
  MEMBER(kFriendAcceptResult, kNumber<FriendAcceptResult>)                                             \
  MEMBER(kFriendListRequest, kNumber<FriendListRequest>)                                               \
  MEMBER(kFriendListResult, kNumber<FriendListResult>)                                                 \
  MEMBER(kFriendAddRequestListRequest, kNumber<FriendAddRequestListRequest>)                           \
  MEMBER(kFriendAddRequestListResult, kNumber<FriendAddRequestListResult>)                             \
  MEMBER(kFriendRemoveRequest, kNumber<FriendRemoveRequest>)                                           \
  MEMBER(kFriendRemoveResult, kNumber<FriendRemoveResult>)                                             \
  MEMBER(kFriendRecommendRequest, kNumber<FriendRecommendRequest>)                                     \
  MEMBER(kFriendRecommendResult, kNumber<FriendRecommendResult>)                                       \
  MEMBER(kFriendSendLifeRequest, kNumber<FriendSendLifeRequest>)                                       \
  MEMBER(kFriendSendLifeResult, kNumber<FriendSendLifeResult>)                                         \
  MEMBER(kFriendReceiveLifeRequest, kNumber<FriendReceiveLifeRequest>)                                 \
  MEMBER(kFriendReceiveLifeResult, kNumber<FriendReceiveLifeResult>)                                   \
  /* Bounty */                                                                                         \
  MEMBER(kBountyStartRequest, kNumber<BountyStartReqeust>)                                             \
  MEMBER(kBountyStartResult, kNumber<BountyStartResult>)                                               \
  MEMBER(kBountyFinishRequest, kNumber<BountyFinishRequest>)                                           \
  MEMBER(kBountyFinishResult, kNumber<BountyFinishResult>)                                             \
  MEMBER(kBountyBuyTicketRequest, kNumber<BountyBuyTicketRequest>)                                     \
  MEMBER(kBountyBuyTicketResult, kNumber<BountyBuyTicketResult>)                                       \
  /* Encyclopedia */                                                                                   \
  MEMBER(kEncyclopediaRewardRequest, kNumber<EncyclopediaRewardRequest>)                               \
  MEMBER(kEncyclopediaRewardResult, kNumber<EncyclopediaRewardResult>)                                 \
  /* Side-story chapters */                                                                            \
  MEMBER(kSubCampaignChapterStartRequest, kNumber<SubCampaignChapterStartReqeust>)                     \
  MEMBER(kSubCampaignChapterStartResult, kNumber<SubCampaignChapterStartResult>)                       \
  MEMBER(kSubCampaignChapterFinishRequest, kNumber<SubCampaignChapterFinishRequest>)                   \
  MEMBER(kSubCampaignChapterFinishResult, kNumber<SubCampaignChapterFinishResult>)                     \
  MEMBER(kSubCampaignClaimStarCollectRewardReqeust, kNumber<SubCampaignClaimStarCollectRewardRequest>) \
  MEMBER(kSubCampaignClaimStarCollectRewardResult, kNumber<SubCampaignClaimStarCollectRewardResult>)   \
  /* Endless tower */                                                                                  \
  MEMBER(kInfiniteDungeonStartRequest, kNumber<InfiniteDungeonStartReqeust>)                           \
  MEMBER(kInfiniteDungeonStartResult, kNumber<InfiniteDungeonStartResult>)                             \
  MEMBER(kInfiniteDungeonFinishRequest, kNumber<InfiniteDungeonFinishRequest>)                         \
  MEMBER(kInfiniteDungeonFinishResult, kNumber<InfiniteDungeonFinishResult>)                           \
  /* Missions */                                                                                       \
  MEMBER(kMissionRewardRequest, kNumber<MissionRewardRequest>)                                         \
  MEMBER(kMissionRewardResult, kNumber<MissionRewardResult>)                                           \
  MEMBER(kMissionProgressRewardRequest, kNumber<MissionProgressRewardRequest>)                         \
  MEMBER(kMissionProgressRewardResult, kNumber<MissionProgressRewardResult>)                           \
  /* Rankings */                                                                                       \
  MEMBER(kRankingFirstAchieveListRequest, kNumber<RankingFirstAchieveListReqeust>)                     \
  MEMBER(kRankingFirstAchieveListResult, kNumber<RankingFirstAchieveListResult>)                       \
  MEMBER(kRankingRewardRequest, kNumber<RankingRewardRequest>)                                         \
  MEMBER(kRankingRewardResult, kNumber<RankingRewardResult>)                                           \
  MEMBER(kRankingListRequest, kNumber<RankingListReqeust>)                                             \
  MEMBER(kRankingListResult, kNumber<RankingListResult>)                                               \
  /* Attendance */                                                                                     \
  MEMBER(kAttendanceRewardRequest, kNumber<AttendanceRewardRequest>)                                   \
  MEMBER(kAttendanceRewardResult, kNumber<AttendanceRewardResult>)                                     \
  /* Passes */                                                                                         \
  MEMBER(kPassRewardRequest, kNumber<PassRewardRequest>)                                               \
  MEMBER(kPassRewardResult, kNumber<PassRewardResult>)                                                 \
  /* Level-sync centre */                                                                              \
  MEMBER(kSyncCenterSyncRequest, kNumber<SyncCenterSyncRequest>)                                       \
  MEMBER(kSyncCenterSyncResult, kNumber<SyncCenterSyncResult>)                                         \
  MEMBER(kSyncCenterSlotUnlockRequest, kNumber<SyncCenterSlotUnlockRequest>)                           \
  MEMBER(kSyncCenterSlotUnlockResult, kNumber<SyncCenterSlotUnlockResult>)                             \
  MEMBER(kSyncCenterSlotDelayRemoveRequest, kNumber<SyncCenterSlotDelayRemoveRequest>)                 \
  MEMBER(kSyncCenterSlotDelayRemoveResult, kNumber<SyncCenterSlotDelayRemoveResult>)                   \
  MEMBER(kSyncCenterLevelUpRequest, kNumber<SyncCenterLevelUpRequest>)                                 \
  MEMBER(kSyncCenterLevelUpResult, kNumber<SyncCenterLevelUpResult>)                                   \
  MEMBER(kSyncCenterUnlockLevelLimitRequest, kNumber<SyncCenterUnlockLevelLimitRequest>)               \
  MEMBER(kSyncCenterUnlockLevelLimitResult, kNumber<SyncCenterUnlockLevelLimitResult>)                 \
  /* Items */                                                                                          \
  MEMBER(kItemUseRequest, kNumber<ItemUseRequest>)                                                     \
  MEMBER(kItemUseResult, kNumber<ItemUseResult>)                                                       \
  /* Player information */                                                                             \
  MEMBER(kPlayerInfoRequest, kNumber<PlayerInfoRequest>)                                               \
  MEMBER(kPlayerInfoResult, kNumber<PlayerInfoResult>)                                                 \
  /* Play logs */                                                                                      \
  MEMBER(kPlayLogRequest, kNumber<PlayLogRequest>)                                                     \
  MEMBER(kPlayLogResult, kNumber<PlayLogResult>)                                                       \
  MEMBER(kPlayLogValidateRequest, kNumber<PlayLogValidateRequest>)                                     \
  MEMBER(kPlayLogValidateResult, kNumber<PlayLogValidateResult>)                                       \
  /* Events */                                                                                         \
  MEMBER(kEventRewardRequest, kNumber<EventRewardRequest>)                                             \
  MEMBER(kEventRewardResult, kNumber<EventRewardResult>)                                               \
  /* Instance dungeons */                                                                              \
  MEMBER(kInstanceDungeonStartRequest, kNumber<InstanceDungeonStartReqeust>)                           \
  MEMBER(kInstanceDungeonStartResult, kNumber<InstanceDungeonStartResult>)                             \
  MEMBER(kInstanceDungeonFinishRequest, kNumber<InstanceDungeonFinishRequest>)                         \
  MEMBER(kInstanceDungeonFinishResult, kNumber<InstanceDungeonFinishResult>)                           \
  MEMBER(kInstanceDungeonRewardRequest, kNumber<InstanceDungeonRewardRequest>)                         \
  MEMBER(kInstanceDungeonRewardResult, kNumber<InstanceDungeonRewardResult>)                           \
  MEMBER(kInstanceDungeonSelectItemRequest, kNumber<InstanceDungeonSelectItemRequest>)                 \
  MEMBER(kInstanceDungeonSelectItemResult, kNumber<InstanceDungeonSelectItemResult>)                   \
  MEMBER(kInstanceDungeonSelectCharacterRequest, kNumber<InstanceDungeonSelectCharacterRequest>)       \
  MEMBER(kInstanceDungeonSelectCharacterResult, kNumber<InstanceDungeonSelectCharacterResult>)         \
  MEMBER(kInstanceDungeonReviveCharacterRequest, kNumber<InstanceDungeonReviveCharacterRequest>)       \
  MEMBER(kInstanceDungeonReviveCharacterResult, kNumber<InstanceDungeonReviveCharacterResult>)         \
  /* Arena */                                                                                          \
  MEMBER(kArenaInfoRequest, kNumber<ArenaInfoRequest>)                                                 \
  MEMBER(kArenaInfoResult, kNumber<ArenaInfoResult>)                                                   \
  MEMBER(kArenaMatchingRequest, kNumber<ArenaMatchingRequest>)                                         \
  MEMBER(kArenaMatchingResult, kNumber<ArenaMatchingResult>)                                           \
  MEMBER(kArenaStartRequest, kNumber<ArenaStartReqeust>)                                               \
  MEMBER(kArenaStartResult, kNumber<ArenaStartResult>)                                                 \
  MEMBER(kArenaPlayLogRequest, kNumber<ArenaPlayLogRequest>)                                           \
  MEMBER(kArenaPlayLogResult, kNumber<ArenaPlayLogResult>)                                             \
  MEMBER(kArenaTicketBuyRequest, kNumber<ArenaTicketBuyRequest>)                                       \
  MEMBER(kArenaTicketBuyResult, kNumber<ArenaTicketBuyResult>)                                         \
  MEMBER(kArenaRankingRequest, kNumber<ArenaRankingRequest>)                                           \
  MEMBER(kArenaRankingResult, kNumber<ArenaRankingResult>)                                             \
  MEMBER(kArenaFinishRequest, kNumber<ArenaFinishRequest>)                                             \
  MEMBER(kArenaFinishResult, kNumber<ArenaFinishResult>)                                               \
  MEMBER(kArenaGlobalWinnerRequest, kNumber<ArenaGlobalWinnerRequest>)                                 \
  MEMBER(kArenaGlobalWinnerResult, kNumber<ArenaGlobalWinnerResult>)                                   \
  MEMBER(kArenaFreeTicketByADRequest, kNumber<ArenaFreeTicketByADRequest>)                             \
  MEMBER(kArenaFreeTicketByADResult, kNumber<ArenaFreeTicketByADResult>)                               \
  /* Guild */                                                                                          \
  MEMBER(kGuildUserInfoRequest, kNumber<GuildUserInfoRequest>)                                         \
  MEMBER(kGuildUserInfoResult, kNumber<GuildUserInfoResult>)                                           \
  MEMBER(kGuildInfoRequest, kNumber<GuildInfoRequest>)                                                 \
  MEMBER(kGuildInfoResult, kNumber<GuildInfoResult>)                                                   \
  MEMBER(kGuildCreateRequest, kNumber<GuildCreateRequest>)                                             \
  MEMBER(kGuildCreateResult, kNumber<GuildCreateResult>)                                               \
  MEMBER(kGuildRecommendRequest, kNumber<GuildRecommendRequest>)                                       \
  MEMBER(kGuildRecommendResult, kNumber<GuildRecommendResult>)                                         \
  MEMBER(kGuildUserInfoListRequest, kNumber<GuildUserInfoListRequest>)                                 \
  MEMBER(kGuildUserInfoListResult, kNumber<GuildUserInfoListResult>)                                   \
  MEMBER(kGuildSearchRequest, kNumber<GuildSearchRequest>)                                             \
  MEMBER(kGuildSearchResult, kNumber<GuildSearchResult>)                                               \
  MEMBER(kGuildJoinRequest, kNumber<GuildJoinRequest>)                                                 \
  MEMBER(kGuildJoinResult, kNumber<GuildJoinResult>)                                                   \
  MEMBER(kGuildJoinUserListRequest, kNumber<GuildJoinUserListRequest>)                                 \
  MEMBER(kGuildJoinUserListResult, kNumber<GuildJoinUserListResult>)                                   \
  MEMBER(kGuildJoinAcceptRequest, kNumber<GuildJoinAcceptRequest>)                                     \
  MEMBER(kGuildJoinAcceptResult, kNumber<GuildJoinAcceptResult>)                                       \
  MEMBER(kGuildInfoChangeRequest, kNumber<GuildInfoChangeRequest>)                                     \
  MEMBER(kGuildInfoChangeResult, kNumber<GuildInfoChangeResult>)                                       \
  MEMBER(kGuildLeaveRequest, kNumber<GuildLeaveRequest>)                                               \
  MEMBER(kGuildLeaveResult, kNumber<GuildLeaveResult>)                                                 \
  MEMBER(kGuildLeaderDelegateRequest, kNumber<GuildLeaderDelegateRequest>)                             \
  MEMBER(kGuildLeaderDelegateResult, kNumber<GuildLeaderDelegateResult>)                               \
  MEMBER(kGuildElderAppointRequest, kNumber<GuildElderAppointRequest>)                                 \
  MEMBER(kGuildElderAppointResult, kNumber<GuildElderAppointResult>)                                   \
  MEMBER(kGuildUserKickRequest, kNumber<GuildUserKickRequest>)                                         \
  MEMBER(kGuildUserKickResult, kNumber<GuildUserKickResult>)                                           \
  MEMBER(kGuildSendPostRequest, kNumber<GuildSendPostRequest>)                                         \
  MEMBER(kGuildSendPostResult, kNumber<GuildSendPostResult>)                                           \
  MEMBER(kGuildHuntListRequest, kNumber<GuildHuntListRequest>)                                         \
  MEMBER(kGuildHuntListResult, kNumber<GuildHuntListResult>)                                           \
  MEMBER(kGuildHuntStartRequest, kNumber<GuildHuntStartRequest>)                                       \
  MEMBER(kGuildHuntStartResult, kNumber<GuildHuntStartResult>)                                         \
  MEMBER(kGuildHuntFinishRequest, kNumber<GuildHuntFinishRequest>)                                     \
  MEMBER(kGuildHuntFinishResult, kNumber<GuildHuntFinishResult>)                                       \
  MEMBER(kGuildHuntRankingRequest, kNumber<GuildHuntRankingRequest>)                                   \
  MEMBER(kGuildHuntRankingResult, kNumber<GuildHuntRankingResult>)                                     \
  MEMBER(kGuildHuntUserRankingRequest, kNumber<GuildHuntUserRankingRequest>)                           \
  MEMBER(kGuildHuntUserRankingResult, kNumber<GuildHuntUserRankingResult>)                             \
  MEMBER(kGuildHuntBestUserRequest, kNumber<GuildHuntBestUserRequest>)                                 \
  MEMBER(kGuildHuntBestUserResult, kNumber<GuildHuntBestUserResult>)                                   \
  MEMBER(kGuildHuntPlayLogRequest, kNumber<GuildHuntPlayLogRequest>)                                   \
  MEMBER(kGuildHuntPlayLogResult, kNumber<GuildHuntPlayLogResult>)                                     \
  MEMBER(kGuildHuntInfoRequest, kNumber<GuildHuntInfoRequest>)                                         \
  MEMBER(kGuildHuntInfoResult, kNumber<GuildHuntInfoResult>)                                           \
  MEMBER(kGuildMessageBoardListRequest, kNumber<GuildMessageBoardListRequest>)                         \
  MEMBER(kGuildMessageBoardListResult, kNumber<GuildMessageBoardListResult>)                           \
  MEMBER(kGuildAddMessageRequest, kNumber<GuildAddMessageRequest>)                                     \
  MEMBER(kGuildAddMessageResult, kNumber<GuildAddMessageResult>)                                       \
  MEMBER(kGuildDisbandRequest, kNumber<GuildDisbandRequest>)                                           \
  MEMBER(kGuildDisbandResult, kNumber<GuildDisbandResult>)                                             \
  /* Coupons */                                                                                        \
  MEMBER(kCouponUseRequest, kNumber<CouponUseRequest>)                                                 \
  MEMBER(kCouponUseResult, kNumber<CouponUseResult>)                                                   \
  /* Ads */                                                                                            \
  MEMBER(kADRequest, 120001)                                                                           \
  MEMBER(kADResult, 120002)                                                                            \
  /* Developer test settings */                                                                        \
  MEMBER(kTestSettingRequest, kNumber<TestSettingRequest>)                                             \
  MEMBER(kTestSettingResult, kNumber<TestSettingResult>)
PROTOCOL_ENUM(MessageType, MESSAGE_TYPE_MEMBERS)

// Servers may number the result of dismantling equipment 406.
constexpr MessageType Received(MessageType value) {
  return static_cast<int>(value) == 406 ? MessageType::kEquipmentDismantleResult : value;
}

}  // namespace protocol
