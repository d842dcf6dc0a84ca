/*
 * Tests the friends popup with its tabs for friends, requests and search, together with the heart
 * rules and the sort order beneath it. Most tests open the popup with OpenWithFriends, queue the
 * server's next answer, tap, and check the rows by nickname and the requests that were sent. Some
 * call the heart functions or FriendOrder directly and need no popup. Since a nickname equals its
 * uid, Names() can be compared with the uids in an answer.
 */
#include "features/social/SocialTest.h"
#include "features/social/friends/FriendOrder.h"
#include "player/FriendHearts.h"
#include "protocol/core/MessageType.h"

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::SizeIs;
using enum MessageType;

namespace {

class FriendsTest : public SocialTest {
 protected:
  // Each of these friends has just sent a heart.
  static FriendListResult Friends(const std::vector<std::string>& uids) {
    FriendListResult answer{.FriendList = Everybody(uids)};
    for (const std::string& uid : uids) {
      // A friendship has one record for each direction. The heart waits in the one whose Owner is
      // the friend, since that is where LastLifeSend says when the friend sent it.
      answer.RelationshipList.push_back(MakeRef(FriendRelationshipInfo{.Owner = "me", .FriendUID = uid}));
      answer.RelationshipList.push_back(
          MakeRef(FriendRelationshipInfo{.Owner = uid, .FriendUID = "me", .LastLifeSend = Now()}));
    }
    return answer;
  }
  void OpenWithFriends(const std::vector<std::string>& uids) {
    // The answer is queued first because opening the popup asks for the list at once. The requests
    // of the opening are then thrown away, so a test sees those of its own taps.
    Server->Answers(Friends(uids));
    Open(UIType::kFriends);
    TakeRequests();
  }
  void ShowRequestsOf(const std::vector<std::string>& uids) {
    Server->Answers(FriendAddRequestListResult{.FriendInfoList = Everybody(uids)});
    Tap("m_tabRequest");
    TakeRequests();
  }
  static std::vector<std::string> Names() { return TextsOf("m_textNickName"); }
};

TEST_F(FriendsTest, AHeartWaitsUntilItIsCollectedOrTheDayEnds) {
  // The start of the day in the fixture, which runs at noon. A heart sent at this very moment
  // belongs to the day before, and one sent a second later still waits. The last case is a heart
  // that the player sent, so there is nothing to collect.
  const DateTime reset = DateTime::From(2024, 3, 5, 5);
  const struct {
    FriendRelationshipInfo Record;
    bool IsWaiting;
  } cases[] = {
      {{.Owner = "a", .LastLifeSend = reset + TimeSpan::FromSeconds(1)}, true},
      {{.Owner = "a", .LastLifeSend = reset}, false},
      {{.Owner = "a", .LastLifeSend = Now(), .ReceiveLife = true}, false},
      {{.Owner = "me", .FriendUID = "a", .LastLifeSend = Now()}, false},
  };
  for (const auto& [record, isWaiting] : cases) {
    EditPlayer().FriendRelationshipInfos = {MakeRef<FriendRelationshipInfo>(record)};
    EXPECT_EQ(CanReceiveHeart("a"), isWaiting);
    EXPECT_EQ(HasHeartFromFriend(), isWaiting);
  }
}

TEST_F(FriendsTest, AHeartIsCountedWhenItsFriendshipIsGone) {
  // No relationship with "gone" exists, yet both daily counts rise by one and leave 9 of 10.
  UpdateSendLifeInfo({"gone"});
  UpdateReceiveHeartInfo({"gone"});
  EXPECT_EQ(HeartsLeftToSendToday(), 9);
  EXPECT_EQ(HeartsLeftToReceiveToday(), 9);
}

TEST_F(FriendsTest, AllTradesWithTheFirstFriendsThatTheLimitsAllow) {
  // With 8 of 10 collected and 9 of 10 sent, two hearts can still be taken and one given. The
  // friends are served in the order of the list on the screen, a, b, c, not in that of the answer.
  Player().LifeReceiveCountInfo->Count = 8;
  Player().LifeSendInfo->SendCount = 9;
  OpenWithFriends({"c", "a", "b"});
  // The button fetches the list anew before it trades, so it needs an answer of its own.
  Server->Answers(Friends({"c", "a", "b"}));
  Tap("m_allHeartButton");
  EXPECT_THAT(Sent<FriendReceiveLifeRequest>()->FriendUIDList, ElementsAre("a", "b"));
  EXPECT_THAT(Sent<FriendSendLifeRequest>()->FriendUIDList, ElementsAre("a"));
  EXPECT_THAT(TakeRequests(), ElementsAre(kFriendListRequest, kFriendReceiveLifeRequest, kFriendSendLifeRequest));

  // Both daily limits are used up now, so the buttons explain themselves without asking the
  // server.
  Tap("m_allHeartButton");
  Tap("m_receiveButton");
  EXPECT_TRUE(SeesText("friend_messege_error_not_receive_energy"));
  Tap("m_sendButton");
  EXPECT_TRUE(SeesText("friend_messege_error_not_give_energy"));
  EXPECT_THAT(TakeRequests(), IsEmpty());
}

TEST_F(FriendsTest, NobodyCollectsMoreHeartsThanCanBeHeld) {
  Give(ItemID::FriendPoint, 49);
  OpenWithFriends({"a", "b"});
  // One place is left below the limit of 50, so just the first friend is chosen, though both have
  // sent a heart.
  EXPECT_THAT(FriendsToReceiveFrom(), ElementsAre("a"));
  Give(ItemID::FriendPoint, 1);
  Tap("m_receiveButton");
  EXPECT_TRUE(SeesText("friend_messege_error_full_quantity"));
  EXPECT_THAT(TakeRequests(), IsEmpty());
}

TEST_F(FriendsTest, ButtonsAndBadgeGoOutOnlyWhenTheServerHasAnswered) {
  OpenWithFriends({"a"});
  // Enough failures to leave the first tap without an answer. The second tap finds them used up
  // and goes through.
  Server->Fails(NetworkManager::kMostPosts);
  Tap("m_receiveButton");
  EXPECT_TRUE(person.Sees("m_heartNotice"));

  Tap("m_receiveButton");
  EXPECT_FALSE(person.Sees("m_heartNotice"));
  EXPECT_FALSE(person.Sees("m_receiveButton"));
  Tap("m_sendButton");
  EXPECT_FALSE(person.Sees("m_sendButton"));
  // The button for both trades disappears once there is neither a heart to collect nor one to
  // send.
  EXPECT_FALSE(person.Sees("m_allHeartButton"));
}

TEST_F(FriendsTest, ATabIsFetchedAtItsFirstVisitAndWhenItIsOld) {
  OpenWithFriends({"a"});
  Back();
  Clock::Advance(TimeSpan::FromSeconds(30));
  Open(UIType::kFriends);
  EXPECT_THAT(Names(), ElementsAre("a"));
  EXPECT_THAT(TakeRequests(), IsEmpty());

  // Four visits lead to two requests, because the second round comes too soon for either list to
  // be fetched again.
  for (const char* tab : {"m_tabRequest", "m_tabFriend", "m_tabRequest", "m_tabFriend"}) Tap(tab);
  EXPECT_THAT(TakeRequests(), ElementsAre(kFriendAddRequestListRequest, kFriendListRequest));
  // Eleven seconds make the list of requests old, but not the list of friends.
  Clock::Advance(TimeSpan::FromSeconds(11));
  for (const char* tab : {"m_tabRequest", "m_tabFriend"}) Tap(tab);
  EXPECT_THAT(TakeRequests(), ElementsAre(kFriendAddRequestListRequest));
}

TEST_F(FriendsTest, ATabWithoutAnAnswerLeavesTheOneBefore) {
  OpenWithFriends({"a"});
  Server->Fails(NetworkManager::kMostPosts);
  Tap("m_tabRequest");
  Tap("m_receiveButton");  // this draws the rows anew
  EXPECT_THAT(Names(), ElementsAre("a"));
  EXPECT_TRUE(person.Sees("m_sendButton"));
  EXPECT_FALSE(person.Sees("m_acceptButton"));
}

TEST_F(FriendsTest, EachOrderPutsTheGreatestFirstAndIsRemembered) {
  const Players players = Everybody({"d", "c", "b", "a"});
  players[0]->LastLogin = Now() + TimeSpan::FromSeconds(1);
  players[1]->Level = 2;
  players[2]->CombatPower = 2;
  players[0]->Stage = players[1]->Stage = 10110;
  // The orders are last login, level, combat power and stage, and the fifth round is back at the
  // first. Equal players follow by uid: by level, c leads with 2 and a, b, d come after it.
  for (const char* expected : {"dabc", "cabd", "bacd", "cdab", "dabc"}) {
    // A new object in each round reads back what Next() stored under this name, which proves that
    // the order outlives the object.
    FriendOrder order("order");
    Players sorted = players;
    order.Sort(sorted);
    std::string uids;
    for (const auto& player : sorted) uids += player->UID.Str();
    EXPECT_EQ(uids, expected);
    order.Next();
  }
}

TEST_F(FriendsTest, EachTabHasItsOwnOrder) {
  OpenWithFriends({"a", "b"});
  Player().FriendPlayerInfos[1]->Level = 2;
  Tap("m_sortFriend");
  EXPECT_THAT(Names(), ElementsAre("b", "a"));
  EXPECT_EQ(TextOf("m_textFriendSort"), "Level");
  ShowRequestsOf({});
  EXPECT_EQ(TextOf("m_textRequestSort"), "Last seen");
}

TEST_F(FriendsTest, AcceptAllSendsEverybodyAndKeepsThoseWhoDoNotFit) {
  OpenWithFriends({"x", "y"});
  ShowRequestsOf({"a", "b", "c", "d", "e"});
  // Two friends leave room for three of the five. The screen still sends all five and leaves it to
  // the server to name those who failed, who then keep their rows.
  Server->Answers(FriendAcceptResult{.FailedList = {"d", "e"}});
  Tap("m_acceptAllButton");
  EXPECT_THAT(Sent<FriendAcceptRequest>()->FriendUIDList, SizeIs(5));
  EXPECT_THAT(Names(), ElementsAre("d", "e"));
  EXPECT_EQ(TextOf("m_textFriendsNum"), "Friends 5/5");

  TakeRequests();
  // With the list full, both buttons show the message without troubling the server.
  for (const char* button : {"m_acceptButton", "m_acceptAllButton"}) {
    Tap(button);
    EXPECT_TRUE(SeesText("friend_messege_error_nomore_friend"));
    Tap("OK");
  }
  EXPECT_THAT(TakeRequests(), IsEmpty());
}

TEST_F(FriendsTest, ARequestThatFailsStaysUntilItIsDeclined) {
  EditPlayer().FriendRequestList = Everybody({"a"});
  OpenWithFriends({});
  EXPECT_TRUE(person.Sees("m_requestNotice"));
  ShowRequestsOf({"a", "b", "c"});
  // Having looked at the requests puts the notice out, even though none was answered.
  EXPECT_FALSE(person.Sees("m_requestNotice"));
  Server->Answers(FriendAcceptResult{.FailedList = {"a"}});
  Tap("m_acceptButton");
  EXPECT_TRUE(SeesText("friend_messege_error_target_nomore_friend"));
  Tap("OK");

  Tap("m_rejectButton");
  EXPECT_THAT(Names(), ElementsAre("b", "c"));
  Tap("m_rejectAllButton");
  // Declining uses the same request as accepting, with IsAccept off.
  EXPECT_FALSE(Sent<FriendAcceptRequest>()->IsAccept);
  EXPECT_TRUE(SeesText("mn_friend_request_not_exist"));
  EXPECT_FALSE(person.Sees("m_acceptAllButton"));
  EXPECT_THAT(Player().FriendPlayerInfos, IsEmpty());
}

TEST_F(FriendsTest, ADoubleTapDeclinesOneRequest) {
  OpenWithFriends({});
  ShowRequestsOf({"a", "b", "c"});
  // The place is noted once, because after the first decline the next row moves up under the
  // finger. The second tap, 0.3 seconds later, must not decline that one too.
  const auto cross = person.Find("m_rejectButton").WorldRect().Center();
  for (int taps = 0; taps < 2; ++taps) {
    person.TapBlindly(cross);
    person.Wait(0.3F);
  }
  EXPECT_THAT(Names(), ElementsAre("b", "c"));
}

TEST_F(FriendsTest, NeitherThePlayerNorAFriendIsSuggested) {
  OpenWithFriends({"friend"});
  // The search tab asks for suggestions and for the open requests, so it takes two answers. The
  // player and the friend are filtered out. "asked" stays in the list but has no invite button,
  // which is why the tap below reaches "new".
  Server->Answers(FriendRecommendResult{.RecommendList = Everybody({"me", "friend", "asked", "new"})});
  Server->Answers(FriendAddRequestListResult{.FriendInfoList = Everybody({"asked"})});
  Tap("m_tabSearch");
  EXPECT_THAT(Names(), ElementsAre("asked", "new"));
  Tap("m_inviteButton");
  EXPECT_EQ(Sent<FriendAddRequest>()->FriendUID, "new");
  EXPECT_FALSE(person.Sees("m_inviteButton"));

  TakeRequests();
  Tap("m_buttonSearch");
  EXPECT_TRUE(SeesText("friend_ui_messege_inputuid"));
  EXPECT_THAT(TakeRequests(), IsEmpty());
  Tap("m_inputFieldNickname");
  person.Type("HV1");
  // A search that finds nobody but the player counts as finding nothing.
  Server->Answers(FriendSearchResult{.SearchResultList = Everybody({"me"})});
  Tap("m_buttonSearch");
  EXPECT_THAT(Names(), IsEmpty());
  EXPECT_TRUE(SeesText("mn_friend_search_not_found"));
}

}  // namespace
