#pragma once

#include "protocol/Enum.h"

namespace protocol {

// The request and the result of dismantling equipment share their number.
#define MESSAGE_TYPE_MEMBERS(MEMBER)                      \
  MEMBER(kInvalid, 0)                                     \
  /* Account */                                           \
  MEMBER(kUserJoinRequest, 101)                           \
  MEMBER(kUserJoinResult, 102)                            \
  MEMBER(kUserLoginRequest, 103)                          \
  MEMBER(kUserLoginResult, 104)                           \
  MEMBER(kUserReloginRequest, 105)                        \
  MEMBER(kUserReloginResult, 106)                         \
  MEMBER(kUserSetProfileRequest, 107)                     \
  MEMBER(kUserSetProfileResult, 108)                      \
  MEMBER(kUserDeleteRequest, 109)                         \
  MEMBER(kUserDeleteResult, 110)                          \
  /* Characters */                                        \
  MEMBER(kCharacterLevelUpRequest, 301)                   \
  MEMBER(kCharacterLevelUpResult, 302)                    \
  MEMBER(kCharacterStrengthenRequest, 303)                \
  MEMBER(kCharacterStrengthenResult, 304)                 \
  MEMBER(kCharacterDismantleRequest, 305)                 \
  MEMBER(kCharacterDismantleResult, 306)                  \
  MEMBER(kCharacterInvenIncreaseRequest, 307)             \
  MEMBER(kCharacterInvenIncreaseResult, 308)              \
  MEMBER(kCharacterResetRequest, 309)                     \
  MEMBER(kCharacterResetResult, 310)                      \
  MEMBER(kCharacterRevertRequest, 311)                    \
  MEMBER(kCharacterRevertResult, 312)                     \
  /* Equipment */                                         \
  MEMBER(kEquipmentEquipRequest, 401)                     \
  MEMBER(kEquipmentEquipResult, 402)                      \
  MEMBER(kEquipmentStrengthenRequest, 403)                \
  MEMBER(kEquipmentStrengthenResult, 404)                 \
  MEMBER(kEquipmentDismantleRequest, 405)                 \
  MEMBER(kEquipmentDismantleResult, 405)                  \
  /* Sign-in platforms */                                 \
  MEMBER(kPlatformJoinRequest, 505)                       \
  MEMBER(kPlatformJoinResult, 506)                        \
  MEMBER(kPlatformFriendInfoRequest, 509)                 \
  MEMBER(kPlatformFriendsInfoResult, 510)                 \
  MEMBER(kPlatformLoadAccountRequest, 513)                \
  MEMBER(kPlatformLoadAccountResult, 514)                 \
  MEMBER(kPlatformSignOutRequest, 515)                    \
  MEMBER(kPlatformSignOutResult, 516)                     \
  MEMBER(kPlatformSendLifeRequest, 517)                   \
  MEMBER(kPlatformSendLifeResult, 518)                    \
  MEMBER(kPlatformInviteRequest, 519)                     \
  MEMBER(kPlatformInviteResult, 520)                      \
  MEMBER(kPlatformChangeRequest, 521)                     \
  MEMBER(kPlatformChangeResult, 522)                      \
  MEMBER(kPlatformCheckRequest, 523)                      \
  MEMBER(kPlatformCheckResult, 524)                       \
  /* Mail */                                              \
  MEMBER(kPostReceiveRequest, 607)                        \
  MEMBER(kPostReceiveResult, 608)                         \
  MEMBER(kPostDataRequest, 609)                           \
  MEMBER(kPostDataResult, 610)                            \
  MEMBER(kPostRemoveRequest, 611)                         \
  MEMBER(kPostRemoveResult, 612)                          \
  /* Options */                                           \
  MEMBER(kOptionSettingRequest, 701)                      \
  MEMBER(kOptionSettingResult, 702)                       \
  /* Campaign chapters */                                 \
  MEMBER(kChapterStartRequest, 801)                       \
  MEMBER(kChapterStartResult, 802)                        \
  MEMBER(kChapterFinishRequest, 803)                      \
  MEMBER(kChapterFinishResult, 804)                       \
  MEMBER(kChapterPlayStatusRequest, 805)                  \
  MEMBER(kChapterPlayStatusResult, 806)                   \
  MEMBER(kChapterAutoBattleRewardRequest, 807)            \
  MEMBER(kChapterAutoBattleRewardResult, 808)             \
  MEMBER(kChapterPlayLogRequest, 809)                     \
  MEMBER(kChapterPlayLogResult, 810)                      \
  MEMBER(kChapterMultiPartyFinishRequest, 811)            \
  MEMBER(kChapterMultiPartyFinishResult, 812)             \
  /* Parties */                                           \
  MEMBER(kDeckSaveRequest, 901)                           \
  MEMBER(kDeckSaveResult, 902)                            \
  MEMBER(kDeckUnlockRequest, 903)                         \
  MEMBER(kDeckUnlockResult, 904)                          \
  /* Character shop */                                    \
  MEMBER(kCharacterShopInfoRequest, 1001)                 \
  MEMBER(kCharacterShopInfoResult, 1002)                  \
  MEMBER(kCharacterShopBuyRequest, 1003)                  \
  MEMBER(kCharacterShopBuyResult, 1004)                   \
  MEMBER(kCharacterShopMileageRewardRequest, 1005)        \
  MEMBER(kCharacterShopMileageRewardResult, 1006)         \
  /* Item shop */                                         \
  MEMBER(kShopInfoRequest, 1101)                          \
  MEMBER(kShopInfoResult, 1102)                           \
  MEMBER(kShopBuyRequest, 1103)                           \
  MEMBER(kShopBuyResult, 1104)                            \
  /* Mileage */                                           \
  MEMBER(kMileageRewardReqeust, 1201)                     \
  MEMBER(kMileageRewardResult, 1202)                      \
  /* Training */                                          \
  MEMBER(kTrainingSlotBuyRequest, 1301)                   \
  MEMBER(kTrainingSlotBuyResult, 1302)                    \
  MEMBER(kTrainingSlotUpdateRequest, 1303)                \
  MEMBER(kTrainingSlotUpdateResult, 1304)                 \
  /* Facilities */                                        \
  MEMBER(kFacilityLevelUpRequest, 1401)                   \
  MEMBER(kFacilityLevelUpResult, 1402)                    \
  MEMBER(kFacilityPerkLevelUpRequest, 1403)               \
  MEMBER(kFacilityPerkLevelUpResult, 1404)                \
  /* Dispatch */                                          \
  MEMBER(kDispatchInfoRequest, 1501)                      \
  MEMBER(kDispatchInfoResult, 1502)                       \
  MEMBER(kDispatchStartRequest, 1503)                     \
  MEMBER(kDispatchStartResult, 1504)                      \
  MEMBER(kDispatchFinishRequest, 1505)                    \
  MEMBER(kDispatchFinishResult, 1506)                     \
  /* Friends */                                           \
  MEMBER(kFriendSearchReqeust, 1601)                      \
  MEMBER(kFriendSearchResult, 1602)                       \
  MEMBER(kFriendAddRequest, 1603)                         \
  MEMBER(kFriendAddResult, 1604)                          \
  MEMBER(kFriendAcceptRequest, 1605)                      \
  MEMBER(kFriendAcceptResult, 1606)                       \
  MEMBER(kFriendListRequest, 1607)                        \
  MEMBER(kFriendListResult, 1608)                         \
  MEMBER(kFriendAddRequestListRequest, 1609)              \
  MEMBER(kFriendAddRequestListResult, 1610)               \
  MEMBER(kFriendRemoveRequest, 1611)                      \
  MEMBER(kFriendRemoveResult, 1612)                       \
  MEMBER(kFriendRecommendRequest, 1613)                   \
  MEMBER(kFriendRecommendResult, 1614)                    \
  MEMBER(kFriendSendLifeRequest, 1615)                    \
  MEMBER(kFriendSendLifeResult, 1616)                     \
  MEMBER(kFriendReceiveLifeRequest, 1617)                 \
  MEMBER(kFriendReceiveLifeResult, 1618)                  \
  /* Bounty */                                            \
  MEMBER(kBountyStartRequest, 1701)                       \
  MEMBER(kBountyStartResult, 1702)                        \
  MEMBER(kBountyFinishRequest, 1703)                      \
  MEMBER(kBountyFinishResult, 1704)                       \
  MEMBER(kBountyBuyTicketRequest, 1705)                   \
  MEMBER(kBountyBuyTicketResult, 1706)                    \
  /* Encyclopedia */                                      \
  MEMBER(kEncyclopediaRewardRequest, 1801)                \
  MEMBER(kEncyclopediaRewardResult, 1802)                 \
  /* Side-story chapters */                               \
  MEMBER(kSubCampaignChapterStartRequest, 1901)           \
  MEMBER(kSubCampaignChapterStartResult, 1902)            \
  MEMBER(kSubCampaignChapterFinishRequest, 1903)          \
  MEMBER(kSubCampaignChapterFinishResult, 1904)           \
  MEMBER(kSubCampaignClaimStarCollectRewardReqeust, 1905) \
  MEMBER(kSubCampaignClaimStarCollectRewardResult, 1906)  \
  /* Endless tower */                                     \
  MEMBER(kInfiniteDungeonStartRequest, 2001)              \
  MEMBER(kInfiniteDungeonStartResult, 2002)               \
  MEMBER(kInfiniteDungeonFinishRequest, 2003)             \
  MEMBER(kInfiniteDungeonFinishResult, 2004)              \
  /* Missions */                                          \
  MEMBER(kMissionRewardRequest, 2101)                     \
  MEMBER(kMissionRewardResult, 2102)                      \
  MEMBER(kMissionProgressRewardRequest, 2103)             \
  MEMBER(kMissionProgressRewardResult, 2104)              \
  /* Rankings */                                          \
  MEMBER(kRankingFirstAchieveListRequest, 2201)           \
  MEMBER(kRankingFirstAchieveListResult, 2202)            \
  MEMBER(kRankingRewardRequest, 2203)                     \
  MEMBER(kRankingRewardResult, 2204)                      \
  MEMBER(kRankingListRequest, 2205)                       \
  MEMBER(kRankingListResult, 2206)                        \
  /* Attendance */                                        \
  MEMBER(kAttendanceRewardRequest, 2301)                  \
  MEMBER(kAttendanceRewardResult, 2302)                   \
  /* Passes */                                            \
  MEMBER(kPassRewardRequest, 2401)                        \
  MEMBER(kPassRewardResult, 2402)                         \
  /* Level-sync centre */                                 \
  MEMBER(kSyncCenterSyncRequest, 2501)                    \
  MEMBER(kSyncCenterSyncResult, 2502)                     \
  MEMBER(kSyncCenterSlotUnlockRequest, 2503)              \
  MEMBER(kSyncCenterSlotUnlockResult, 2504)               \
  MEMBER(kSyncCenterSlotDelayRemoveRequest, 2505)         \
  MEMBER(kSyncCenterSlotDelayRemoveResult, 2506)          \
  MEMBER(kSyncCenterLevelUpRequest, 2507)                 \
  MEMBER(kSyncCenterLevelUpResult, 2508)                  \
  MEMBER(kSyncCenterUnlockLevelLimitRequest, 2509)        \
  MEMBER(kSyncCenterUnlockLevelLimitResult, 2510)         \
  /* Items */                                             \
  MEMBER(kItemUseRequest, 2601)                           \
  MEMBER(kItemUseResult, 2602)                            \
  /* Player information */                                \
  MEMBER(kPlayerInfoRequest, 2701)                        \
  MEMBER(kPlayerInfoResult, 2702)                         \
  /* Play logs */                                         \
  MEMBER(kPlayLogRequest, 2801)                           \
  MEMBER(kPlayLogResult, 2802)                            \
  MEMBER(kPlayLogValidateRequest, 2803)                   \
  MEMBER(kPlayLogValidateResult, 2804)                    \
  /* Events */                                            \
  MEMBER(kEventRewardRequest, 2901)                       \
  MEMBER(kEventRewardResult, 2902)                        \
  /* Instance dungeons */                                 \
  MEMBER(kInstanceDungeonStartRequest, 3001)              \
  MEMBER(kInstanceDungeonStartResult, 3002)               \
  MEMBER(kInstanceDungeonFinishRequest, 3003)             \
  MEMBER(kInstanceDungeonFinishResult, 3004)              \
  MEMBER(kInstanceDungeonRewardRequest, 3005)             \
  MEMBER(kInstanceDungeonRewardResult, 3006)              \
  MEMBER(kInstanceDungeonSelectItemRequest, 3007)         \
  MEMBER(kInstanceDungeonSelectItemResult, 3008)          \
  MEMBER(kInstanceDungeonSelectCharacterRequest, 3009)    \
  MEMBER(kInstanceDungeonSelectCharacterResult, 3010)     \
  MEMBER(kInstanceDungeonReviveCharacterRequest, 3011)    \
  MEMBER(kInstanceDungeonReviveCharacterResult, 3012)     \
  /* Arena */                                             \
  MEMBER(kArenaInfoRequest, 4001)                         \
  MEMBER(kArenaInfoResult, 4002)                          \
  MEMBER(kArenaMatchingRequest, 4003)                     \
  MEMBER(kArenaMatchingResult, 4004)                      \
  MEMBER(kArenaStartRequest, 4005)                        \
  MEMBER(kArenaStartResult, 4006)                         \
  MEMBER(kArenaPlayLogRequest, 4007)                      \
  MEMBER(kArenaPlayLogResult, 4008)                       \
  MEMBER(kArenaTicketBuyRequest, 4009)                    \
  MEMBER(kArenaTicketBuyResult, 4010)                     \
  MEMBER(kArenaRankingRequest, 4011)                      \
  MEMBER(kArenaRankingResult, 4012)                       \
  MEMBER(kArenaFinishRequest, 4013)                       \
  MEMBER(kArenaFinishResult, 4014)                        \
  MEMBER(kArenaGlobalWinnerRequest, 4015)                 \
  MEMBER(kArenaGlobalWinnerResult, 4016)                  \
  MEMBER(kArenaFreeTicketByADRequest, 4017)               \
  MEMBER(kArenaFreeTicketByADResult, 4018)                \
  /* Guild */                                             \
  MEMBER(kGuildUserInfoRequest, 5001)                     \
  MEMBER(kGuildUserInfoResult, 5002)                      \
  MEMBER(kGuildInfoRequest, 5003)                         \
  MEMBER(kGuildInfoResult, 5004)                          \
  MEMBER(kGuildCreateRequest, 5005)                       \
  MEMBER(kGuildCreateResult, 5006)                        \
  MEMBER(kGuildRecommendRequest, 5007)                    \
  MEMBER(kGuildRecommendResult, 5008)                     \
  MEMBER(kGuildUserInfoListRequest, 5009)                 \
  MEMBER(kGuildUserInfoListResult, 5010)                  \
  MEMBER(kGuildSearchRequest, 5011)                       \
  MEMBER(kGuildSearchResult, 5012)                        \
  MEMBER(kGuildJoinRequest, 5013)                         \
  MEMBER(kGuildJoinResult, 5014)                          \
  MEMBER(kGuildJoinUserListRequest, 5015)                 \
  MEMBER(kGuildJoinUserListResult, 5016)                  \
  MEMBER(kGuildJoinAcceptRequest, 5017)                   \
  MEMBER(kGuildJoinAcceptResult, 5018)                    \
  MEMBER(kGuildInfoChangeRequest, 5019)                   \
  MEMBER(kGuildInfoChangeResult, 5020)                    \
  MEMBER(kGuildLeaveRequest, 5021)                        \
  MEMBER(kGuildLeaveResult, 5022)                         \
  MEMBER(kGuildLeaderDelegateRequest, 5023)               \
  MEMBER(kGuildLeaderDelegateResult, 5024)                \
  MEMBER(kGuildElderAppointRequest, 5025)                 \
  MEMBER(kGuildElderAppointResult, 5026)                  \
  MEMBER(kGuildUserKickRequest, 5027)                     \
  MEMBER(kGuildUserKickResult, 5028)                      \
  MEMBER(kGuildSendPostRequest, 5029)                     \
  MEMBER(kGuildSendPostResult, 5030)                      \
  MEMBER(kGuildHuntListRequest, 5031)                     \
  MEMBER(kGuildHuntListResult, 5032)                      \
  MEMBER(kGuildHuntStartRequest, 5033)                    \
  MEMBER(kGuildHuntStartResult, 5034)                     \
  MEMBER(kGuildHuntFinishRequest, 5035)                   \
  MEMBER(kGuildHuntFinishResult, 5036)                    \
  MEMBER(kGuildHuntRankingRequest, 5037)                  \
  MEMBER(kGuildHuntRankingResult, 5038)                   \
  MEMBER(kGuildHuntUserRankingRequest, 5039)              \
  MEMBER(kGuildHuntUserRankingResult, 5040)               \
  MEMBER(kGuildHuntBestUserRequest, 5041)                 \
  MEMBER(kGuildHuntBestUserResult, 5042)                  \
  MEMBER(kGuildHuntPlayLogRequest, 5043)                  \
  MEMBER(kGuildHuntPlayLogResult, 5044)                   \
  MEMBER(kGuildHuntInfoRequest, 5045)                     \
  MEMBER(kGuildHuntInfoResult, 5046)                      \
  MEMBER(kGuildMessageBoardListRequest, 5100)             \
  MEMBER(kGuildMessageBoardListResult, 5101)              \
  MEMBER(kGuildAddMessageRequest, 5200)                   \
  MEMBER(kGuildAddMessageResult, 5201)                    \
  MEMBER(kGuildDisbandRequest, 5300)                      \
  MEMBER(kGuildDisbandResult, 5301)                       \
  /* Coupons */                                           \
  MEMBER(kCouponUseRequest, 110001)                       \
  MEMBER(kCouponUseResult, 110002)                        \
  /* Ads */                                               \
  MEMBER(kADRequest, 120001)                              \
  MEMBER(kADResult, 120002)                               \
  /* Developer test settings */                           \
  MEMBER(kTestSettingRequest, 200001)                     \
  MEMBER(kTestSettingResult, 200002)
PROTOCOL_ENUM(MessageType, MESSAGE_TYPE_MEMBERS)

// Servers may number the result of dismantling equipment 406.
constexpr MessageType Received(MessageType value) {
  return static_cast<int>(value) == 406 ? MessageType::kEquipmentDismantleResult : value;
}

}  // namespace protocol
