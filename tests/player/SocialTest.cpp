/*
 * Checks what the player shares with others or may do once in a while: friendships, hearts,
 * character shops, adverts and rewards for first achievements. Lists are filled directly through
 * EditPlayer(), then a change or a tidying runs and Player() shows what is left. Much depends on
 * time, so the tests move the held clock past the daily, weekly and monthly limits and try again.
 */
#include "player/LocalChanges.h"
#include "player/PlayerTest.h"

using namespace game;

namespace {

class SocialTest : public PlayerTest {
 protected:
  static Ref<protocol::PlayerInfo> Somebody(const char* uid) { return MakeRef(protocol::PlayerInfo{.UID = uid}); }
  // Jumps to a date by setting the clock and the server's base time to the same moment, as the
  // fixture does. For steps from the present moment the tests use Clock::Advance.
  static void TravelTo(DateTime time) {
    Clock::Hold(time);
    TimeUtility::SetServerBaseTime(time);
  }
};

// Each friend brings two entries, one from either side, hence four for ann and bob. Requests are
// removed as objects, not by UID: the second request from ann is another object and stays.
TEST_F(SocialTest, AFriendshipIsKnownFromBothSides) {
  const auto ann = Somebody("ann");
  const auto bob = Somebody("bob");
  EditPlayer().FriendRequestList = {ann, bob, Somebody("ann")};
  EditPlayer().AddFriend({ann, bob});
  EditPlayer().RemoveFriendRequest({ann, bob});
  EXPECT_EQ(Player().FriendRequestList.size(), 1U) << "another request of the same player";
  EXPECT_EQ(Player().FriendRelationshipInfos.size(), 4U);

  // The argument is an element of the very list that shrinks. Both entries of ann must go; what
  // remains is the player's entry for bob, then bob's own.
  EditPlayer().RemoveFriend(Player().FriendPlayerInfos[0]);
  EXPECT_EQ(Player().FriendPlayerInfos, List<Ref<protocol::PlayerInfo>>{bob});
  ASSERT_EQ(Player().FriendRelationshipInfos.size(), 2U);
  EXPECT_EQ(Player().FriendRelationshipInfos[0]->FriendUID, "bob");
  EXPECT_EQ(Player().FriendRelationshipInfos[1]->Owner, "bob");
}

// The first refresh falls on the same day and must leave the count at 3. A day later the reset at
// 5:00 has passed, so the counts go to 0 and the friends who got a heart are forgotten.
TEST_F(SocialTest, EveryDayHeartsCanBeSentAgain) {
  Player().LifeSendInfo->SendCount = 3;
  Player().LifeSendInfo->LifeSendFriendInfos = {MakeRef<protocol::LifeSendFriendInfo>()};
  EditPlayer().FriendRequestCountInfo = MakeRef(protocol::CountInfo{.LastCheckTime = kNoon, .Count = 5});
  RefreshFriendsInfos();
  EXPECT_EQ(Player().LifeSendInfo->SendCount, 3);
  Clock::Advance(TimeSpan::FromDays(1));
  RefreshFriendsInfos();
  EXPECT_EQ(Player().LifeSendInfo->SendCount, 0);
  EXPECT_TRUE(Player().LifeSendInfo->LifeSendFriendInfos.empty());
  EXPECT_EQ(Player().FriendRequestCountInfo->Count, 0);
}

// A shop stays if its row is open today and its own ExpireTime has not passed. Shop 5 expires at
// noon sharp and still counts as open, while the second entry of shop 1 is a second too late. Shop
// 5 comes first for its ShopType=100; 1 and 2 keep their order.
TEST_F(SocialTest, OpenShopsAreShownThePickupFirst) {
  const auto shop = [](int id, DateTime expires) {
    return MakeRef(protocol::CharacterShopInfo{.CharacterShopID = id, .ExpireTime = expires});
  };
  const DateTime later = kNoon + TimeSpan::FromHours(1);
  // 3 closed last year, 4 stands in no table.
  EditPlayer().CharacterShopList = {
      shop(1, later), shop(2, later), shop(3, later), shop(4, later), shop(1, kNoon - TimeSpan::FromSeconds(1)),
      shop(5, kNoon)};
  EditPlayer().TidyCharacterShopList();
  List<int> ids;
  for (const auto& open : *Player().CharacterShopList) ids.push_back(open->CharacterShopID);
  EXPECT_EQ(ids, (List<int>{5, 1, 2}));

  for (const bool isTen : {true, false}) {
    for (const int id : {1, 5}) EditPlayer().AddCharacterShopMileage(id, isTen);
  }
  // Ten draws add 10 and a single draw adds 1. Of the two shops just one collects mileage, as both
  // together would come to 22 or to two entries.
  ASSERT_EQ(Player().CharacterShopMileageList.size(), 1U);
  EXPECT_EQ(Player().CharacterShopMileageList[0]->Count, 11);
}

// Looks at an advert if it may be seen, and counts the view only then, so a refused try costs
// nothing.
TEST_F(SocialTest, AdvertsCanBeSeenAgainInTheNextPeriod) {
  using protocol::ADType;
  const auto see = [](ADType type) {
    const bool isViewable = Player().IsAdViewable(type);
    if (isViewable) EditPlayer().IncreaseADCountInfo(type);
    return isViewable;
  };
  EXPECT_TRUE(see(ADType::NormalGacha));
  EXPECT_FALSE(see(ADType::NormalGacha)) << "ten minutes between two";
  // Views at 12:00, 12:10 and 12:20 use up count=3; exactly 600 seconds after the last view is
  // late enough. An hour later it is the daily count that refuses, not the interval.
  for (int view = 0; view < 2; ++view) {
    Clock::Advance(TimeSpan::FromMinutes(10));
    EXPECT_TRUE(see(ADType::NormalGacha));
  }
  Clock::Advance(TimeSpan::FromHours(1));
  EXPECT_FALSE(see(ADType::NormalGacha)) << "three a day";
  // At 5:00 sharp the new day has begun for adverts, while IsDailyResetDue turns true just after
  // that moment.
  TravelTo(DateTime::From(2024, 3, 7, 5));
  EXPECT_TRUE(see(ADType::NormalGacha));

  // Weeks turn on Monday at 5:00, so at 4:00 on 11 March the view from Thursday still counts.
  EXPECT_TRUE(see(ADType::PackageWeekly));
  TravelTo(DateTime::From(2024, 3, 11, 4));
  EXPECT_FALSE(see(ADType::PackageWeekly));
  TravelTo(DateTime::From(2024, 3, 11, 5));
  EXPECT_TRUE(see(ADType::PackageWeekly));

  EXPECT_TRUE(see(ADType::PackageMonthly));
  TravelTo(DateTime::From(2024, 3, 31));
  EXPECT_FALSE(see(ADType::PackageMonthly));
  TravelTo(DateTime::From(2025, 3, 12));
  EXPECT_TRUE(see(ADType::PackageMonthly)) << "the same month of another year";
  EXPECT_FALSE(see(ADType::BountyCount)) << "no policy, no advert";
}

// Index 0 claims whatever is left of a type: after index 3 is paid, it adds index 4 but not 3
// again, so the received list equals the Chapter list. The tInfiniteHalvenor entry is not listed
// at all.
TEST_F(SocialTest, FirstAchievementsArePaidOnce) {
  using protocol::RankingType;
  const auto add = [](RankingType type, int index) {
    EditPlayer().RankingFirstAchieveInfoList.push_back(
        MakeRef(protocol::RankingFirstAchieveInfo{.RankingType = type, .RankingIndex = index}));
  };
  add(RankingType::Chapter, 3);
  add(RankingType::tInfiniteHalvenor, 3);
  add(RankingType::Chapter, 4);
  add(RankingType::InfiniteNormal, 3);
  EditPlayer().UpdateRankingFirstAchieveList();
  EXPECT_TRUE(Player().GetRankingFirstAchieveInfo(RankingType::tInfiniteHalvenor).empty());
  EditPlayer().AddRankingFirstAchieveReward(RankingType::Chapter, 3);
  EditPlayer().AddRankingFirstAchieveReward(RankingType::Chapter, 0);
  EXPECT_EQ(Player().RankingFirstAchieveRewardRecevedList, Player().GetRankingFirstAchieveInfo(RankingType::Chapter));
}

}  // namespace
