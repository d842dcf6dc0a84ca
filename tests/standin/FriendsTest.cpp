/*
 * Checks what players do with each other: friend requests, gifts of life, the chapter ranking,
 * stored decks and the public profile. Ann and Bob are separate guests on one server without
 * simulated players, so each list holds just the people whom a test creates. Most checks act as
 * one player and then read the result through another one's requests. Expiry and ranking depend on
 * the held clock, which a test has to advance itself.
 */
#include "standin/GuestsTest.h"

using namespace game;
using namespace protocol;
using Reason = RequestErrorType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// Real players, with nobody else in the world.
class RealPlayers : public GuestsTest {
 protected:
  // Returns a std::string because the lists of Received, Sent and FriendsOf hold that type, and
  // the matchers compare the elements directly.
  static std::string Uid(const Guest& player) { return player.Session.UID; }
  // Edits Ann's stored account; Bob and the others change through their requests alone.
  void Change(const std::function<void(server::Account&)>& change) { Server.Change("ann", change); }
  // Logs in each time, so the count is the one that the server holds now.
  std::int64_t Cash() { return FindBy(Ann.Login()->ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::Cash})->Count; }
  void SetCash(std::int64_t count) {
    Change([&](server::Account& account) {
      FindBy(account.Player->ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::Cash})->Count = count;
    });
  }

  GameServer Server{SampleGame()};
  Guest Ann = Newcomer(Server, "ann");
  Guest Bob = Newcomer(Server, "bob");
};

TEST_F(RealPlayers, RequestsThatDoNotFitFailAloneAndStay) {
  Guest cid = Newcomer(Server, "cid");
  Guest dan = Newcomer(Server, "dan");
  Bob.Get(FriendAddRequest{Uid(Ann)});
  // Bob's request is now exactly as old as the limit and counts as expired. The other two ask
  // after the jump and are fresh.
  Clock::Advance(TimeSpan::FromHours(Constants.FriendsRequestExpireTime));
  cid.Get(FriendAddRequest{Uid(Ann)});
  dan.Get(FriendAddRequest{Uid(Ann)});
  Change([&](server::Account& account) {
    // Leaves one free place. The friends named "gone" match no account: they count towards the
    // limit, but the friend list below does not show them.
    while (std::ssize(account.Friends) < Constants.FriendsMax - 1) {
      account.Friends.push_back(MakeRef(FriendRelationshipInfo{.FriendUID = "gone"}));
    }
  });

  // The answer as a whole is good, and each asker who could not be accepted is named. Cid comes
  // before dan in the request and so takes the last place.
  const auto answer = Ann.Get(FriendAcceptRequest{.FriendUIDList = {Uid(Bob), Uid(cid), Uid(dan)}, .IsAccept = true});
  EXPECT_THAT(answer->FailedList, ElementsAre(Uid(Bob), Uid(dan))) << "one has expired, and one is too many";
  EXPECT_THAT(FriendsOf(Ann), ElementsAre(Uid(cid)));
  EXPECT_THAT(Received(Ann), ElementsAre(Uid(dan)));

  // Declining also works for Bob, whose request has expired.
  Ann.Get(FriendAcceptRequest{.FriendUIDList = {Uid(Bob), Uid(dan)}, .IsAccept = false});
  EXPECT_THAT(Received(Ann), IsEmpty());
  EXPECT_THAT(FriendsOf(dan), IsEmpty());
}

TEST_F(RealPlayers, AFriendshipRemovesTheRequestsOfBothDirections) {
  Ann.Get(FriendAddRequest{Uid(Bob)});
  Bob.Get(FriendAddRequest{Uid(Ann)});
  const auto accept = [](Guest& player, const Guest& asker) {
    return player.Get(FriendAcceptRequest{.FriendUIDList = {Uid(asker)}, .IsAccept = true})->FailedList;
  };
  EXPECT_THAT(accept(Ann, Bob), IsEmpty());
  EXPECT_THAT(Received(Ann), IsEmpty());
  EXPECT_THAT(Received(Bob), IsEmpty());

  // Accepting Bob removed Ann's request to him as well, so nothing is left for him to accept. The
  // friendship itself stays and is not entered twice.
  EXPECT_THAT(accept(Bob, Ann), SizeIs(1)) << "from a list that he fetched before";
  EXPECT_THAT(FriendsOf(Bob), ElementsAre(Uid(Ann)));
}

