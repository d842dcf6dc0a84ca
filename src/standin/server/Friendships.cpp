/*
 * Makes and ends friendships so that both players' accounts change together: a side in one account
 * has its counterpart in the other. Befriend turns requests into two sides, and EndFriendship
 * removes both. Expired requests are ignored here, not deleted.
 */
#include "standin/server/Friendships.h"

namespace game::server {

using protocol::FriendRelationshipInfo;
using protocol::FriendRequestInfo;

namespace {

void AddSide(Account& account, const Text& friendUid) {
  account.Friends.push_back(MakeRef(FriendRelationshipInfo{.Owner = account.Player->UID, .FriendUID = friendUid}));
  // Befriend calls this for both accounts, so requests that crossed each other both disappear.
  RemoveBy(account.FriendRequests, &FriendRequestInfo::Owner, friendUid);
}

}  // namespace

bool IsFriend(const Account& account, const Text& uid) {
  return !!FindBy(account.Friends, &FriendRelationshipInfo::FriendUID, uid);
}

bool HasRoomForFriend(const Turn& turn, const Account& account) {
  return std::ssize(account.Friends) < turn.Constants.FriendsMax;
}

Ref<FriendRequestInfo> OpenFriendRequest(const Turn& turn, const Account& asked, const Text& askerUid) {
  const auto request = FindBy(asked.FriendRequests, &FriendRequestInfo::Owner, askerUid);
  return request && turn.Now < request->ExpiredTime ? request : nullptr;
}

// Checks nothing itself. The caller makes sure that there is no earlier request and that the
// limits are kept.
void AddFriendRequest(const Turn& turn, Account& asked, const Text& askerUid) {
  const DateTime end = turn.Now + TimeSpan::FromHours(turn.Constants.FriendsRequestExpireTime);
  asked.FriendRequests.push_back(
      MakeRef(FriendRequestInfo{.Owner = askerUid, .FriendUID = asked.Player->UID, .ExpiredTime = end}));
}

bool Befriend(Turn& turn, const Text& uid) {
  const auto other = turn.All().Find(uid);
  if (!other || other->IsDeleted || IsFriend(turn.Mine, uid)) return false;
  // All tests come before the first change, so a false result leaves both accounts untouched.
  if (!HasRoomForFriend(turn, turn.Mine) || !HasRoomForFriend(turn, *other)) return false;
  AddSide(turn.Mine, uid);
  AddSide(turn.Other(uid), turn.Player.UID);
  return true;
}

void EndFriendship(Turn& turn, const Text& friendUid) {
  RemoveBy(turn.Records.Change<Account>(friendUid).Friends, &FriendRelationshipInfo::FriendUID, turn.Player.UID);
  RemoveBy(turn.Mine.Friends, &FriendRelationshipInfo::FriendUID, friendUid);
}

void EndAllFriendships(Turn& turn) {
  const auto sides = turn.Mine.Friends;  // This is a copy, since each step shortens the list.
  for (const auto& side : sides) EndFriendship(turn, side->FriendUID);
  // Requests that this player sent stand in the accounts of those who were asked, so they are
  // looked up there. Requests the player received are not touched.
  for (const auto& asked : turn.All().Whole(lists::AskedForFriendshipBy(turn.Player.UID))) {
    RemoveBy(turn.Other(asked->Player->UID).FriendRequests, &FriendRequestInfo::Owner, turn.Player.UID);
  }
}

}  // namespace game::server
