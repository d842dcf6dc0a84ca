/*
 * Sends the friend requests and keeps the local friend, request and heart data in step with the
 * answers. They all go through SendToFriends, which sets FailsQuietly and names a failure handler,
 * so errors are treated alike unless a method passes its own. The local update comes before done,
 * which lets a screen refresh straight from the player's data.
 */
#include "player/answers/Friends.h"
#include "net/api/Send.h"
#include "player/FriendHearts.h"
#include "protocol/growth/Friend.h"

namespace game {

using namespace protocol;

namespace {

// Wraps Send with the options shared by this area. Without a handler of its own, a request falls
// back on the general error handling.
template <class Message, class OnAnswer>
void SendToFriends(const Message& message, OnAnswer onAnswer, Fail failed = ErrorPolicy::RequestErrorProcess) {
  Send(message, std::move(onAnswer), {.OnFail = std::move(failed), .FailsQuietly = true});
}

// Adds a reaction to one error on top of the general handling, which runs first for every error.
// The callback is optional and fires only when the other player is no longer a friend, so a caller
// can refresh its list.
Fail IfNoFriend(Call<> noFriend) {
  return [noFriend](RequestErrorType error) {
    ErrorPolicy::RequestErrorProcess(error);
    if (error == RequestErrorType::kFriendsNotRelationship && noFriend) noFriend();
  };
}

}  // namespace

void HalvenorNetworkManager::SendFriendSearchReqeust(Text csID, Call<Players> done) {
  SendToFriends(FriendSearchReqeust{.CSID = csID}, [=](FriendSearchResult& answer) {
    // Search results go to the caller alone; nothing is stored.
    done(answer.SearchResultList);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendFriendAddRequest(Text friendUID, Call<> done) {
  SendToFriends(FriendAddRequest{.FriendUID = friendUID}, ThenLoadingOff([=] {
                  ApplyFriendAdd(friendUID);
                  done();
                }));
}

void HalvenorNetworkManager::SendFriendRemoveRequest(Text friendUID, Call<> done) {
  SendToFriends(FriendRemoveRequest{.FriendUID = friendUID}, ThenLoadingOff([=] {
                  ApplyFriendRemove(friendUID);
                  done();
                }));
}

void HalvenorNetworkManager::SendFriendAcceptRequest(List<Text> friendUIDs, bool isAccept, Call<List<Text>> done) {
  SendToFriends(FriendAcceptRequest{.FriendUIDList = friendUIDs, .IsAccept = isAccept},
                [=](FriendAcceptResult& answer) {
                  // Players the server could not process are passed along with the full list, so
                  // the update can tell them apart; the caller gets the same failures.
                  ApplyFriendAccept(friendUIDs, isAccept, answer.FailedList);
                  done(answer.FailedList);
                  LoadingOff();
                });
}

void HalvenorNetworkManager::SendFriendListRequest(Call<Players, List<Ref<FriendRelationshipInfo>>> done,
                                                   Call<> failed) {
  const auto onAnswer = [done](FriendListResult& answer) {
    LoadingOff();  // first: the caller may send another request
    ApplyFriendList(answer);
    done(answer.FriendList, answer.RelationshipList);
  };
  SendToFriends(FriendListRequest{}, onAnswer, AndThen(failed));
}

void HalvenorNetworkManager::SendFriendAddRequestListRequest(bool isMy, Call<Players> done, Call<> failed) {
  // One request serves two lists: isMy true fills PlayerInfoAddRequests, false fills
  // FriendRequestList. The chosen list is replaced whole, not merged, so entries missing from the
  // answer disappear.
  const auto onAnswer = [=](FriendAddRequestListResult& answer) {
    (isMy ? EditPlayer().PlayerInfoAddRequests : EditPlayer().FriendRequestList) = answer.FriendInfoList;
    done(answer.FriendInfoList);
    LoadingOff();
  };
  SendToFriends(FriendAddRequestListRequest{.IsMy = isMy}, onAnswer, AndThen(failed));
}

void HalvenorNetworkManager::SendFriendRecommendRequest(Call<Players> done) {
  SendToFriends(FriendRecommendRequest{}, [=](FriendRecommendResult& answer) {
    ApplyFriendRecommend(answer.RecommendList);
    done(answer.RecommendList);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendFriendSendLifeRequest(List<Text> friendUIDs, Call<> done, Call<> noFriend) {
  const auto onSent = [=] {
    // Needs the uids that were sent, since this callback takes nothing from the answer.
    UpdateSendLifeInfo(friendUIDs);
    done();
  };
  SendToFriends(FriendSendLifeRequest{.FriendUIDList = friendUIDs}, ThenLoadingOff(onSent), IfNoFriend(noFriend));
}

void HalvenorNetworkManager::SendFriendReceiveLifeRequest(List<Text> friendUIDs, Call<> done, Call<> noFriend) {
  const auto onAnswer = [=](FriendReceiveLifeResult& answer) {
    // The reward is booked here and not handed to done, so a caller has to read the result from
    // the player.
    ApplyFriendReceiveLife(friendUIDs, answer.RewardResult);
    done();
    LoadingOff();
  };
  SendToFriends(FriendReceiveLifeRequest{.FriendUIDList = friendUIDs}, onAnswer, IfNoFriend(noFriend));
}

}  // namespace game
