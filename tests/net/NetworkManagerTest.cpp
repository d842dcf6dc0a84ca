/*
 * Runs the client's request queue frame by frame against a server in memory and compares two
 * strings: what was posted, as type#number, and what the player and the callers noticed. A test
 * scripts the server's next answers, sends through Api() or Network(), steps the queue with
 * Frames() or UntilIdle(), then reads Server->Log() and Seen(). Answers are used up in the order
 * they were scripted. Seen() empties what it returns, so a look covers what has happened since the
 * last one, while the log grows until Requests is cleared.
 */
#include "core/Log.h"
#include "net/NetworkTest.h"
#include "protocol/core/MessageType.h"

namespace game {
namespace {

using protocol::MessageType;

class NetworkManagers : public NetworkTest {
 protected:
  // Three requests of one frame.
  void SendThree() {
    Api().SendCharacterInvenIncrease(Noting("first"));
    Api().SendEquipmentStrengthen("e1", Noting("second"));
    Api().SendEquipmentStrengthen("e2", Noting("third"));
    // Drops the "on" notes of the loading layer, so that a test's first look starts with the
    // answers.
    Seen();
  }
};

TEST_F(NetworkManagers, NumberRequestsWithinTheirSession) {
  Api().GetDispatchInfo(false, [] {});
  Network().RequestMessage(protocol::PlatformCheckRequestMessage{}, [] {}, {});
  Api().SendFriendListRequest([](const auto&, const auto&) {});
  UntilIdle();
  // Three requests bring the number only to 2: the second goes out with the number that the first
  // had.
  EXPECT_EQ(Server->Log(), "1501#1 523#1 1607#2");

  NetworkConfig::CountryCode = "KR";
  Api().GetDispatchInfo(false, [] {});
  const auto packet =
      protocol::Decode<protocol::RequestPacket>(protocol::FromBase64Url(Server->Requests.back().Packet));
  EXPECT_EQ(packet->Platform, protocol::DevicePlatformType::kGoogle);
  EXPECT_EQ(packet->Region, "KR");
  EXPECT_EQ(packet->AuthInfo->AuthType, protocol::AuthenticaionType::kSession);
  EXPECT_FALSE(packet->DeviceID.IsEmpty());
}

TEST_F(NetworkManagers, SendOneAtATimeAndDeliverOneAFrame) {
  SendThree();
  EXPECT_EQ(Server->Log(), "307#1");
  Frames(1);
  EXPECT_EQ(Seen(), "off first");
  // The frame that delivers an answer does not post the next request; that takes one frame more.
  EXPECT_EQ(Server->Log(), "307#1");
  Frames(1);
  EXPECT_EQ(Server->Log(), "307#1 403#2");
  UntilIdle();
  EXPECT_EQ(Seen(), "off second off third");

  // A request out of a callback goes out at once when nobody waits.
  Api().SendEquipmentStrengthen("e3", [] { Api().SendUserDeleteRequest([] {}); });
  Frames(1);
  EXPECT_EQ(Server->Log(), "307#1 403#2 403#3 403#4 109#5");
}

TEST_F(NetworkManagers, TellListenersOfEachSuccessAfterItsCallback) {
  const Connection listener = NetworkManager::OnRequestMessageReceiveSuccessed.Connect(
      [this](const protocol::ResultPacket& packet) { Note(std::string(NameOf(packet.ResultMessage->MessageType))); });
  Server->Answers(protocol::CharacterInvenIncreaseResult{})
      .Refuses(static_cast<int>(protocol::RequestErrorType::kUserCashNotEnough))
      .Answers(protocol::EquipmentStrengthenResult{});
  const auto onFail = [this](protocol::RequestErrorType) { Note("failed"); };
  Network().RequestMessage(protocol::CharacterInvenIncreaseReqeust{}, Noting("first"), onFail);
  Network().RequestMessage(protocol::CharacterInvenIncreaseReqeust{}, Noting("second"), onFail, true);
  Network().RequestMessage(
      protocol::EquipmentStrengthenReqeust{}, [this](const auto&) { Note("third"); }, onFail);
  UntilIdle();
  // The refused one leaves "failed off" and no name of a result: listeners hear of successes
  // alone. No "on" appears, because these requests go straight to Network() and not through Api().
  EXPECT_EQ(Seen(), "first kCharacterInvenIncreaseResult failed off third kEquipmentStrengthenResult");
}

TEST_F(NetworkManagers, WaitThirtySecondsOfRealTime) {
  for (const float scale : {1.0F, 1.5F}) {
    Server->KeepsSilent();
    Api().SendEquipmentStrengthen("e1", Noting("done"));
    Seen();
    // 120 frames of 0.25 s make exactly 30 s, which is still in time; the next one makes 30.25 s,
    // and the request counts as lost. A scale of 1.5 must not change that count. Quarters add up
    // in a float without rounding, so the border is sharp.
    Frames(120, 0.25F, scale);
    EXPECT_EQ(Seen(), "") << "after 30 s";
    Frames(1, 0.25F, scale);
    EXPECT_EQ(Seen(), "off error_message_network1");
    Network().ForgetRequests();
  }
  // Paused, the game waits for ever.
  Server->KeepsSilent();
  Api().SendEquipmentStrengthen("e1", Noting("done"));
  Frames(10'000, 0.25F, 0);
  EXPECT_EQ(Seen(), "on");
}

TEST_F(NetworkManagers, HoldTheOthersUntilTheLostOneIsDelivered) {
  Server->Fails();
  SendThree();
  Frames(50);
  EXPECT_EQ(Seen(), "off error_message_network1");
  EXPECT_EQ(Server->Log(), "307#1");

  PressOk();
  EXPECT_EQ(Seen(), "on");
  // Three frames are 0.75 s. The repeat needs the player's OK and then a pause of a second, so the
  // log must not grow yet.
  Frames(3);
  EXPECT_EQ(Server->Log(), "307#1") << "before a second has passed";
  UntilIdle();
  EXPECT_EQ(Seen(), "off first off second off third");
  EXPECT_EQ(Server->Log(), "307#1 307#1 403#2 403#3");
  // The repeat is the same packet byte for byte, with the same number 1. Those that waited behind
  // it then get 2 and 3.
  EXPECT_EQ(Server->Requests[0].Packet, Server->Requests[1].Packet);
}

TEST_F(NetworkManagers, GiveUpAfterTheThirdPost) {
  Server->Fails(3);
  SendThree();
  for (int i = 0; i < 2; ++i) {
    Frames(10);
    EXPECT_EQ(Seen(), "off error_message_network1");
    PressOk();
    Seen();
  }
  Frames(10);
  EXPECT_EQ(Seen(), "off error_message_network2");
  // Three posts in all, the first one included. The two requests behind it are dropped with it and
  // never posted, so the queue ends up idle.
  EXPECT_EQ(Server->Log(), "307#1 307#1 307#1");
  EXPECT_TRUE(Popup().closeButton && Popup().closeRunsOk) << "no way around the login";
  PressOk();
  EXPECT_EQ(Seen(), "login");
  EXPECT_TRUE(Network().IsIdle());
}

// Whoever comes back to the game fetches the mail, also while a question is open.
TEST_F(NetworkManagers, LetThePlayerAnswerWhateverIsSentMeanwhile) {
  Server->Fails(3);
  Api().SendEquipmentStrengthen("e1", [] {});
  for (int question = 1; question <= 3; ++question) {
    Frames(10);
    Seen();
    // Asking for the mail shows and hides the layer, but the open question stays: another message
    // in Seen() would mean that it had been replaced. The log at the end shows that the mail
    // request, type 609, is not posted either.
    Api().GetPostData([] {});
    Frames(10);
    EXPECT_EQ(Seen(), "on off") << "covered by the loading layer, or replaced: question " << question;
    PressOk();
  }
  EXPECT_EQ(Server->Log(), "403#1 403#1 403#1");
}

// A later request would put its own question in the place of the one that leads out.
TEST_F(NetworkManagers, SendNothingMoreWhereOnlyTheLoginHelps) {
  using enum protocol::RequestErrorType;
  for (const auto error : {kSessionKeyInvalid, kUserDBError}) {
    Server->Refuses(static_cast<int>(error));
    SendThree();
    Frames(10);
    EXPECT_TRUE(Network().IsIdle());
    EXPECT_EQ(Server->Requests.size(), 1U);
    Server->Requests.clear();
    Network().ForgetRequests();
  }
}

TEST_F(NetworkManagers, TakeWhatIsNoAnswerForALostOne) {
  // Three depths of damage: a body that is no packet text, a packet that cannot be decoded, and
  // this one, a whole packet that reports success around a message that is cut off. They must all
  // end in the same question as a broken connection.
  const auto broken = protocol::ResultPacket{
      .ErrorType = protocol::RequestErrorType::kNoError,
      .ResultMessage = MakeRef(protocol::MessagePacket{.Payload = protocol::Bytes("\x0A\x7F cut")}),
  };
  for (const std::string& body :
       {std::string("<html>"), protocol::ToBase64Url("\x12\x7F"), protocol::ToBase64Url(protocol::Encode(broken))}) {
    Server->Says({.Body = body, .Error = {}});
    Api().GetDispatchInfo(false, Noting("done"));
    Frames(1);
    EXPECT_EQ(Seen(), "on off error_message_network1") << body;
    PressOk();
    UntilIdle();
    EXPECT_EQ(Seen(), "on done off");
  }
}

TEST_F(NetworkManagers, TryFriendRequestsThreeTimesWithoutAWord) {
  Server->Fails(3);
  Api().SendFriendAddRequest("f1", Noting("done"));
  Api().SendFriendListRequest([this](const auto&, const auto&) { Note("list"); }, Noting("failed"));
  Seen();
  // One frame for each of the three failures: these posts are repeated at once, without a question
  // and without the pause of a second. "done" never comes, since the request is lost.
  Frames(3);
  EXPECT_EQ(Seen(), "off");
  // Nobody knows whether the server has counted the lost one: a new session knows.
  Server->Answers(protocol::UserReloginResultMessage{.SessionKey = "key2"}).Fails(3);
  UntilIdle();
  EXPECT_EQ(Server->Log(), "1603#1 1603#1 1603#1 105#2 1607#1 1607#1 1607#1");
  EXPECT_EQ(Seen(), "off failed");
}

TEST_F(NetworkManagers, RenewAnExpiredSession) {
  for (const int error : {402, 403}) {
    // Starts the numbers at 1 again. The second pass also needs the old key back, because the
    // first one has left "key2".
    Network().SetSessionData("me", "key1");
    EditPlayer().LastSessionKey = "key1";
    // These take the numbers 1 to 4, so the refused request is number 5 and the relogin number 6.
    // Only then does a return to 1 show that the new session counts afresh.
    for (int i = 0; i < 4; ++i) Api().SendEquipmentStrengthen("e1", [] {});
    UntilIdle();
    Server->Requests.clear();
    Seen();

    Server->Refuses(error).Answers(protocol::UserReloginResultMessage{.SessionKey = "key2"});
    Api().SendEquipmentStrengthen("e5", Noting("fifth"));
    Api().GetPostData(Noting("sixth"));
    UntilIdle();
    EXPECT_EQ(Server->Log(), "403#5 105#6 403#1 609#2");
    EXPECT_EQ(Seen(), "on on off fifth sixth off");

    const auto& requests = Server->Requests;
    EXPECT_EQ(requests[0].Message, requests[2].Message);
    EXPECT_EQ(requests[1].SessionKey + requests[2].SessionKey, "key1key2");
    const auto relogin = protocol::Decode<protocol::UserReloginRequestMessage>(requests[1].Message);
    EXPECT_EQ(relogin->ID.Str() + relogin->Password.Str() + relogin->LastSessionKey.Str(), "id1pw1key1");
    EXPECT_EQ(Player().LastSessionKey, "key2");
  }
}

TEST_F(NetworkManagers, LeaveForTheLoginWhenTheSessionCannotBeRenewed) {
  // The refusals answer the posts in turn: the request, the relogin, the repeated request. Mind
  // that 403 is an error in Refusals but the type of the equipment message in Log.
  struct Case {
    std::vector<int> Refusals;
    std::string Seen;
    std::string Log;
  };
  // In the fourth case 1000001 lets the request go out again as number 1, and the second 403 then
  // leads to the login instead of to another relogin. The last case, 404, gets no relogin at all.
  for (const Case& c : std::vector<Case>{
           {{403, 402}, "on login", "403#1 105#2"},
           {{403, 403}, "on login", "403#1 105#2"},
           {{403, 1006}, "on off off error_message_useralreadyrelogin", "403#1 105#2"},
           {{403, 1000001, 403}, "on login", "403#1 105#2 403#1"},
           {{404}, "on off error_message_useralreadyrelogin", "403#1"},
       }) {
    Network().SetSessionData("me", "key1");
    Server->Requests.clear();
    for (const int error : c.Refusals) Server->Refuses(error);
    Api().SendEquipmentStrengthen("e1", Noting("done"));
    UntilIdle();
    EXPECT_EQ(Seen(), c.Seen);
    EXPECT_EQ(Server->Log(), c.Log);
    Network().ForgetRequests();
  }
}

TEST_F(NetworkManagers, TellTheCallerAndThePlayerWhenTheRenewedRequestIsLost) {
  Server->Refuses(403).Refuses(1000001).Fails();
  Api().SendCharacterLevelUp("c1", 1, Noting("done"), Noting("failed"));
  UntilIdle();
  // A request repeated after a relogin has a single try: one failure brings the last question at
  // once, and the caller hears of it before the popup opens.
  EXPECT_EQ(Seen(), "on failed off off error_message_network2");
  PressOk();
  EXPECT_EQ(Seen(), "login");
}

TEST_F(NetworkManagers, SayNothingWhenARenewedFriendRequestIsLost) {
  Server->Refuses(403).Refuses(1000001).Fails();
  Api().SendFriendListRequest([](const auto&, const auto&) {}, Noting("failed"));
  Seen();
  UntilIdle();
  EXPECT_EQ(Seen(), "off failed");
}

TEST_F(NetworkManagers, ApplyChangedMissionsBeforeTheCallerHears) {
  Login({.UID = "me",
         .MissionGroupInfoList = {MakeRef(protocol::MissionGroupInfo{.Type = protocol::MissionType::Daily})}});
  Server->Answers(protocol::EquipmentStrengthenResult{}, {MakeRef(protocol::MissionInfo{.MissionID = 1, .Count = 2})});
  // The check sits in the callback, because once the queue is idle the order of the two can no
  // longer be seen.
  Api().SendEquipmentStrengthen(
      "e1", [] { EXPECT_EQ(Player().GetMissionGroupInfo(protocol::MissionType::Daily)->MissionList.size(), 1U); });
  UntilIdle();
}

TEST_F(NetworkManagers, DropTheFirstRequestOfANewDay) {
  Clock::Advance(TimeSpan::FromDays(1));
  Api().SendEquipmentStrengthen("e1", Noting("done"));
  EXPECT_EQ(Seen(), "on off error_message_newday");
  EXPECT_EQ(Server->Log(), "");
  PressOk();
  Api().SendEquipmentStrengthen("e1", Noting("done"));
  UntilIdle();
  EXPECT_EQ(Seen(), "login on off done");
}

// Neither by another request that starts meanwhile, nor because the session has to be renewed first.
TEST_F(NetworkManagers, NeverDropTheReportOfABattle) {
  Clock::Advance(TimeSpan::FromDays(1));
  Server->Refuses(403).Answers(protocol::UserReloginResultMessage{.SessionKey = "key2"});
  EditPlayer().PlayLog = MakeRef<protocol::PlayLogInfo>();
  Api().SendBountyFinish(false, [this](const auto&) { Note("reported"); });
  Api().SendEquipmentStrengthen("e1", Noting("done"));
  UntilIdle();
  EXPECT_EQ(Seen(), "on on off reported off done");
  EXPECT_EQ(Server->Log(), "1703#1 105#2 1703#1 403#2");
  // The new day has not been forgotten: it let pass what was sent around the battle's report and
  // stops this request, which meets an idle queue.
  Api().SendEquipmentStrengthen("e1", Noting("done"));
  EXPECT_EQ(Seen(), "on off error_message_newday");
}

TEST_F(NetworkManagers, GoOnAfterACallbackThatThrows) {
  Api().GetPostData([] { throw AbsentError("no such screen"); });
  Api().GetPostData(Noting("next"));
  UntilIdle();
  // Takes the error out of Caught, which has to be empty when the fixture is torn down.
  EXPECT_TRUE(std::exchange(Caught, {}).ends_with("no such screen"));
  EXPECT_EQ(Seen(), "on on off next off");
}

TEST_F(NetworkManagers, KeepSecretsOutOfTheLog) {
  std::string log;
  const auto before = SetLogSink([&](LogLevel, std::string_view line) { log += line; });
  // One answer for each event that may write to the log: a failure, an unreadable body, an expired
  // session and a relogin that fails.
  Server->Fails().Says({.Body = "not=base64!", .Error = {}}).Refuses(403).Fails();
  Api().SendCouponUseRequest("COUPON", [] {});
  for (int i = 0; i < 3; ++i) {
    Frames(20);
    PressOk();
  }
  UntilIdle();
  // The sink refers to the local string, so the old one has to be back before the test returns.
  SetLogSink(before);
  EXPECT_NE(log, "");
  for (const char* secret : {"id1", "pw1", "key1", "COUPON", "not="}) EXPECT_EQ(log.find(secret), std::string::npos);
  for (const auto& request : Server->Requests) EXPECT_EQ(log.find(request.Packet), std::string::npos);
}

}  // namespace
}  // namespace game
