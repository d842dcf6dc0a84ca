#include "app/GameTest.h"
#include "core/Records.h"
#include "protocol/core/MessageType.h"
#include "shell/StringBagStorage.h"
#include "standin/server/Account.h"
#include "ui/Story.h"
#include "ui/UIManager.h"

namespace {

using ::testing::ElementsAreArray;
using Kind = game::GameServer::Fault::Kind;
using enum protocol::MessageType;

// What the way into the main scene asks of the server.
class MainScene : public GameTest {
 protected:
  // What the start itself exchanged is thrown away, so a later TakeRequests begins with the login
  // request.
  void EnterAgain() {
    Start();
    server.TakeExchanges();
    TapToBegin();
    WaitForMainScene();
  }
};

TEST_F(MainScene, OnlyWhoMayLetOthersIntoTheGuildAsksWhoWaits) {
  Start();
  ReachMainScene();
  const std::string id = game::UserManager::Instance()->User().userID;
  for (const auto position : {protocol::GuildPosition::Member, protocol::GuildPosition::Elder}) {
    server.Change(id, [position](auto& account) { account.Player->GuildUserInfo->GuildPosition = position; });
    EnterAgain();
    std::vector expected{kUserLoginRequest,  kDispatchInfoRequest,         kCharacterShopInfoRequest,
                         kFriendListRequest, kFriendAddRequestListRequest, kRankingFirstAchieveListRequest};
    // A member sends the six requests above; an elder sends a seventh, and it has to come last
    // because the comparison is ordered.
    if (position != protocol::GuildPosition::Member) expected.push_back(kGuildJoinUserListRequest);
    EXPECT_THAT(TakeRequests(), ElementsAreArray(expected));
  }
}

TEST_F(MainScene, OpensWithoutAListThatDoesNotCome) {
  Start();
  ReachMainScene();
  // An empty fault lets a request through. By the order in the first test, login, dispatch and
  // shop are answered, and both friend lists and the ranking list are lost.
  server.Next({}, 3);
  server.Next({.What = Kind::kLose}, 3);
  EnterAgain();
  EXPECT_TRUE(game::Ui().IsOpen(game::UIType::kCampaign));
  EXPECT_FALSE(game::Ui().IsPopupOpened());
}

TEST_F(MainScene, WaitsThreeSecondsForErrandsThatDoNotCome) {
  Start();
  ReachMainScene();
  server.Next({});
  server.Next({.What = Kind::kRefuse, .Error = protocol::RequestErrorType::kShopNotExists});  // nothing is shown
  Start();
  TapToBegin();
  person->WaitFor([] { return game::Scenes().CurrentScene() == game::SceneType::kMain; }, 30);
  // The three seconds begin when the other lists have come.
  person->WaitFor([] { return game::Scenes().IsSceneLoaded() && game::Network().IsIdle(); }, 30);
  const auto isOpen = [] { return game::Ui().IsOpen(game::UIType::kCampaign); };
  // Still closed after 2.9 seconds and open within 2 more: this brackets the limit from both
  // sides.
  person->Wait(2.9f);
  EXPECT_FALSE(isOpen());
  person->WaitFor(isOpen, 2);
}

TEST_F(MainScene, OpensForAMissionAndAPartySlotThatTheClientDoesNotKnow) {
  Start();
  ReachMainScene();
  ChangeAccount([](protocol::UserLoginResultMessage& player) {
    using protocol::MissionType;
    const auto deeds = FindBy(player.MissionGroupInfoList, &protocol::MissionGroupInfo::Type, MissionType::Achievement);
    // Put in front of the known missions, so that a search from the start meets the unknown one
    // first.
    deeds->MissionList.insert(deeds->MissionList.begin(), game::MakeRef(protocol::MissionInfo{.MissionID = 919999}));
    FindBy(player.DeckList, &protocol::DeckInfo::Type, protocol::DeckType::Chapter)->Deck[0]->Position = -1;
  });
  EnterAgain();
  EXPECT_TRUE(person->Sees("m_guideMissionItem")) << "the next one that is known";
  Tap(kPlay);
  EXPECT_TRUE(person->Sees(kFight));
}

TEST_F(MainScene, AnErrorOnTheWayEndsInOneMessageAndLeadsToTheLoginEachTime) {
  Start();
  ReachMainScene();
  TurnStoryOn();
  Start();
  game::TellStory({.StartTutorial = [](auto...) -> bool { throw std::runtime_error("a broken lesson"); }});
  for (int visit = 0; visit < 2; ++visit) {
    TapToBegin();
    person->WaitFor(game::Texts().GetString("error_message_network2"), 30);
    // Time for a second message to turn up; one left behind the first would still be open after
    // the tap below.
    person->Wait(1);
    Look("main-scene-error");
    person->Tap(kOk);
    person->Wait(1);
    EXPECT_FALSE(game::Ui().IsPopupOpened());
  }
  game::TellStory({});
  TapToBegin();
  WaitForMainScene();
}

}  // namespace
