/*
 * Keeps the player's friends, the requests sent and received, and the recommendations in step with
 * the server. Single changes edit the lists that are already held, and a fetched friend list
 * replaces them. Hearts received from friends are given as a reward and then noted for their
 * senders.
 */
#include "player/answers/Friends.h"

#include "core/Records.h"
#include "core/TimeUtility.h"
#include "player/ClientDataManager.h"
#include "player/FriendHearts.h"
#include "player/LocalChanges.h"
#include "player/answers/Pay.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"
#include "protocol/growth/Friend.h"

namespace game {

using protocol::PlayerInfo;

void ApplyFriendAdd(const Text& friendUID) {
  // Comes before the count, so that this request is added to the refreshed number.
  RefreshFriendsInfos();
  ++EditPlayer().FriendRequestCountInfo->Count;
  EditPlayer().FriendRequestCountInfo->LastCheckTime = TimeUtility::ServerBaseUtcNow();
  // Of somebody who was asked only the uid is read; the next fetch brings the whole record.
  EditPlayer().InviteFriend(MakeRef(PlayerInfo{.UID = friendUID}));
}

void ApplyFriendRemove(const Text& friendUID) {
  const auto known = FindBy(Player().FriendPlayerInfos, &PlayerInfo::UID, friendUID);
  if (known) EditPlayer().RemoveFriend(known);
}

void ApplyFriendAccept(const List<Text>& friendUIDs, bool isAccept, const List<Text>& failed) {
  // Collected in a list of its own, because removing requests while walking through them would
  // upset the loop. If A and B are answered and B failed, only A is collected. A refusal skips the
  // friend list but still removes the request.
  List<Ref<PlayerInfo>> answered;
  for (const auto& sender : Player().FriendRequestList) {
    if (friendUIDs.Contains(sender->UID) && !failed.Contains(sender->UID)) answered.push_back(sender);
  }
  if (isAccept) EditPlayer().AddFriend(answered);
  EditPlayer().RemoveFriendRequest(answered);
}

// Both lists come from one answer and are replaced together, so they describe the same friends.
void ApplyFriendList(const protocol::FriendListResult& answer) {
  EditPlayer().FriendPlayerInfos = answer.FriendList;
  EditPlayer().FriendRelationshipInfos = answer.RelationshipList;
}

// Neither the player nor his friends are worth recommending.
void ApplyFriendRecommend(const List<Ref<PlayerInfo>>& recommended) {
  EditPlayer().FriendRecommendList = recommended;
  std::erase_if(EditPlayer().FriendRecommendList, [](const auto& player) {
    return player->UID == Player().UserUID || FindBy(Player().FriendPlayerInfos, &PlayerInfo::UID, player->UID);
  });
}

void ApplyFriendReceiveLife(const List<Text>& friendUIDs, const Ref<protocol::RewardResultInfo>& reward) {
  GiveAtOnce(reward);
  UpdateReceiveHeartInfo(friendUIDs);
}

}  // namespace game