TEST_F(RealPlayers, TheListOfSentRequestsIsWholeUntilTheyExpire) {
  constexpr int kRequests = 35;
  for (int i = 0; i < kRequests; ++i) {
    // The daily limit would stop the loop here, so the rest go out on the next day. This needs a
    // limit of at least 18, since 35 requests must fit into two days, and requests that live
    // longer than a day.
    if (i == Constants.FriendsRequestDailyMax) Clock::Advance(TimeSpan::FromDays(1));
    Ann.Get(FriendAddRequest{Uid(Newcomer(Server, "guest" + std::to_string(i)))});
  }
  EXPECT_THAT(Sent(Ann), SizeIs(kRequests));
  // Whoever has been asked is no longer recommended, which leaves Bob.
  EXPECT_THAT(Recommended(Ann), ElementsAre(Uid(Bob)));

  Clock::Advance(TimeSpan::FromHours(Constants.FriendsRequestExpireTime));
  EXPECT_THAT(Sent(Ann), IsEmpty());
  // The guests were created after Bob and have later logins than he has. This login moves him to
  // the front.
  Bob.Login();
  // With the requests expired, 36 players could be recommended, Bob and the 35 guests, but the
  // list ends at 30.
  EXPECT_THAT(Recommended(Ann), SizeIs(30));
  EXPECT_EQ(Recommended(Ann).front(), Uid(Bob)) << "he logged in last";
}

TEST_F(RealPlayers, ADeletedAccountLeavesNoFriendAndNoRequestBehind) {
  Guest cid = Newcomer(Server, "cid");
  Bob.Get(FriendAddRequest{Uid(cid)});
  Bob.Get(FriendAddRequest{Uid(Ann)});
  Ann.Get(FriendAcceptRequest{.FriendUIDList = {Uid(Bob)}, .IsAccept = true});
  Bob.Get(FriendSendLifeRequest{{Uid(Ann)}});
  Bob.Get(UserDeleteRequestMessage());

  // Bob's gift was waiting when he left. It cannot be collected any more, because the friendship
  // went with the account.
  EXPECT_EQ(Ann.Ask(FriendReceiveLifeRequest{{Uid(Bob)}}), Reason::kFriendsNotRelationship) << "from an older list";
  EXPECT_THAT(Ann.Get(FriendListRequest())->RelationshipList, IsEmpty());
  EXPECT_THAT(FriendsOf(Ann), IsEmpty());
  EXPECT_THAT(Received(cid), IsEmpty());
}

TEST_F(RealPlayers, AFriendWhoHasLeftHoldsUpNobody) {
  Guest cid = Newcomer(Server, "cid");
  for (Guest* other : {&Bob, &cid}) {
    other->Get(FriendAddRequest{Uid(Ann)});
    Ann.Get(FriendAcceptRequest{.FriendUIDList = {Uid(*other)}, .IsAccept = true});
    other->Get(FriendSendLifeRequest{{Uid(Ann)}});
  }
  Bob.Get(FriendRemoveRequest{Uid(Ann)});

  // Ann's request still names both. Bob, who ended the friendship, is passed over, so one life
  // arrives and one is sent. A request that names nobody but a former friend is refused instead,
  // as the test above shows.
  const List<Text> both{Uid(Bob), Uid(cid)};
  EXPECT_EQ(Ann.Get(FriendReceiveLifeRequest{both})->RewardResult->ItemInfos[0]->Count, 1);
  Ann.Get(FriendSendLifeRequest{both});
  EXPECT_EQ(Ann.Login()->LifeSendInfo->SendCount, 1);
  // Bob is no longer a friend, yet removing him gets a good answer.
  Ann.Get(FriendRemoveRequest{Uid(Bob)});
  EXPECT_THAT(FriendsOf(Ann), ElementsAre(Uid(cid)));
}

TEST_F(RealPlayers, WhoeverGotThereFirstRanksHigher) {
  const auto ranking = [this] { return UidsOf(Ann.Get(RankingListReqeust{RankingType::Chapter})->RankingList); };
  const auto winInOrder = [](Guest& first, Guest& second, std::int32_t stage) {
    for (Guest* player : {&first, &second}) {
      // The clock stands still, so without this minute both wins would carry the same time and the
      // order would prove nothing.
      Clock::Advance(TimeSpan::FromMinutes(1));
      Win(*player, stage);
    }
  };
  winInOrder(Bob, Ann, 10101);
  EXPECT_THAT(ranking(), ElementsAre(Uid(Bob), Uid(Ann)));
  // Both now stand at 10102. Ann reached it a minute before Bob, so the order turns round although
  // he led at 10101.
  winInOrder(Ann, Bob, 10102);
  EXPECT_THAT(ranking(), ElementsAre(Uid(Ann), Uid(Bob)));
}

