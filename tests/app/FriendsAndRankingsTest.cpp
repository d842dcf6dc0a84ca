/*
 * Plays the friends, ranking and profile screens by taps, while guests act as other players by
 * sending requests straight to the same server. What a guest does therefore reaches the server
 * without any tap on this device, and the tests check how the screens catch up. The amounts of
 * cash and hearts run through a whole test, so a step that is added or moved changes the numbers
 * expected after it. Logging in again separates what the server has kept from what only the client
 * held.
 */
#include <map>

#include "app/GameTest.h"
#include "core/Clock.h"
#include "core/Records.h"
#include "model/Nickname.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "protocol/Growth.h"
#include "standin/Guest.h"
#include "ui/UIManager.h"

using namespace game;
using namespace protocol;
using ::testing::UnorderedElementsAre;

namespace {

// A player who has cleared the first stage, among the server's own players and a second real one.
class FriendsAndRankings : public GameTest {
 protected:
  FriendsAndRankings() : GameTest(World::kWithSimulatedPlayers) {
    second.Join();
    // The account must have joined before it can be changed. The nickname contains a tag, which
    // the lists have to show as plain letters.
    EXPECT_TRUE(server.Change("second", [](server::Account& account) { account.Player->Nickname = "a<size=99>b"; }));
    secondPlayer = second.Login();
    Start();
    ReachMainScene([](UserLoginResultMessage& player) {
      player.LastClearedStage = 10101;
      // The 150 is the start of the sums below: the ranking reward makes it 250, and the new
      // nickname leaves 50.
      FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, ItemID::Cash)->Count = 150;
    });
    CloseAllPopups();
  }

  void CloseAllPopups() {
    // Popups can follow a late answer, so the requests must be over before the first check; Back()
    // settles again before each further one.
    Settle();
    while (Ui().IsPopupOpened()) Back();
  }
  void Type(std::string_view field, std::string_view text) {
    Tap(field);
    person->Type(text);
    person->NextFrame();
  }
  // Taps the name of a player in a list; the button that opens the card lies below it.
  void TapRowOf(std::string_view nickname) {
    person->TapAt(person->Find(nickname).WorldRect().Center());
    Settle();
  }
  static List<std::string> Friends() {
    List<std::string> names;
    for (const auto& player : Player().FriendPlayerInfos) names.push_back(player->Nickname);
    return names;
  }

  Guest second{server, "second"};
  Ref<UserLoginResultMessage> secondPlayer;
};

TEST_F(FriendsAndRankings, ArePlayedByTapsAndKeptByTheServer) {
  EXPECT_TRUE(person->Sees("m_rightTapNotices[1]")) << "somebody has asked for friendship";
  Tap("Friends");
  Tap("m_tabRequest");
  Tap("m_acceptButton");
  // A copy, because the name is still needed after this friend has been deleted.
  const std::string firstFriend = Friends()[0];

  Tap("m_tabSearch");
  Type("m_inputFieldNickname", secondPlayer->CSID);
  Tap("m_buttonSearch");
  EXPECT_TRUE(person->Sees("a<size=99>b"));
  Tap("m_inviteButton");
  // The second player accepts first and then sends a heart, which goes to a friend. Both happen
  // only on the server, and the tab opened below has to show them.
  second.Get(FriendAcceptRequest{.FriendUIDList = {Player().UserUID}, .IsAccept = true});
  second.Get(FriendSendLifeRequest{.FriendUIDList = {Player().UserUID}});

  Clock::Advance(TimeSpan::FromSeconds(61));
  Tap("m_tabFriend");
  EXPECT_THAT(Friends(), UnorderedElementsAre(firstFriend, "a<size=99>b"));
  Look("friends");
  Tap("m_allHeartButton");
  EXPECT_EQ(TextOf("m_textHeartValue"), "Hearts 2/300");
  EXPECT_FALSE(person->Sees("m_allHeartButton"));
  second.Get(FriendReceiveLifeRequest{.FriendUIDList = {Player().UserUID}});

  TapRowOf("a<size=99>b");
  EXPECT_TRUE(person->Sees("m_characterItems[0]"));
  Look("friend-card");
  Back();
  TapRowOf(firstFriend);
  Tap("m_buttonDelete");
  EXPECT_FALSE(person->Sees(firstFriend));
  Back();
  EXPECT_FALSE(person->Sees("m_rightTapNotices[1]"));

  Tap("Ranking");
  // The rank depends on the other players on the server, so the expected text comes from the
  // player's data and is no fixed number.
  const auto rank = Player().GetRankingInfo(RankingType::Chapter, Player().UserUID);
  EXPECT_EQ(TextOf("m_myItem/m_rankMark/m_textRank"), std::to_string(rank->Rank));
  EXPECT_EQ(TextOf("m_myItem/m_textScore"), "1-1");
  Look("ranking");
  Tap("m_buttonReward");
  Tap("UIRankingRewardItem/m_receiveButton");
  EXPECT_EQ(Player().Cash(), 250);
  Back();
  Back();

  Tap("m_buttonProfile");
  Tap("m_buttonPortrait");
  Tap("UIProfileSelectItem");
  Tap("m_buttonOk");
  const std::string portrait = std::to_string(Player().EncyclopediaInfo->CharacterEncInfoList[0]->CharacterDataID);
  Tap("m_buttonNickname");
  Type("m_inputField", "Marigold");
  Tap("m_okOn");
  EXPECT_EQ(TextOf("m_textID"), "Marigold");

  // Runs twice: before the new login it checks what the client has worked out, after it what the
  // server has stored. The 2 friend points are the hearts collected above, which stay although one
  // of the friends is deleted.
  const auto expectAllIsThere = [&portrait] {
    EXPECT_THAT(Friends(), UnorderedElementsAre("a<size=99>b"));
    EXPECT_EQ(Player().GetItemCount(ItemID::FriendPoint), 2);
    EXPECT_EQ(Player().Cash(), 50);
    EXPECT_EQ(Player().Nickname, "Marigold");
    EXPECT_EQ(Player().ProfileImage, portrait);
  };
  expectAllIsThere();
  LogInAgain();
  expectAllIsThere();
}

