/*
 * Checks how the server numbers, repeats and refuses requests, and that the client's requests have
 * an answer. Each packet carries a session and a number that rises by one. A packet that arrives
 * again with the same number and the same bytes is answered again but not carried out again, so a
 * client may resend after a failure. Ask raises the number itself, while a test that uses Send
 * raises it by hand before it builds the packet. The last tests look at stored accounts and static
 * files instead.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <fstream>

#include "core/Mistakes.h"
#include "protocol/Battle.h"
#include "protocol/Growth.h"
#include "protocol/core/MessageType.h"
#include "standin/Guest.h"
#include "standin/server/Account.h"
#include "support/TempFolder.h"

using namespace game;
using namespace protocol;
using Fault = GameServer::Fault;
using Reason = RequestErrorType;

namespace {

class Conversation : public ::testing::Test {
 protected:
  Conversation() {
    Player.Join();
    Player.Login();
  }
  // More room for heroes costs all the cash of a new player, and shows how often it counted.
  static constexpr auto kSpend = CharacterInvenIncreaseReqeust{};
  // Looks into the account directly and not through a request, so it uses up no number of the
  // session.
  int Room() {
    int room = 0;
    Server.Change("guest", [&](server::Account& account) { room = account.Player->CharacterInven; });
    return room;
  }

  GameServer Server{SampleGame()};
  Guest Player{Server};
};

TEST_F(Conversation, TheSameBytesGetTheSameAnswerAndCountOnce) {
  const int before = Room();
  ++Player.Session.RequestNum;
  // Built once and kept, because a repetition is known by its bytes as well as by its number.
  const std::string packet = Player.Packet(PackMessage(kSpend));
  for (int i = 0; i < 3; ++i) EXPECT_EQ(Player.Send(packet), Reason::kNoError);
  EXPECT_EQ(Room(), before + 5);
  // A number with other bytes is no repetition.
  EXPECT_EQ(Player.Send(Player.Packet(PackMessage(ItemUseRequest()))), Reason::kSessionRequestDuplicate);
}

TEST_F(Conversation, WhatGoesWrongOnTheWayNeverCountsTwice) {
  const struct {
    Fault::Kind What;
    Reason First;
  } cases[] = {
      {Fault::Kind::kLose, Reason::kNetworkError},   {Fault::Kind::kDrop, Reason::kNetworkError},
      {Fault::Kind::kFail, Reason::kNetworkError},   {Fault::Kind::kCut, Reason::kNetworkError},
      {Fault::Kind::kGarble, Reason::kNetworkError}, {Fault::Kind::kRepeat, Reason::kNoError},
  };
  for (const auto& [what, first] : cases) {
    // A purchase takes the cash, so each case needs new money, or its first try would already be
    // refused.
    Server.Change("guest", [](server::Account& account) {
      for (const auto& item : account.Player->ItemInfos) item->Count = 100;
    });
    const int before = Room();
    Server.Next({.What = what});
    ++Player.Session.RequestNum;
    const std::string packet = Player.Packet(PackMessage(kSpend));
    // Whether the request or its answer was lost, the client sees the same error and can only send
    // the same packet again. With kRepeat the packet is delivered twice at once, so the first try
    // already succeeds.
    EXPECT_EQ(Player.Send(packet), first) << static_cast<int>(what);
    EXPECT_EQ(Player.Send(packet), Reason::kNoError) << static_cast<int>(what);
    // Five places are one purchase, although the packet was sent twice.
    EXPECT_EQ(Room(), before + 5) << static_cast<int>(what);
  }
}

TEST_F(Conversation, OnlyTheRightSessionIsAnswered) {
  const AuthenticationSessionInfo good = Player.Session;
  Player.Session.SessionKey = "another";
  EXPECT_EQ(Player.Ask(PostDataRequestMessage()), Reason::kSessionKeyInvalid);
  Player.Session = {};
  EXPECT_EQ(Player.Ask(PostDataRequestMessage()), Reason::kSessionNotExists);
  Player.Session = good;

  // A login elsewhere ends the session here, and nobody gets back in with the old key.
  Guest elsewhere(Server);
  elsewhere.Login();
  EXPECT_EQ(Player.Ask(PostDataRequestMessage()), Reason::kSessionKeyInvalid);
  EXPECT_EQ(Player.Ask(UserReloginRequestMessage{"guest", "secret", good.SessionKey}), Reason::kUserAlreadyRelogin);
}

TEST_F(Conversation, ADroppedSessionGoesOnAfterALogin) {
  const int before = Room();
  ++Player.Session.RequestNum;
  const std::string packet = Player.Packet(PackMessage(kSpend));
  // The purchase is carried out but its answer is lost, so the guest has to send it again, just as
  // the session goes.
  Server.Next({.What = Fault::Kind::kDrop});
  EXPECT_EQ(Player.Send(packet), Reason::kNetworkError);
  Server.Next({.What = Fault::Kind::kDropSession});
  EXPECT_EQ(Player.Send(packet), Reason::kNoError) << "it was answered before the session went";
  // A new request notices the lost session, unlike the repeated one. After the relogin the numbers
  // start again at 0.
  EXPECT_EQ(Player.Ask(PostDataRequestMessage()), Reason::kSessionExpired);
  Player.Relogin();
  EXPECT_EQ(Player.Session.RequestNum, 0);
  EXPECT_EQ(Player.Ask(PostDataRequestMessage()), Reason::kNoError);
  EXPECT_EQ(Room(), before + 5);
}

TEST_F(Conversation, StrangersAreTurnedAway) {
  Guest stranger(Server, "nobody");
  EXPECT_EQ(stranger.Ask(UserLoginRequestMessage{.ID = "nobody", .Password = "x"}), Reason::kUserNotExists);
  EXPECT_EQ(stranger.Ask(UserLoginRequestMessage{.ID = "guest", .Password = "x"}), Reason::kUserInvalidPassword);
  EXPECT_EQ(stranger.Ask(UserJoinRequestMessage{.Id = "guest", .Password = "x"}), Reason::kUserDuplicateID);
  EXPECT_EQ(stranger.Send("\x0A\x7F nonsense"), Reason::kInvalidRequsetPacket);
}

TEST_F(Conversation, ADeletedAccountIsGone) {
  Player.Get(UserDeleteRequestMessage());
  EXPECT_EQ(Player.Ask(PostDataRequestMessage()), Reason::kUserDeleted);
  // The id stays known after the deletion; one that never joined would get kUserNotExists.
  EXPECT_EQ(Player.Ask(UserLoginRequestMessage{.ID = "guest", .Password = "secret"}), Reason::kUserDeleted);
}

TEST_F(Conversation, AMessageThatNobodyAnswersGetsAnEmptyAnswerAndIsReported) {
  MistakeCollector mistakes;
  EXPECT_EQ(Player.Get(ChapterPlayLogRequest())->PlayLogList.size(), 0U);
  EXPECT_THAT(mistakes.Take(), ::testing::ElementsAre(::testing::HasSubstr("kChapterPlayLogRequest")));
}

TEST_F(Conversation, TestsSeeWhatWasAskedAndChooseTheAnswer) {
  // Clears away the join and the login, so that the list below holds the two purchases alone.
  Server.TakeExchanges();
  Server.Next({.What = Fault::Kind::kRefuse, .Error = Reason::kShopExpired});
  EXPECT_EQ(Player.Ask(ShopBuyRequest()), Reason::kShopExpired);
  Player.Ask(ShopBuyRequest{.ShopID = 99});
  const auto exchanges = Server.TakeExchanges();
  ASSERT_EQ(exchanges.size(), 2U);
  EXPECT_EQ(exchanges[0].Answer, Reason::kShopExpired);
  EXPECT_EQ(exchanges[1].Message, MessageType::kShopBuyRequest);
  // The refused request had number 1, so a refusal counts in the numbering too.
  EXPECT_EQ(exchanges[1].RequestNum, 2);
  EXPECT_EQ(exchanges[1].Answer, Reason::kShopNotExists);
}

TEST_F(Conversation, NumbersRiseByOne) {
  Player.Ask(PostDataRequestMessage());
  // Ask adds one, so 3 is sent where 2 is due. With the 0 below, 1 is sent a second time but with
  // another message, and after that 2 is accepted.
  Player.Session.RequestNum = 2;
  EXPECT_EQ(Player.Ask(PostDataRequestMessage()), Reason::kSessionRequestMissing);
  Player.Session.RequestNum = 0;
  EXPECT_EQ(Player.Ask(ShopInfoRequest()), Reason::kSessionRequestDuplicate);
  EXPECT_EQ(Player.Ask(ShopInfoRequest()), Reason::kNoError);
}

// Whatever arrives, the rules refuse it or answer; they never stumble.
TEST_F(Conversation, NoMessageIsTooEmpty) {
  for (const MessageType type : kSortedValues<MessageType>) {
    // An answer has the number after its request, so a type with no member right after it is
    // skipped. The deletion is left out because every round logs in to the same account.
    const MessageType result = static_cast<MessageType>(static_cast<int>(type) + 1);
    if (!IsMember(result) || type == MessageType::kUserDeleteRequest) continue;
    // The message of the round before may have changed or ended its session, so each round begins
    // with a new one.
    Guest player(Server);
    player.Login();
    const Reason answer = player.Ask(MakeRef(MessagePacket{.MessageType = type}));
    EXPECT_NE(answer, Reason::kUnknownLogicError) << static_cast<int>(type);
    EXPECT_NE(answer, Reason::kNetworkError) << static_cast<int>(type);
  }
}

// A new request fails here until the server has a function for it, or lists it as one with an empty answer.
TEST_F(Conversation, EveryRequestThatTheClientSendsHasItsAnswer) {
  // Numbers of the wire that no method of the client sends.
  constexpr MessageType kNeverSent[] = {MessageType::kPlatformChangeRequest, MessageType::kChapterPlayLogRequest,
                                        MessageType::kTrainingSlotBuyRequest, MessageType::kPlayLogValidateRequest,
                                        MessageType::kADRequest};
  MistakeCollector mistakes;
  for (const auto& [type, name] : kMembers<MessageType>) {
    // Some names in the protocol have the second spelling, and would be passed over without it.
    const bool isRequest = name.ends_with("Request") || name.ends_with("Reqeust");
    if (!isRequest || std::ranges::count(kNeverSent, type) > 0) continue;
    // Each request gets an account of its own, so that one which deletes or changes its account
    // cannot disturb the next.
    Guest player(Server, std::string(name));
    player.Join();
    player.Login();
    player.Ask(MakeRef(MessagePacket{.MessageType = type}));
  }
  EXPECT_THAT(mistakes.Take(), ::testing::IsEmpty());
}

TEST(Accounts, OutliveTheServer) {
  const TempFolder folder;
  AuthenticationSessionInfo session;
  // The folder in between does not exist yet, so the server has to create it.
  const auto file = folder.Path() / "deep" / "accounts.data";
  {
    GameServer server(SampleGame(file));
    Guest player(server);
    player.Join();
    player.Login();
    server.Change("guest",
                  [](server::Account& account) { account.Player->LastClearedStage = 10107; });  // The name is free.
    player.Get(UserSetProfileRequestMessage{.Nickname = "Odo"});
    session = player.Session;
    EXPECT_THROW(GameServer{SampleGame(file)}, DataError) << "two would undo each other's work";
  }
  GameServer server(SampleGame(file));
  Guest player(server);
  player.Session = session;  // the game went on meanwhile
  // The name is taken by now, but by this same player, so it is accepted again.
  player.Get(UserSetProfileRequestMessage{.Nickname = "Odo", .ProfileImage = "3"});
  const auto snapshot = player.Login();
  EXPECT_EQ(snapshot->Nickname, "Odo");
  EXPECT_EQ(snapshot->ProfileImage, "3");
  EXPECT_EQ(snapshot->CharacterInfos.size(), 5U);
}

TEST(StaticFiles, AreServedFromTheirFoldersOnly) {
  const TempFolder folder;
  const auto write = [&](const char* name, const char* content) {
    std::filesystem::create_directories((folder.Path() / name).parent_path());
    std::ofstream(folder.Path() / name) << content;
  };
  write("a/list.xml", "<a href=\"{server}/x\"/>");
  write("b/Android/skilldata", "{server}");
  // Lies beside the served folders, where only a path that climbs out of them would reach it.
  write("secret", "no");
  GameServer::Settings settings = SampleGame();
  // A folder that does not exist is allowed in the list.
  settings.Files = {folder.Path() / "a", folder.Path() / "b", folder.Path() / "missing"};
  const GameServer server(settings);
  const auto get = [&](const char* path) {
    const auto request = engine::HttpRequest::Get(server.Url(path));
    while (!request.IsDone()) engine::PollHttp(TimeSpan::FromSeconds(1));
    // A failed request gives its status as text, so one comparison serves both outcomes.
    return request.Error().empty() ? request.Body() : std::to_string(request.Status());
  };
  EXPECT_EQ(get("/list.xml"), "<a href=\"" + server.Url("/x") + "\"/>");
  EXPECT_EQ(get("/Android/skilldata"), "{server}") << "only property lists have places";
  // The encoded dots mean the folder above.
  EXPECT_EQ(get("/%2e%2e/secret"), "404");
  // A folder itself is no file and gets the same answer as an unknown path.
  EXPECT_EQ(get("/Android"), "404");
}

}  // namespace