TEST_F(RealPlayers, ThePartyOfABattleIsKeptUnderItsType) {
  const auto characters = Ann.Login()->CharacterInfos;
  // Builds a party of one. Position 4 is accepted and position 5 is refused, which the third start
  // uses.
  const auto partyOf = [&](std::size_t character, std::int32_t position = 4) {
    return List<Ref<DeckGameCharacterInfo>>{MakeRef(DeckGameCharacterInfo{position, characters[character]->UID})};
  };
  Ann.Get(ChapterStartReqeust{.Stage = 10101, .Deck = partyOf(0), .DeckType = DeckType::Chapter});
  Ann.Get(ChapterStartReqeust{.Stage = 10101, .Deck = partyOf(1), .DeckType = DeckType::ChapterMultiParty01});
  EXPECT_EQ(Ann.Ask(ChapterStartReqeust{.Stage = 10101, .Deck = partyOf(2, 5)}), Reason::kDeckInvalid);
  Change([](server::Account& account) { account.Player->LastClearedStage = 10210; });
  Ann.Get(BountyStartReqeust{.BountyID = 1, .Stage = 20101, .Deck = partyOf(3)});
  Ann.Get(InfiniteDungeonStartReqeust{.InfiniteDungeonID = 32, .Stage = 32001, .Deck = partyOf(2)});
  Ann.Get(SubCampaignChapterStartReqeust{.SubCampaignChapterID = 1, .Stage = 40101, .Deck = partyOf(4)});

  const auto decks = Card(Bob, Uid(Ann))->DeckList;
  std::size_t character = 0;
  // The types stand in the order of the character numbers used above, 0 to 4, and not in the order
  // of the starts. The infinite dungeon 32 is kept under InfiniteVoziv.
  for (const DeckType type : {DeckType::Chapter, DeckType::ChapterMultiParty01, DeckType::InfiniteVoziv,
                              DeckType::Bounty, DeckType::SubCampaignChapter}) {
    const auto members = FindBy(decks, &DeckInfo::Type, type)->Deck;
    // Comparing the encoded form covers each member's position and UID at once. The counter may
    // advance here because EXPECT_EQ evaluates its arguments once.
    EXPECT_EQ(Encode(DeckInfo{type, members}), Encode(DeckInfo{type, partyOf(character++)})) << NameOf(type);
  }
}

TEST_F(RealPlayers, OnlyTheNameThatTheGameAsksForIsFree) {
  const std::int64_t price = Constants.ChangeNicknamePrice;
  const struct {
    const char* What;
    std::int32_t Stage;
    const char* Nickname;
    const char* Portrait;
    // Each step builds on the one before. A new portrait costs nothing at any of these stages, and
    // it does not use up the free name at 10107. After that name has been given, the next rename
    // at the same stage has its price.
    std::int64_t Cost;
  } steps[] = {
      {"an early rename", 10101, "Early", "", price},
      {"a portrait", 10102, "Early", "3", 0},
      {"a portrait before the free name", 10107, "Early", "2", 0},
      {"the name that the game asks for", 10107, "Asked", "101", 0},
      {"a rename at the same stage", 10107, "Again", "101", price},
      {"another portrait", 10108, "Again", "2", 0},
  };
  for (const auto& [what, stage, nickname, portrait, cost] : steps) {
    SCOPED_TRACE(what);
    // Filled up before each step, so that the difference below is the cost of this step alone.
    SetCash(price);
    Change([cleared = stage](server::Account& account) { account.Player->LastClearedStage = cleared; });
    Ann.Get(UserSetProfileRequestMessage{.Nickname = nickname, .ProfileImage = portrait});
    EXPECT_EQ(price - Cash(), cost);
    EXPECT_EQ(Card(Bob, Uid(Ann))->Nickname, nickname);
    EXPECT_EQ(Card(Bob, Uid(Ann))->ProfileImage, portrait);
  }
  // The last step left Ann at stage 10108, where a rename is not free, so one cash too few is
  // refused.
  SetCash(price - 1);
  EXPECT_EQ(Ann.Ask(UserSetProfileRequestMessage{.Nickname = "Poor"}), Reason::kUserCashNotEnough);
}

TEST_F(RealPlayers, AnUnfitNameOrPortraitIsRefusedAndCostsNothing) {
  SetCash(10'000);
  // Too short with none or one character, too long with eleven, or with a space, markup, a line
  // break or a byte that is not valid UTF-8.
  for (const char* nickname : {"", "a", "a b", "elevenchars", "<size=900>", "ab\n", "a\xff"}) {
    EXPECT_EQ(Ann.Ask(UserSetProfileRequestMessage{.Nickname = nickname}), Reason::kUserNicknameChangeNotAllow)
        << nickname;
  }
  for (const char* portrait : {"9999", "abc", "-1", " 1", "../1"}) {
    EXPECT_EQ(Ann.Ask(UserSetProfileRequestMessage{.Nickname = "Ann", .ProfileImage = portrait}),
              Reason::kCharacterNotExists)
        << portrait;
  }
  EXPECT_EQ(Cash(), 10'000);
  // The length counts characters and not bytes: the Korean name has ten characters but takes 30
  // bytes in UTF-8.
  for (const char* nickname : {"ab", "ten_chars0", "가나다라마바사아자차"}) {
    Ann.Get(UserSetProfileRequestMessage{.Nickname = nickname, .ProfileImage = "0"});
  }
}

}  // namespace
