/*
 * Answers the client's requests about friends: finding players, asking and accepting, listing, and
 * sending and taking hearts. Each handler works on the Turn, where Mine is the asking player's
 * account and Other gives another player's account to change. The daily counters in the player's
 * record start again at the first request of a new day. The rules of friendship itself are in
 * Friendships; the handlers add the limits and build the results.
 */
#include "protocol/Growth.h"
#include "standin/server/Answers.h"
#include "standin/server/Friendships.h"
#include "standin/server/Missions.h"
#include "standin/server/Players.h"
#include "standin/server/Reward.h"
#include "standin/server/simulated/SimulatedFriends.h"

namespace game::server {

using namespace protocol;

namespace {

// Drops the requests that have expired, and returns the others.
const List<Ref<FriendRequestInfo>>& RequestsTo(const Turn& turn, Account& account) {
  // A request ends at the very moment of ExpiredTime, just as in OpenFriendRequest. The two
  // comparisons have to agree.
  std::erase_if(account.FriendRequests, [&](const auto& request) { return request->ExpiredTime <= turn.Now; });
  return account.FriendRequests;
}

FriendSearchResult FriendSearch(Turn& turn, const FriendSearchReqeust& request) {
  return {.SearchResultList = PlayersOn(turn, lists::WithCSID(request.CSID))};
}

FriendRecommendResult FriendRecommend(Turn& turn, const FriendRecommendRequest&) {
  // Leaves out friends and players who still have an open request from this player. Somebody who
  // has asked this player is still recommended.
  return {.RecommendList = PlayersOn(turn, lists::Everybody(), [&](const Account& account) {
            return !IsFriend(turn.Mine, account.Player->UID) && !OpenFriendRequest(turn, account, turn.Player.UID);
          })};
}

FriendAddResult FriendAdd(Turn& turn, const FriendAddRequest& request) {
  Require(request.FriendUID != turn.Player.UID, Reason::kUserNotExists);
  Account& other = turn.Other(request.FriendUID);
  CountInfo& asked = *turn.Player.FriendRequestCountInfo;
  // Resets the count before it is compared below, or yesterday's requests would use up today's
  // limit.
  if (turn.IsNewDay(asked.LastCheckTime)) asked = {};
  Require(!IsFriend(turn.Mine, request.FriendUID), Reason::kFriendsAlreadyRelationship);
  // RequestsTo drops expired requests first, so an old one neither blocks a new request nor takes
  // up room in the size that is compared next.
  Require(!FindBy(RequestsTo(turn, other), &FriendRequestInfo::Owner, turn.Player.UID),
          Reason::kFriendsAlreadyAddRequest);
  Require(static_cast<std::int32_t>(other.FriendRequests.size()) < turn.Constants.FriendsReceiveMax,
          Reason::kFriendsRequestReceiveMax);
  Require(asked.Count < turn.Constants.FriendsRequestDailyMax, Reason::kFriendsRequestDailyMax);
  // Counted only after all checks, so a refused request costs nothing. With a daily limit of 20, a
  // count of 19 still passes and becomes 20, and the next request is refused.
  asked = {.LastCheckTime = turn.Now, .Count = asked.Count + 1};
  AddFriendRequest(turn, other, turn.Player.UID);
  return {};
}

// A request that cannot be accepted fails alone, and stays for as long as it has not expired.
FriendAcceptResult FriendAccept(Turn& turn, const FriendAcceptRequest& request) {
  FriendAcceptResult result;
  for (const Text& uid : request.FriendUIDList) {
    // Declining does not look at the expiry and never adds to FailedList. When accepting, a UID
    // that is listed twice fails the second time, because Befriend has removed its request.
    if (!request.IsAccept) {
      RemoveBy(turn.Mine.FriendRequests, &FriendRequestInfo::Owner, uid);
    } else if (!OpenFriendRequest(turn, turn.Mine, uid) || !Befriend(turn, uid)) {
      result.FailedList.push_back(uid);
    }
  }
  return result;
}

// The client learns of new friends and hearts only here, so this is where the simulated players act.
FriendListResult FriendList(Turn& turn, const FriendListRequest&) {
  UpdateSimulatedFriends(turn);
  // Starts with the player's own sides; the loop adds those of the friends, which show the hearts
  // that can be taken. Three friends with complete accounts give six entries.
  FriendListResult result{.RelationshipList = turn.Mine.Friends};
  for (const auto& mine : turn.Mine.Friends) {
    const auto account = turn.All().Find(mine->FriendUID);
    // The player's own side stays in RelationshipList even when the friend's account is not found.
    if (!account) continue;
    result.FriendList.push_back(PlayerOf(turn.Data, *account));
    const auto theirs = FindBy(account->Friends, &FriendRelationshipInfo::FriendUID, turn.Player.UID);
    if (theirs) result.RelationshipList.push_back(theirs);
  }
  return result;
}

FriendAddRequestListResult FriendAddRequestList(Turn& turn, const FriendAddRequestListRequest& request) {
  FriendAddRequestListResult result;
  if (!request.IsMy) {
    result.requestList = RequestsTo(turn, turn.Mine);
    // A request whose sender is not found stays in requestList without an entry in FriendInfoList,
    // so the two lists can differ in length.
    for (const auto& received : result.requestList) {
      if (const auto account = turn.All().Find(received->Owner)) {
        result.FriendInfoList.push_back(PlayerOf(turn.Data, *account));
      }
    }
    return result;
  }
  for (const auto& asked : turn.All().Whole(lists::AskedForFriendshipBy(turn.Player.UID))) {
    // Expired requests stay in an account until something drops them, so each one found is tested
    // again here.
    const auto sent = OpenFriendRequest(turn, *asked, turn.Player.UID);
    if (!sent) continue;
    result.requestList.push_back(sent);
    result.FriendInfoList.push_back(PlayerOf(turn.Data, *asked));
  }
  return result;
}

// The other player may have ended the friendship already. Then nothing is left to do.
FriendRemoveResult FriendRemove(Turn& turn, const FriendRemoveRequest& request) {
  if (IsFriend(turn.Mine, request.FriendUID)) EndFriendship(turn, request.FriendUID);
  return {};
}

// A friend may have left since the client fetched its list. The hearts of the others move all the same.
List<Text> StillFriends(const Turn& turn, List<Text> uids) {
  std::erase_if(uids, [&turn](const Text& uid) { return !IsFriend(turn.Mine, uid); });
  // Also refuses a list that was empty from the start.
  Require(!uids.empty(), Reason::kFriendsNotRelationship);
  return uids;
}

FriendSendLifeResult FriendSendLife(Turn& turn, const FriendSendLifeRequest& request) {
  LifeSendInfo& sent = *turn.Player.LifeSendInfo;
  // Clears the count and the list of friends served. LastSendTime is written only here, so it
  // holds the time of the day's first request, which is enough to notice the next day.
  if (turn.IsNewDay(sent.LastSendTime)) sent = {.LastSendTime = turn.Now};
  for (const Text& uid : StillFriends(turn, request.FriendUIDList)) {
    const auto side = FindBy(turn.Mine.Friends, &FriendRelationshipInfo::FriendUID, uid);
    // The list grows within this loop, so a UID that occurs twice in one request is refused as
    // well.
    Require(!FindBy(sent.LifeSendFriendInfos, &LifeSendFriendInfo::UID, uid), Reason::kFriendsLifeSendAlready);
    Require(sent.SendCount < turn.Constants.FriendsLifeSendDailyMax, Reason::kFriendsLifeSendDailyMax);
    ++sent.SendCount;
    sent.LifeSendFriendInfos.push_back(MakeRef(LifeSendFriendInfo{.UID = uid, .SendCount = 1}));
    side->LastLifeSend = turn.Now;
    // Marks the heart as not yet taken. One left over from an earlier day is replaced, not added
    // to.
    side->ReceiveLife = false;
    Achieve(turn, Feat::kHeartSent);
  }
  return {};
}

FriendReceiveLifeResult FriendReceiveLife(Turn& turn, const FriendReceiveLifeRequest& request) {
  CountInfo& taken = *turn.Player.LifeReceiveCountInfo;
  if (turn.IsNewDay(taken.LastCheckTime)) taken = {};
  Reward reward(turn);
  for (const Text& uid : StillFriends(turn, request.FriendUIDList)) {
    // The heart is recorded on the side of the friend who sent it, so taking it changes the
    // friend's account.
    const auto side = FindBy(turn.Other(uid).Friends, &FriendRelationshipInfo::FriendUID, turn.Player.UID);
    // A heart can be taken once, and only on the day it was sent. Setting ReceiveLife below also
    // stops a UID that is listed twice.
    Require(side && !side->ReceiveLife && !turn.IsNewDay(side->LastLifeSend), Reason::kFriendsNotRelationship);
    Require(taken.Count < turn.Constants.FriendsLifeReceiveDailyMax &&
                turn.Count(ItemID::FriendPoint) < turn.Constants.FriendsLifeHoldMax,
            Reason::kFriendsLifeReceiveDailyMax);
    side->ReceiveLife = true;
    taken = {.LastCheckTime = turn.Now, .Count = taken.Count + 1};
    reward.Item(ItemID::FriendPoint, 1);
  }
  return {.RewardResult = reward.Result()};
}

// Runs during static initialization. The handlers are local to this namespace, so a new one can be
// reached only when it is added here.
const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(FriendSearch);
  answers.On(FriendRecommend);
  answers.On(FriendAdd);
  answers.On(FriendAccept);
  answers.On(FriendList);
  answers.On(FriendAddRequestList);
  answers.On(FriendRemove);
  answers.On(FriendSendLife);
  answers.On(FriendReceiveLife);
});

}  // namespace
}  // namespace game::server
