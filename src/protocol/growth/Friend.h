/*
 * Carries the friend system: finding players, asking and answering, listing and removing friends,
 * and passing lives between them. A friendship starts as a FriendRequestInfo, is settled through
 * FriendAcceptRequest and is then described by FriendRelationshipInfo records. Searching goes by
 * CSID, while the requests that act on a friend use UIDs.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"

namespace protocol {

// One direction of a friendship; each friendship has two.
struct FriendRelationshipInfo {
  // The opposite record swaps Owner and FriendUID, so looking up one player as Owner finds just
  // that player's side.
  Text Owner{};
  Text FriendUID{};
  // Belongs to this direction only, so each side's sending is timed independently.
  DateTime LastLifeSend{};
  bool ReceiveLife{};  // the friend has collected the life last sent
};

struct FriendRequestInfo {
  Text Owner{};
  Text FriendUID{};
  DateTime ExpiredTime{};
};

struct LifeSendFriendInfo {
  Text UID{};
  std::int32_t SendCount{};
};

// Counts on two levels: SendCount here for all sending, and one SendCount per friend in the list.
struct LifeSendInfo {
  std::int32_t SendCount{};
  DateTime LastSendTime{};  // when the present count began
  List<Ref<LifeSendFriendInfo>> LifeSendFriendInfos{};
};

struct FriendSearchReqeust {
  static constexpr MessageType kMessageType{1601};
  using Result = struct FriendSearchResult;
  Text CSID{};
};

struct FriendSearchResult {
  static constexpr MessageType kMessageType{1602};
  List<Ref<PlayerInfo>> SearchResultList{};
};

struct FriendAddRequest {
  static constexpr MessageType kMessageType{1603};
  using Result = struct FriendAddResult;
  Text FriendUID{};
};

struct FriendAddResult {
  static constexpr MessageType kMessageType{1604};
};

struct FriendAcceptRequest {
  static constexpr MessageType kMessageType{1605};
  using Result = struct FriendAcceptResult;
  List<Text> FriendUIDList{};
  // Applies to the whole list, so accepting some players and refusing others takes two requests.
  bool IsAccept{};
};

struct FriendAcceptResult {
  static constexpr MessageType kMessageType{1606};
  // UIDs that couldn't be handled; empty means that none failed.
  List<Text> FailedList{};
};

struct FriendListRequest {
  static constexpr MessageType kMessageType{1607};
  using Result = struct FriendListResult;
};

struct FriendListResult {
  static constexpr MessageType kMessageType{1608};
  List<Ref<PlayerInfo>> FriendList{};
  // FriendUID tells which friend an entry is about, so matching needn't rely on list order.
  List<Ref<FriendRelationshipInfo>> RelationshipList{};
};

// IsMy is false by default, so an untouched request lists the requests received.
struct FriendAddRequestListRequest {
  static constexpr MessageType kMessageType{1609};
  using Result = struct FriendAddRequestListResult;
  bool IsMy{};  // those that the player sent, not those received
};

struct FriendAddRequestListResult {
  static constexpr MessageType kMessageType{1610};
  List<Ref<FriendRequestInfo>> requestList{};
  List<Ref<PlayerInfo>> FriendInfoList{};
};

struct FriendRemoveRequest {
  static constexpr MessageType kMessageType{1611};
  using Result = struct FriendRemoveResult;
  Text FriendUID{};
};

struct FriendRemoveResult {
  static constexpr MessageType kMessageType{1612};
};

struct FriendRecommendRequest {
  static constexpr MessageType kMessageType{1613};
  using Result = struct FriendRecommendResult;
};

struct FriendRecommendResult {
  static constexpr MessageType kMessageType{1614};
  List<Ref<PlayerInfo>> RecommendList{};
};

// Names the friends only; no amount is sent.
struct FriendSendLifeRequest {
  static constexpr MessageType kMessageType{1615};
  using Result = struct FriendSendLifeResult;
  List<Text> FriendUIDList{};
};

struct FriendSendLifeResult {
  static constexpr MessageType kMessageType{1616};
};

// The collector is the FriendUID of the sender's record, so it is that record's ReceiveLife which
// the claim concerns, not the one in the collector's own record.
struct FriendReceiveLifeRequest {
  static constexpr MessageType kMessageType{1617};
  using Result = struct FriendReceiveLifeResult;
  List<Text> FriendUIDList{};
};

struct FriendReceiveLifeResult {
  static constexpr MessageType kMessageType{1618};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
