#pragma once

#include "standin/server/Turn.h"

// A friendship has two sides. Each player's account keeps the side that the player owns: when the last heart went out,
// and whether the friend has taken it. A request stands in the account of the player who was asked.
namespace game::server {

bool IsFriend(const Account& account, const Text& uid);
bool HasRoomForFriend(const Turn& turn, const Account& account);

// The request that the account has from that player. Empty when there is none, or when it has expired.
Ref<protocol::FriendRequestInfo> OpenFriendRequest(const Turn& turn, const Account& asked, const Text& askerUid);
void AddFriendRequest(const Turn& turn, Account& asked, const Text& askerUid);

// Makes friends of the turn's player and that one, and removes the requests between them. False, and nothing changes,
// when they are friends already, when one of them has no room, or when the other account is gone.
bool Befriend(Turn& turn, const Text& uid);
// Removes both sides of the friendship with this friend.
void EndFriendship(Turn& turn, const Text& friendUid);
// For a player who deletes the account: no friend and no request of theirs stays in anybody's list.
void EndAllFriendships(Turn& turn);

}  // namespace game::server
