/*
 * Defines the codes that say why a request failed, in one table that PROTOCOL_ENUM turns into
 * RequestErrorType. Rows are grouped by feature, but the groups are for reading only: numbers are
 * not in ascending order throughout, and a feature may use several ranges, as the guild codes do
 * with 4001, 4101 and 4201. Success has a code of its own, kNoError (1000001), while 0 is
 * kInvalid, so a zero value does not mean that the request succeeded. Compare with kNoError for
 * equality, not by range: kPlatformChangeNotAllowJoinDate (1000011) and kCouponInvalidCSID
 * (3000007) are larger and are still errors.
 */
#pragma once

#include "protocol/Enum.h"

namespace protocol {

// Some numbers have two names; the request tells which is meant, and the first is the one that is shown.
#define REQUEST_ERROR_TYPE_MEMBERS(MEMBER)                  \
  MEMBER(kInvalid, 0)                                       \
  /* Packet and general */                                  \
  MEMBER(kInvalidRequsetPacket, 1)                          \
  MEMBER(kInvalidRequestMessage, 2)                         \
  MEMBER(kInvalidResultPacket, 3)                           \
  MEMBER(kInvalidResultMessage, 4)                          \
  MEMBER(kUnknownLogicError, 11)                            \
  MEMBER(kNetworkError, 12)                                 \
  MEMBER(kClientVersionNotAllow, 21)                        \
  /* Server dispatch and authentication data */             \
  MEMBER(kRequestProcessorNotExists, 101)                   \
  MEMBER(kAuthenticaionProcessorsNotExists, 102)            \
  MEMBER(kInvalidAuthData, 103)                             \
  /* Storage */                                             \
  MEMBER(kUserDBError, 201)                                 \
  MEMBER(kUserDBUpdateFailed, 202)                          \
  MEMBER(kPostDBError, 251)                                 \
  MEMBER(kScoreDBError, 301)                                \
  MEMBER(kScoreDBGetWorldRangkingError, 302)                \
  MEMBER(kScoreDBGetUserRangkingError, 303)                 \
  MEMBER(kSessionDBError, 401)                              \
  MEMBER(kRecommendedDBError, 501)                          \
  MEMBER(kGlobalDBError, 601)                               \
  MEMBER(kLogDBError, 701)                                  \
  MEMBER(kEndContetsDBError, 801)                           \
  MEMBER(kRankingDBError, 851)                              \
  MEMBER(kFriendsDBError, 901)                              \
  MEMBER(kPlayLogDBError, 951)                              \
  /* Session */                                             \
  MEMBER(kSessionNotExists, 402)                            \
  MEMBER(kSessionExpired, 403)                              \
  MEMBER(kSessionKeyInvalid, 404)                           \
  MEMBER(kSessionRequestDuplicate, 405)                     \
  MEMBER(kSessionRequestMissing, 406)                       \
  MEMBER(kSessionRequestOverflow, 407)                      \
  /* Account */                                             \
  MEMBER(kUserDuplicateID, 1001)                            \
  MEMBER(kUserNotExists, 1002)                              \
  MEMBER(kUserUpdateFailed, 1003)                           \
  MEMBER(kUserGoldNotEnough, 1004)                          \
  MEMBER(kUserCashNotEnough, 1005)                          \
  MEMBER(kUserAlreadyRelogin, 1006)                         \
  MEMBER(kUserRemoved, 1007)                                \
  MEMBER(kUserNicknameChangeNotAllow, 1008)                 \
  MEMBER(kUserInvalidPassword, 1009)                        \
  MEMBER(kUserBanned, 1010)                                 \
  MEMBER(kUserDeleted, 1011)                                \
  MEMBER(kUserNotSameServer, 1012)                          \
  /* Characters */                                          \
  MEMBER(kCharacterStrengthenInvalid, 1101)                 \
  MEMBER(kCharacterMaterialCountInvalid, 1102)              \
  MEMBER(kCharacterMaterialRealmInvalid, 1103)              \
  MEMBER(kCharacterMaterialGradeInvalid, 1104)              \
  MEMBER(kCharacterMaterialCharacterInvalid, 1105)          \
  MEMBER(kCharacterLevelInvalid, 1106)                      \
  MEMBER(kCharacterLevelSynced, 1107)                       \
  MEMBER(kCharacterNotExists, 1501)                         \
  /* Parties */                                             \
  MEMBER(kDeckInvalid, 1201)                                \
  /* Campaign chapters */                                   \
  MEMBER(kChapterStageInvalid, 1301)                        \
  MEMBER(kChapterStageNotOpened, 1302)                      \
  MEMBER(kChapterStageInvalidPartyCount, 1303)              \
  /* Play logs */                                           \
  MEMBER(kPlayLogNotExists, 1401)                           \
  MEMBER(kPlayLogNotMatched, 1402)                          \
  MEMBER(KPlayLogInvalid, 1403)                             \
  /* Items */                                               \
  MEMBER(kItemNotEnough, 1601)                              \
  MEMBER(kItemInvalidID, 1602)                              \
  MEMBER(kItemInvalidUseType, 1603)                         \
  MEMBER(kItemInvalidUseCount, 1604)                        \
  /* Character shop */                                      \
  MEMBER(kCharacterShopNotExists, 1701)                     \
  MEMBER(kCharacterShopExpired, 1702)                       \
  MEMBER(kCharacterShopNotTime, 1703)                       \
  MEMBER(kCharacterShopMileageNotExists, 1704)              \
  MEMBER(kCharacterShopMileageNotEnough, 1705)              \
  /* Mileage */                                             \
  MEMBER(kMileageRewardAlreadyReceived, 1801)               \
  MEMBER(kMileageRewardNotExists, 1802)                     \
  MEMBER(kMileageNotEnough, 1803)                           \
  /* Item shop */                                           \
  MEMBER(kShopNotExists, 1901)                              \
  MEMBER(kShopSlotNotExists, 1902)                          \
  MEMBER(kShopExpired, 1903)                                \
  MEMBER(kShopBuyCountNotAvailable, 1904)                   \
  /* Training */                                            \
  MEMBER(kTrainingTrainerSlotInvalid, 2001)                 \
  MEMBER(kTrainingTraineeSlotInvalid, 2002)                 \
  MEMBER(kTrainingTrainerInvalidCharacter, 2003)            \
  MEMBER(kTrainingTraineeInvalidCharacter, 2004)            \
  MEMBER(kTrainingTraineeSlotCountInvalid, 2005)            \
  MEMBER(kTrainingChracterDuplicated, 2006)                 \
  /* Facilities */                                          \
  MEMBER(kFacilityInvalidLevel, 2101)                       \
  MEMBER(kFacilityLevelMax, 2102)                           \
  MEMBER(kFacilityLevelNotEnough, 2103)                     \
  MEMBER(kFacilityInvalidPerkLevel, 2104)                   \
  MEMBER(kFacilityInvalidType, 2104)                        \
  MEMBER(kFacilityLimited, 2105)                            \
  /* Bounty */                                              \
  MEMBER(kBountyStageInvalid, 2201)                         \
  MEMBER(kBountyStageNotOpened, 2202)                       \
  MEMBER(kBountyInvalid, 2203)                              \
  MEMBER(kBountyNotEntryDay, 2204)                          \
  MEMBER(kBountyTicketNotEnough, 2205)                      \
  /* Endless tower */                                       \
  MEMBER(kInfiniteDungeonStageInvalid, 2301)                \
  MEMBER(kInfiniteDungeonStageNotOpened, 2302)              \
  MEMBER(kInfiniteDungeonInvalid, 2303)                     \
  MEMBER(kInfiniteDungeonTicketNotEnough, 2304)             \
  /* Side-story chapters */                                 \
  MEMBER(kSubCampaignChapterStageInvalid, 2301)             \
  MEMBER(kSubCampaignChapterStageNotOpened, 2302)           \
  MEMBER(kSubCampaignChapterInvalid, 2303)                  \
  MEMBER(kSubCampaignChapterAlreadyCleared, 2304)           \
  MEMBER(kSubCampaignChapterNotEnoughStar, 2305)            \
  MEMBER(kSubCampaignChapterRewardAlreadyReceived, 2306)    \
  /* Missions */                                            \
  MEMBER(kMissionExpired, 2401)                             \
  MEMBER(kMissionNotCompleted, 2402)                        \
  MEMBER(kMissionNotExists, 2403)                           \
  MEMBER(kMissionInvalidID, 2404)                           \
  MEMBER(kMissionAlreadyCleared, 2405)                      \
  MEMBER(kMissionInvalidType, 2406)                         \
  MEMBER(kMissionAlreadyReceivedProgressReward, 2407)       \
  MEMBER(kMissionNotEnoughPoint, 2408)                      \
  /* Attendance */                                          \
  MEMBER(kAttendanceInvalidID, 2501)                        \
  MEMBER(kAttendanceNotTime, 2502)                          \
  MEMBER(kAttendanceRewardNotTime, 2503)                    \
  MEMBER(kAttendanceInvalidDay, 2504)                       \
  MEMBER(kAttendanceJoinNotTime, 2505)                      \
  MEMBER(kAttendancePreAttendanceNotFinish, 2506)           \
  MEMBER(kAttendanceRewardAlreadyReceived, 2507)            \
  MEMBER(kAttendanceNoBonus, 2508)                          \
  /* Passes */                                              \
  MEMBER(kPassInvalidID, 2601)                              \
  MEMBER(KPassRewardAlreadyReceived, 2602)                  \
  MEMBER(kPassGuageNotEnough, 2603)                         \
  MEMBER(kPassInvalidRepeat, 2605)                          \
  MEMBER(kPassNoReward, 2606)                               \
  /* Level-sync centre */                                   \
  MEMBER(kSyncCenterInvalidID, 2701)                        \
  MEMBER(kSyncCenterInfoNotExist, 2702)                     \
  MEMBER(kSyncCenterInvalidCharacter, 2703)                 \
  MEMBER(kSyncCenterIsLeader, 2704)                         \
  MEMBER(kSyncCenterAlreadySynced, 2705)                    \
  MEMBER(kSyncCenterSlotUnlockInvalidSlot, 2706)            \
  MEMBER(kSyncCenterSlotNotDelayed, 2707)                   \
  MEMBER(kSyncCenterSlotDelayed, 2708)                      \
  MEMBER(kSyncCenterLevelLimitAlreadyUnlocked, 2709)        \
  MEMBER(kSyncCenterLevelLimitNotReached, 2710)             \
  MEMBER(KSyncCenterLevelLimitOverflow, 2711)               \
  /* Events */                                              \
  MEMBER(kEventInvalidID, 2801)                             \
  MEMBER(kEventNotTime, 2802)                               \
  MEMBER(kEventRewardAlreadyReceived, 2803)                 \
  MEMBER(kEventNotFinish, 2804)                             \
  MEMBER(kEventInvalidType, 2805)                           \
  /* Instance dungeons */                                   \
  MEMBER(kInstanceDungeonStageInvalid, 2901)                \
  MEMBER(kInstanceDungeonStageNotOpened, 2902)              \
  MEMBER(kInstanceDungeonInvalid, 2903)                     \
  MEMBER(kInstanceDungeonAlreadyCleared, 2904)              \
  MEMBER(kInstanceDungeonNotEnoughStar, 2905)               \
  MEMBER(kInstanceDungeonRewardAlreadyReceived, 2906)       \
  MEMBER(kInstanceDungeonItemSelectListEmpty, 2907)         \
  MEMBER(kInstanceDungeonCharacterSelectListEmpty, 2908)    \
  MEMBER(kInstanceDungeonReviveCountInvalid, 2909)          \
  /* Arena */                                               \
  MEMBER(kArenaInvalidID, 3001)                             \
  MEMBER(kArenaUpdateFailed, 3002)                          \
  MEMBER(kArenaMatchingNotExists, 3003)                     \
  MEMBER(kArenaFreeTicketNotEnough, 3004)                   \
  MEMBER(kArenaMatchingFailed, 3005)                        \
  MEMBER(kArenaPlayLogNotFind, 3006)                        \
  MEMBER(kArenaLogNotFind, 3007)                            \
  MEMBER(kArenaAlreadyRevenged, 3008)                       \
  MEMBER(kArenaRevengeNotAllow, 3009)                       \
  MEMBER(kArenaTicketNotEnough, 3010)                       \
  MEMBER(kArenaExpired, 3011)                               \
  MEMBER(kArenaBuyGlobalTicket, 3012)                       \
  MEMBER(kArenaInvalidMatching, 3013)                       \
  /* Guild */                                               \
  MEMBER(kGuildInvalidID, 4001)                             \
  MEMBER(kGuildUpdateFailed, 4002)                          \
  MEMBER(kGuildInfoNotExists, 4003)                         \
  MEMBER(kGuildJoinRequsetNotExists, 4101)                  \
  MEMBER(kGuildJoinNotTime, 4102)                           \
  MEMBER(kGuildJoinLimitMember, 4103)                       \
  MEMBER(kGuildJoinPrevent, 4104)                           \
  MEMBER(kGuildJoinAlreadyRequested, 4105)                  \
  MEMBER(kGuildJoinRequestMax, 4106)                        \
  MEMBER(kGuildJoinTargetRequestMax, 4107)                  \
  MEMBER(kGuildJoinAlreadyGuildMember, 4108)                \
  MEMBER(kGuildJoinAlreadyGuildJoin, 4109)                  \
  MEMBER(kGuildUserInfoNotExists, 4011)                     \
  MEMBER(kGuildUserUpdatedFailed, 4012)                     \
  MEMBER(kGuildUserDifferentID, 4013)                       \
  MEMBER(kGuildUserPositionError, 4014)                     \
  MEMBER(kGuildMessageDailyMax, 4015)                       \
  MEMBER(kGuildContributionInsertFailed, 4016)              \
  MEMBER(kGuildHuntInvalidID, 4017)                         \
  MEMBER(kGuildHuntExpired, 4018)                           \
  MEMBER(kGuildHuntCountNotEnough, 4019)                    \
  MEMBER(kGuildHuntInsertFailed, 4020)                      \
  MEMBER(kGuildHuntUserUpdateFailed, 4021)                  \
  MEMBER(kGuildHuntBestUserNotExists, 4022)                 \
  MEMBER(kGuildManagementKickUserInvalidID, 4201)           \
  MEMBER(kGuildPostDailyMax, 4016)                          \
  MEMBER(kGuildDBError, 4050)                               \
  /* Mail */                                                \
  MEMBER(kPostReceiveInvalidData, 5001)                     \
  MEMBER(kPostReceiveNotExists, 5002)                       \
  MEMBER(kPostReceiveExpired, 5003)                         \
  MEMBER(kPostNotOwner, 5004)                               \
  MEMBER(kPostRemoveInvalidData, 5005)                      \
  MEMBER(kPostAlreadyReceived, 5506)                        \
  /* Rewards */                                             \
  MEMBER(kRewardInvalidType, 6001)                          \
  MEMBER(kRewardInvalidID, 6002)                            \
  MEMBER(kRewardInvalidAmount, 6003)                        \
  MEMBER(kRewardResultGenreateFailed, 6004)                 \
  MEMBER(kRewardGiveFailed, 6201)                           \
  /* Encyclopedia */                                        \
  MEMBER(kEncyclopediaRewardInvalid, 7001)                  \
  /* Ranking first achievements */                          \
  MEMBER(kRankingFirstAchieveRewardAlreadyReceived, 8001)   \
  MEMBER(kRankingFirstAchieveRewardNotCleared, 8002)        \
  /* Store stock */                                         \
  MEMBER(kStoreStockInvalidId, 9001)                        \
  MEMBER(kStoreStockBuyNotAllow, 9002)                      \
  MEMBER(kStoreStockNotOpen, 9003)                          \
  /* Friends */                                             \
  MEMBER(kFriendsAlreadyAddRequest, 17001)                  \
  MEMBER(kFriendsAlreadyRelationship, 17002)                \
  MEMBER(kFriendsAddRequestExpired, 17003)                  \
  MEMBER(kFriendsNotRelationship, 17004)                    \
  MEMBER(kFriendsRequestReceiveMax, 17005)                  \
  MEMBER(kFriendsLifeSendDailyMax, 17006)                   \
  MEMBER(kFriendsLifeReceiveDailyMax, 17007)                \
  MEMBER(kFriendsRequestDailyMax, 17008)                    \
  MEMBER(kFriendsMax, 17009)                                \
  MEMBER(kFriendsTargetMax, 17010)                          \
  MEMBER(kFriendsLifeSendAlready, 17011)                    \
  /* Play-log checks */                                     \
  MEMBER(kPlayLogPlayerCharacterNotMatch, 18001)            \
  MEMBER(kPlayLogEnemyCharacterNotMatch, 8001)              \
  MEMBER(kPlayLogCombatPowerInvalid, 18003)                 \
  MEMBER(kPlayLogCharacterInvalidLevel, 18004)              \
  MEMBER(kPlayLogCharacterInvalidGrade, 18005)              \
  MEMBER(kPlayLogCharacterInvalidDataId, 18006)             \
  MEMBER(kPlayLogCharacterInvalidLevelCount, 18007)         \
  MEMBER(kPlayLogCharacterNotAllowLevel, 18008)             \
  MEMBER(kPlayLogZeroDealt, 18009)                          \
  /* Validation and tools */                                \
  MEMBER(kValidationContiousInvalidOverflow, 19001)         \
  MEMBER(kToolRequest, 20001)                               \
  /* Sign-in platforms */                                   \
  MEMBER(kPlatformAlreadyJoined, 100001)                    \
  MEMBER(kPlatformInvalidData, 100002)                      \
  MEMBER(kPlatformInvalidType, 100003)                      \
  MEMBER(kPlatformNotSupported, 100004)                     \
  MEMBER(kPlatformFriendInfoRequestCountInvalid, 100005)    \
  MEMBER(kPlatformInvalidAuth, 100006)                      \
  MEMBER(kPlatformBaseUserNotFind, 100007)                  \
  MEMBER(kPlatformBaseUserInvalidPlatform, 100008)          \
  MEMBER(kPlatformAlreadyChanged, 100009)                   \
  MEMBER(kPlatformRewardUpdateFailed, 100010)               \
  MEMBER(kPlatformChangeNotAllowJoinDate, 1000011)          \
  MEMBER(kPlatformLifeSendDailyCountLimit, 100051)          \
  MEMBER(kPlatformLifeSendDailyCountPerFriendLimit, 100052) \
  /* Facebook */                                            \
  MEMBER(kFacebookDuplicated, 101001)                       \
  MEMBER(kFacebookConnectFailed, 101002)                    \
  MEMBER(kFacebookInvalidFBID, 101003)                      \
  /* Google */                                              \
  MEMBER(kGoogleConnectFailed, 101501)                      \
  MEMBER(kGoogleAuthFailed, 101502)                         \
  MEMBER(kGoogleInvalidID, 101503)                          \
  /* Apple */                                               \
  MEMBER(kAppleDuplicated, 102001)                          \
  MEMBER(kAppleConnectFailed, 102002)                       \
  MEMBER(kAppleInvalidPlayerID, 102003)                     \
  MEMBER(kAppleAuthFailed, 102004)                          \
  MEMBER(kAppleTokenExpired, 102005)                        \
  MEMBER(kAppleInvalidSignature, 102006)                    \
  MEMBER(kAppleInvalidToken, 102007)                        \
  MEMBER(kAppleTokenNull, 102008)                           \
  /* Coupons */                                             \
  MEMBER(kCouponInvalidKey, 300001)                         \
  MEMBER(kCouponAlreadyUsedKey, 300002)                     \
  MEMBER(kCouponExpired, 300003)                            \
  MEMBER(kCouponUpdateFailed, 300004)                       \
  MEMBER(kCouponGroupUsedInsertFailed, 300005)              \
  MEMBER(kCouponAlreadyUsedGroup, 300006)                   \
  MEMBER(kCouponInvalidCSID, 3000007)                       \
  /* Ads */                                                 \
  MEMBER(kADRequestOverflow, 500001)                        \
  MEMBER(kADRequestInvalidType, 500002)                     \
  MEMBER(kADDelayTime, 500003)                              \
  /* Result */                                              \
  MEMBER(kNoError, 1000001)                                 \
  MEMBER(kNotSupported, 1000002)
PROTOCOL_ENUM(RequestErrorType, REQUEST_ERROR_TYPE_MEMBERS)

}  // namespace protocol