TEST_F(FriendsAndRankings, AFriendWhoHasLeftGoesFromTheListAndHoldsUpNobody) {
  std::map<std::string, Guest> guests;
  for (const std::string name : {"Ada", "Bea", "Cleo", "Dora"}) {
    // The guest is built inside the map, whose elements never move, so the reference stays good
    // while further guests are added.
    Guest& guest = guests.try_emplace(name, server, name).first->second;
    guest.Join();
    server.Change(name, [&](server::Account& account) { account.Player->Nickname = name; });
    guest.Login();
    guest.Get(FriendAddRequest{Player().UserUID});
    Api().SendFriendAcceptRequest({guest.Session.UID}, true, [](const auto&) {});
    // The acceptance must be answered before the guest sends a heart as a friend.
    Settle();
    guest.Get(FriendSendLifeRequest{{Player().UserUID}});
  }
  Clock::Advance(TimeSpan::FromSeconds(61));
  Tap("Friends");
  // Ends the friendship from the guest's side, so this device still lists somebody who is gone.
  // The name is returned as a copy, since the row is about to vanish. at() throws if the first
  // friend is not one of the four guests.
  const auto letTheFirstLeave = [&guests] {
    const std::string name = Friends()[0];
    guests.at(name).Get(FriendRemoveRequest{Player().UserUID});
    return name;
  };

  const std::string removed = letTheFirstLeave();
  TapRowOf(removed);
  Tap("m_buttonDelete");
  EXPECT_FALSE(person->Sees(removed));

  // The first row's send button now belongs to the one who has just left, so the request for a
  // single friend is refused with a message.
  const std::string askedAlone = letTheFirstLeave();
  Tap("m_sendButton");
  EXPECT_TRUE(person->Sees("You are not friends any more."));
  Back();
  EXPECT_FALSE(person->Sees(askedAlone));

  const std::string askedWithTheLast = letTheFirstLeave();
  // Two rows are left and one of them is out of date. The button must drop that one without a
  // message and still serve the other, whose heart makes the count 1.
  Tap("m_allHeartButton");
  EXPECT_FALSE(person->Sees(askedWithTheLast));
  EXPECT_EQ(TextOf("m_textHeartValue"), "Hearts 1/300");
  guests.at(Friends()[0]).Get(FriendReceiveLifeRequest{{Player().UserUID}});
}

TEST_F(FriendsAndRankings, TheFreeNameIsStillThereWhenItsQuestionWasLeftOpen) {
  ChangeAccount([](UserLoginResultMessage& player) {
    player.LastClearedStage = kNicknameStage;
    // FindBy is enough, as the constructor has already added the cash. With 450 a first name that
    // was wrongly charged would show as 250 and not fail for lack of money.
    FindBy(player.ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::Cash})->Count = 450;
  });
  LogInAgain();
  CloseAllPopups();
  Tap("m_buttonProfile");
  // The first change is free and the second costs 200: 450, 450, then 250.
  for (const auto& [nickname, cashLeft] : {std::pair{"Marigold", 450}, std::pair{"Primrose", 250}}) {
    Tap("m_buttonNickname");
    Type("m_inputField", nickname);
    Look(nickname);
    Tap("m_okOn");
    EXPECT_EQ(Player().Cash(), cashLeft) << nickname;
  }
  LogInAgain();
  EXPECT_EQ(Player().Cash(), 250);
}

TEST_F(FriendsAndRankings, TheFirstNameKeepsAPortraitThatWasChosenBefore) {
  Api().SendUserSetProfile(Player().Nickname, "1", false, [] {});
  Settle();
  Ui().Open(UIType::kNickname);
  Settle();
  // No name is typed here, so the tap confirms the popup as it opened, and the portrait set above
  // must survive that.
  Tap("m_okOn");
  EXPECT_EQ(Player().ProfileImage, "1");
}

}  // namespace
