/*
 * Works out from the player's state with whom hearts can be traded, and books the trades. One list
 * of relationships is read from two sides: by Owner for hearts that come from a friend, by
 * FriendUID for those that go to him. The daily limits and these lookups together pick the
 * friends. The update functions write the same counters and records, so later questions already
 * see the result.
 */
#include "player/FriendHearts.h"

#include <algorithm>

#include "core/Records.h"
#include "core/TimeUtility.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "protocol/growth/Friend.h"

namespace game {
namespace {

using protocol::FriendRelationshipInfo;

Ref<FriendRelationshipInfo> RelationshipFrom(const Text& friendUID) {
  return FindBy(Player().FriendRelationshipInfos, &FriendRelationshipInfo::Owner, friendUID);
}

Ref<FriendRelationshipInfo> RelationshipTo(const Text& friendUID) {
  return FindBy(Player().FriendRelationshipInfos, &FriendRelationshipInfo::FriendUID, friendUID);
}

// A heart that was not collected is lost at the daily reset.
bool IsHeartWaiting(const FriendRelationshipInfo& relationship) {
  const int hour = Player().GameConstants().DailyRefreshTime;
  const DateTime lastReset = TimeUtility::CalculateLastHourResetTime(TimeUtility::ServerBaseUtcNow(), hour);
  // Nothing has to be written at the reset; the comparison alone lets a heart expire. With a reset
  // at 5:00, one sent at 4:50 stops waiting at 5:00.
  return !relationship.ReceiveLife && relationship.LastLifeSend > lastReset;
}

List<Text> FirstFriends(int most, bool (*isWanted)(const Text&)) {
  List<Text> uids;
  for (const auto& player : Player().FriendPlayerInfos) {
    // The order of the friend list is kept. A limit of zero or below, as when the player holds
    // more than the maximum, gives an empty list.
    if (std::ssize(uids) < most && isWanted(player->UID)) uids.push_back(player->UID);
  }
  return uids;
}

}  // namespace

bool CanReceiveHeart(const Text& friendUID) {
  const auto relationship = RelationshipFrom(friendUID);
  return relationship && IsHeartWaiting(*relationship);
}

bool HasHeartFromFriend() {
  return std::ranges::any_of(Player().FriendRelationshipInfos, [](const auto& relationship) {
    // The player's own records tell of hearts he has sent, so they must not count as hearts
    // waiting for him.
    return relationship->Owner != Player().UserUID && IsHeartWaiting(*relationship);
  });
}

bool CanSendHeart(const Text& friendUID) {
  return RelationshipTo(friendUID) &&
         !FindBy(Player().LifeSendInfo->LifeSendFriendInfos, &protocol::LifeSendFriendInfo::UID, friendUID);
}

int HeartsLeftToSendToday() {
  return Player().GameConstants().FriendsLifeSendDailyMax - Player().LifeSendInfo->SendCount;
}

int HeartsLeftToReceiveToday() {
  return Player().GameConstants().FriendsLifeReceiveDailyMax - Player().LifeReceiveCountInfo->Count;
}

int RoomForHearts() {
  return static_cast<int>(Player().GameConstants().FriendsLifeHoldMax - Player().GetItemCount(ItemID::FriendPoint));
}

List<Text> FriendsToReceiveFrom() {
  // The smaller limit wins: 10 left today but room for 3 gives at most 3 friends.
  return FirstFriends(std::min(HeartsLeftToReceiveToday(), RoomForHearts()), CanReceiveHeart);
}

List<Text> FriendsToSendTo() { return FirstFriends(HeartsLeftToSendToday(), CanSendHeart); }

void UpdateSendLifeInfo(const List<Text>& friendUIDs) {
  RefreshFriendsInfos();
  protocol::LifeSendInfo& sent = *EditPlayer().LifeSendInfo;
  for (const Text& uid : friendUIDs) {
    // This entry makes CanSendHeart answer false for the friend, while the sum below lowers
    // HeartsLeftToSendToday.
    sent.LifeSendFriendInfos.push_back(MakeRef(protocol::LifeSendFriendInfo{.UID = uid, .SendCount = 1}));
    ++sent.SendCount;
    if (const auto relationship = RelationshipTo(uid)) relationship->LastLifeSend = TimeUtility::ServerBaseUtcNow();
  }
}

void UpdateReceiveHeartInfo(const List<Text>& friendUIDs) {
  RefreshFriendsInfos();
  protocol::CountInfo& received = *EditPlayer().LifeReceiveCountInfo;
  for (const Text& uid : friendUIDs) {
    ++received.Count;
    received.LastCheckTime = TimeUtility::ServerBaseUtcNow();
    // With this mark the heart no longer waits, so FriendsToReceiveFrom does not offer it again.
    if (const auto relationship = RelationshipFrom(uid)) relationship->ReceiveLife = true;
  }
}

}  // namespace game
