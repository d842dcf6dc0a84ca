#pragma once

#include "core/List.h"
#include "core/Text.h"

// The hearts that friends send each other once a day. A friendship has two records in
// Player().FriendRelationshipInfos: each tells of the last heart that its Owner has sent.
namespace game {

// Whether this friend has sent a heart today that the player has not collected.
bool CanReceiveHeart(const Text& friendUID);
// Whether any friend has sent such a heart.
bool HasHeartFromFriend();
// Whether the player has not sent this friend a heart today.
bool CanSendHeart(const Text& friendUID);

// --- The limits
int HeartsLeftToSendToday();
int HeartsLeftToReceiveToday();
int RoomForHearts();  // how many more the player can hold

// The first friends of the list with whom hearts can be traded, as many as the limits allow.
List<Text> FriendsToReceiveFrom();
List<Text> FriendsToSendTo();

// Count the hearts after the server has confirmed them. The collected hearts themselves come as the answer's reward.
void UpdateSendLifeInfo(const List<Text>& friendUIDs);
void UpdateReceiveHeartInfo(const List<Text>& friendUIDs);

}  // namespace game
