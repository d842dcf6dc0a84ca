/*
 * Works out what simulated players have done as friends at the time the turn's player needs to
 * know it, from the times stored in requests and friendships. Requests are accepted before hearts
 * are sent, so that a new friend can send one in the same call.
 */
#include "standin/server/simulated/SimulatedFriends.h"

#include "standin/server/Friendships.h"
#include "standin/server/simulated/SimulatedPlayers.h"

namespace game::server {

using protocol::FriendRelationshipInfo;
using protocol::FriendRequestInfo;

namespace {

// A request counts even when it has expired by now, since it was accepted long before that.
bool HasAccepted(const Turn& turn, const Account& asked) {
  const auto simulated = SimulatedPlayerOf(turn.Data, asked);
  const auto request = FindBy(asked.FriendRequests, &FriendRequestInfo::Owner, turn.Player.UID);
  // AcceptSeconds of 0 marks a player who never accepts.
  if (!simulated || simulated->AcceptSeconds == 0 || !request) return false;
  // The request holds only its expiry, so the time of sending is counted back. With a life of 72
  // hours, one that expires on Thursday at noon was sent on Monday at noon, and 90 AcceptSeconds
  // make it accepted from 12:01:30.
  const DateTime sent = request->ExpiredTime - TimeSpan::FromHours(turn.Constants.FriendsRequestExpireTime);
  return sent + TimeSpan::FromSeconds(simulated->AcceptSeconds) <= turn.Now;
}

void AcceptRequests(Turn& turn) {
  for (const auto& asked : turn.All().Whole(lists::AskedForFriendshipBy(turn.Player.UID))) {
    if (HasAccepted(turn, *asked)) Befriend(turn, asked->Player->UID);
  }
}

void SendHeart(Turn& turn, const Text& friendUid) {
  // Finds the friend's own entry about the turn's player, which must exist, since the result is
  // used unchecked.
  const auto sideOf = [&](const Account& account) {
    return FindBy(account.Friends, &FriendRelationshipInfo::FriendUID, turn.Player.UID);
  };
  const auto account = turn.All().Find(friendUid);
  if (!account || !SimulatedPlayerOf(turn.Data, *account)) return;
  if (!turn.IsNewDay(sideOf(*account)->LastLifeSend)) return;
  const auto side = sideOf(turn.Other(friendUid));
  // Makes later calls on the same day return above, so there is one heart a day.
  side->LastLifeSend = turn.Now;
  side->ReceiveLife = false;
}

}  // namespace

void AskNewcomerForFriendship(Turn& turn) {
  for (const auto& [id, row] : turn.Data.SimulatedPlayers.SimulatedPlayerDataDict()) {
    if (!row.AsksNewcomers) continue;
    const auto asker = turn.All().Find(std::to_string(id));
    if (asker && HasRoomForFriend(turn, *asker)) AddFriendRequest(turn, turn.Mine, asker->Player->UID);
  }
}

void UpdateSimulatedFriends(Turn& turn) {
  AcceptRequests(turn);
  for (const auto& side : turn.Mine.Friends) SendHeart(turn, side->FriendUID);
}

}  // namespace game::server
