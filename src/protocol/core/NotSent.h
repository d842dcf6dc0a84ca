/*
 * Plain data records for sessions, login events, packages, platform friends, coupons, guild joins
 * and validation counts, plus two enumerations that LoginEventInfo and PackageResultInfo use.
 * There is no logic here: a record is filled in from outside, field by field. The {} after every
 * field value-initialises it, so numbers and enumerations start at 0 rather than undefined. Unlike
 * the request and result structs of the protocol, these have no kMessageType and no Result alias.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/Envelope.h"
#include "protocol/core/Platform.h"
#include "protocol/core/Records.h"

// These records belong to the contract with the server, but no message carries them.
namespace protocol {

// A list macro: it takes the name of another macro and applies it to every row, so names and
// numbers are written only once. Every row but the last needs its trailing backslash, or the list
// ends early.
#define LOGIN_EVENT_TYPE_MEMBERS(MEMBER) \
  MEMBER(kInvalid, 0)                    \
  MEMBER(kOnce, 1)                       \
  MEMBER(kWeekly, 2)
// Because 0 is kInvalid, an event type that nobody filled in can be told apart from kOnce (1) and
// kWeekly (2).
PROTOCOL_ENUM(LoginEventType, LOGIN_EVENT_TYPE_MEMBERS)

#define PACKAGE_RECEIVE_TYPE_MEMBERS(MEMBER) \
  MEMBER(Item, 0)                            \
  MEMBER(Buff, 1)                            \
  MEMBER(Character, 2)                       \
  MEMBER(None, 9999)
PROTOCOL_ENUM(PackageReceiveType, PACKAGE_RECEIVE_TYPE_MEMBERS)

struct ResultCacheInfo {
  // The type and the number stand beside the result, so a cached result can be matched to its
  // request without opening it.
  MessageType RequestType{};
  std::int32_t RequestNum{};
  Ref<ResultPacket> Result{};
};

struct SessionInfo {
  Text SessionKey{};
  std::int32_t RequestNum{};
  Text UID{};
};

struct RefreshableInfo {
  std::int32_t Value{};
  DateTime LastRefreshTime{};
};

struct ClearInfo {
  Text UserUID{};
  Text Nickname{};
  Text ProfileImage{};
};

struct LoginEventInfo {
  std::int64_t EventID{};
  Text Title{};
  Text Message{};
  Text Sender{};
  std::int32_t RewardType{};
  std::int32_t RewardID{};
  std::int32_t RewardAmount{};
  DateTime StartDate{};
  DateTime EndDate{};
  std::int32_t StartTime{};
  std::int32_t EndTime{};
  Text ProcessID{};
  std::int32_t MailLimit{};
  List<std::int32_t> DayOfWeeks{};
  List<DevicePlatformType> PlatformList{};
  // Starts as kInvalid, so it must be set explicitly before the event counts as kOnce or kWeekly.
  LoginEventType EventType{};
  std::int32_t LastLogin{};
  StringType TitleType{};
  // Within this struct the name MessageType now means this field; to name the type of the message
  // numbers here, write protocol::MessageType.
  StringType MessageType{};
  std::int32_t TimeCorrection{};
  StringType SenderType{};
};

struct LoginEventReceiveInfo {
  std::int64_t EventID{};
  DateTime LastCheck{};
};

struct ItemCacheInfo {
  List<Ref<ItemInfo>> ItemInfos{};
};

struct PackageResultInfo {
  std::int32_t ReceiveID{};
  // Starts as Item, not None: {} gives 0, which is the Item row, while None is 9999. Set None
  // explicitly when nothing is received, or the record reads as an item with ReceiveID 0.
  PackageReceiveType ReceiveType{};
  std::int64_t ReceiveValue{};
  std::int32_t ReceiveParam{};
};

struct MessengerInfo {
  Text PlayerID{};
  Text AccessToken{};
};

struct PlatformFriendCacheInfo {
  PlatformType Platform{};
  Text PlatformUID{};
  Text UID{};
};

struct PlatformRewardInfo {
  std::int64_t RewardIndex{};
  // Says which platform platformUID belongs to; the two have to be read together. Starts as
  // kInvalid (0).
  PlatformType platform{};
  Text platformUID{};
  Text Title{};
  Text Message{};
  Text Sender{};
  std::int32_t RewardType{};
  std::int32_t RewardID{};
  std::int32_t RewardAmount{};
  std::int32_t MailLimit{};
  Text Notice{};
};

struct PlatformInviteInfo {
  DateTime InviteTime{};
  Text PlatformUID{};
};

struct PlatformMessageSendInfo {
  DateTime SendTime{};
  Text PlatformUID{};
};

struct CouponInfo {
  Text Key{};
  std::int32_t MailId{};
  // The dates of a coupon are plain 64-bit numbers, not the DateTime that StartDate and EndDate of
  // LoginEventInfo use, so the types do not mix without a conversion.
  std::int64_t GenerateDate{};
  std::int64_t ExpireData{};
  // A plain number here, whereas RewardInfo holds the RewardType enumeration; the compiler will
  // not check that a value is one of its members.
  std::int32_t RewardType{};
  std::int32_t RewardId{};
  std::int32_t RewardAmount{};
  Text ProcessId{};
  Text Used{};
  std::int64_t UseDate{};
  std::int32_t CouponGroupId{};
  std::int32_t Reusable{};
  std::int64_t ActivateDate{};
};

struct CouponGroupUsedInfo {
  std::int32_t Group{};
  Text Key{};
};

struct ChapterClearInfo {
  DateTime LastCheckTime{};
  std::int32_t Count{};
};

struct GuildJoinRquestInfo {
  Text UID{};
  Text GuildUID{};
  DateTime ExpiredTime{};
};

struct ValidationInfo {
  Text UID{};
  std::int32_t NormalCount{};
  std::int32_t InvalidCount{};
  std::int32_t ContinousInvalidCount{};
  DateTime LastCheck{};
  std::int32_t Banned{};
  std::int32_t MaxContinousInvalidCount{};
};

}  // namespace protocol
