#include <algorithm>

#include "protocol/Growth.h"
#include "standin/server/Answers.h"
#include "standin/server/Missions.h"
#include "standin/server/Players.h"
#include "standin/server/Reward.h"

namespace game::server {

using namespace protocol;

namespace {

// A friendship has two sides. Each player's account keeps the side that the player owns: when the last heart went out,
// and whether the friend has taken it.

bool IsFriend(const Account& account, const Text& uid) {
  return !!FindBy(account.Friends, &FriendRelationshipInfo::FriendUID, uid);
}

bool IsFull(const Turn& turn, const Account& account) {
  return static_cast<std::int32_t>(account.Friends.size()) >= turn.Constants.FriendsMax;
}

// Requests grow old.
const List<Ref<FriendRequestInfo>>& RequestsTo(const Turn& turn, Account& account) {
  std::erase_if(account.FriendRequests, [&](const auto& request) { return request->ExpiredTime <= turn.Now; });
  return account.FriendRequests;
}

FriendSearchResult FriendSearch(Turn& turn, const FriendSearchReqeust& request) {
  return {.SearchResultList = PlayersOn(turn, lists::WithCSID(request.CSID))};
}

FriendRecommendResult FriendRecommend(Turn& turn, const FriendRecommendRequest&) {
  return {.RecommendList = PlayersOn(turn, lists::Everybody(), [&](const Account& account) {
            return !IsFriend(turn.Mine, account.Player->UID) &&
                   !FindBy(account.FriendRequests, &FriendRequestInfo::Owner, turn.Player.UID);
          })};
}

FriendAddResult FriendAdd(Turn& turn, const FriendAddRequest& request) {
  Require(request.FriendUID != turn.Player.UID, Reason::kUserNotExists);
  Account& other = turn.Other(request.FriendUID);
  CountInfo& asked = *turn.Player.FriendRequestCountInfo;
  if (turn.IsNewDay(asked.LastCheckTime)) asked = {};
  Require(!IsFriend(turn.Mine, request.FriendUID), Reason::kFriendsAlreadyRelationship);
  Require(!FindBy(RequestsTo(turn, other), &FriendRequestInfo::Owner, turn.Player.UID),
          Reason::kFriendsAlreadyAddRequest);
  Require(static_cast<std::int32_t>(other.FriendRequests.size()) < turn.Constants.FriendsReceiveMax,
          Reason::kFriendsRequestReceiveMax);
  Require(asked.Count < turn.Constants.FriendsRequestDailyMax, Reason::kFriendsRequestDailyMax);
  asked = {.LastCheckTime = turn.Now, .Count = asked.Count + 1};
  const DateTime end = turn.Now + TimeSpan::FromHours(turn.Constants.FriendsRequestExpireTime);
  other.FriendRequests.push_back(
      MakeRef(FriendRequestInfo{.Owner = turn.Player.UID, .FriendUID = request.FriendUID, .ExpiredTime = end}));
  return {};
}

bool Befriend(Turn& turn, const Text& uid) {
  const auto account = turn.All().Find(uid);
  if (!account || account->IsDeleted || IsFull(turn, *account)) return false;
  turn.Mine.Friends.push_back(MakeRef(FriendRelationshipInfo{.Owner = turn.Player.UID, .FriendUID = uid}));
  turn.Other(uid).Friends.push_back(MakeRef(FriendRelationshipInfo{.Owner = uid, .FriendUID = turn.Player.UID}));
  return true;
}

FriendAcceptResult FriendAccept(Turn& turn, const FriendAcceptRequest& request) {
  FriendAcceptResult result;
  for (const Text& uid : request.FriendUIDList) {
    const auto& received = RequestsTo(turn, turn.Mine);
    Require(!!FindBy(received, &FriendRequestInfo::Owner, uid), Reason::kFriendsAddRequestExpired);
    if (request.IsAccept) Require(!IsFull(turn, turn.Mine), Reason::kFriendsMax);
    if (request.IsAccept && !IsFriend(turn.Mine, uid) && !Befriend(turn, uid)) {
      result.FailedList.push_back(uid);
    } else {
      RemoveBy(turn.Mine.FriendRequests, &FriendRequestInfo::Owner, uid);
    }
  }
  return result;
}

FriendListResult FriendList(Turn& turn, const FriendListRequest&) {
  FriendListResult result{.RelationshipList = turn.Mine.Friends};
  for (const auto& mine : turn.Mine.Friends) {
    const auto account = turn.All().Find(mine->FriendUID);
    if (!account) continue;
    result.FriendList.push_back(PlayerOf(*account));
    const auto theirs = FindBy(account->Friends, &FriendRelationshipInfo::FriendUID, turn.Player.UID);
    if (theirs) result.RelationshipList.push_back(theirs);
  }
  return result;
}

FriendAddRequestListResult FriendAddRequestList(Turn& turn, const FriendAddRequestListRequest& request) {
  FriendAddRequestListResult result;
  if (!request.IsMy) {
    result.requestList = RequestsTo(turn, turn.Mine);
    for (const auto& received : result.requestList) {
      if (const auto account = turn.All().Find(received->Owner)) result.FriendInfoList.push_back(PlayerOf(*account));
    }
    return result;
  }
  result.FriendInfoList = PlayersOn(turn, lists::AskedForFriendshipBy(turn.Player.UID));
  for (const auto& asked : result.FriendInfoList) {
    const auto& received = turn.All().Find(asked->UID)->FriendRequests;
    result.requestList.push_back(FindBy(received, &FriendRequestInfo::Owner, turn.Player.UID));
  }
  return result;
}

FriendRemoveResult FriendRemove(Turn& turn, const FriendRemoveRequest& request) {
  Require(IsFriend(turn.Mine, request.FriendUID), Reason::kFriendsNotRelationship);
  RemoveBy(turn.Mine.Friends, &FriendRelationshipInfo::FriendUID, request.FriendUID);
  if (!turn.All().Find(request.FriendUID)->IsDeleted) {
    RemoveBy(turn.Other(request.FriendUID).Friends, &FriendRelationshipInfo::FriendUID, turn.Player.UID);
  }
  return {};
}

FriendSendLifeResult FriendSendLife(Turn& turn, const FriendSendLifeRequest& request) {
  LifeSendInfo& sent = *turn.Player.LifeSendInfo;
  if (turn.IsNewDay(sent.LastSendTime)) sent = {.LastSendTime = turn.Now};
  for (const Text& uid : request.FriendUIDList) {
    const auto side = FindBy(turn.Mine.Friends, &FriendRelationshipInfo::FriendUID, uid);
    Require(!!side, Reason::kFriendsNotRelationship);
    Require(!FindBy(sent.LifeSendFriendInfos, &LifeSendFriendInfo::UID, uid), Reason::kFriendsLifeSendAlready);
    Require(sent.SendCount < turn.Constants.FriendsLifeSendDailyMax, Reason::kFriendsLifeSendDailyMax);
    ++sent.SendCount;
    sent.LifeSendFriendInfos.push_back(MakeRef(LifeSendFriendInfo{.UID = uid, .SendCount = 1}));
    side->LastLifeSend = turn.Now;
    side->ReceiveLife = false;
    Achieve(turn, Feat::kHeartSent);
  }
  return {};
}

FriendReceiveLifeResult FriendReceiveLife(Turn& turn, const FriendReceiveLifeRequest& request) {
  CountInfo& taken = *turn.Player.LifeReceiveCountInfo;
  if (turn.IsNewDay(taken.LastCheckTime)) taken = {};
  Reward reward(turn);
  for (const Text& uid : request.FriendUIDList) {
    const auto side = FindBy(turn.Other(uid).Friends, &FriendRelationshipInfo::FriendUID, turn.Player.UID);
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
