#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "core/Text.h"

namespace protocol {
struct FriendListResult;
struct PlayerInfo;
struct RewardResultInfo;
}  // namespace protocol

// What the answers to the requests in net/api/Friends.cpp change in the player's state.
namespace game {

void ApplyFriendAdd(const Text& friendUID);
void ApplyFriendRemove(const Text& friendUID);
// The requests of those for whom it failed stay.
void ApplyFriendAccept(const List<Text>& friendUIDs, bool isAccept, const List<Text>& failed);
void ApplyFriendList(const protocol::FriendListResult& answer);
void ApplyFriendRecommend(const List<Ref<protocol::PlayerInfo>>& recommended);
void ApplyFriendReceiveLife(const List<Text>& friendUIDs, const Ref<protocol::RewardResultInfo>& reward);

}  // namespace game
