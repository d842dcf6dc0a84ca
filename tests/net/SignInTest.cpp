/*
 * Checks how the client opens an account, logs in to it, recovers another one and links it to a
 * platform's identity. A test starts a call through Api(), reads the resulting request with Asked,
 * then plays the server with Answer or Refuse. The outcome is read from the callbacks, from the
 * account that UserManager keeps for the device and from the player's data. Order matters: Asked
 * and AskedNumber look at the latest request, so they have to come before the next call that sends
 * one.
 */
#include "engine/base/Device.h"
#include "net/NetworkTest.h"

using namespace game;
using namespace protocol;

namespace {

class SignInTest : public ClientTest {
 protected:
  SignInTest() { EditPlayer().IsLoggedIn = false; }

  // The request on its way; it fails the test when it is another one.
  template <class Request>
  Ref<Request> Asked() const {
    // This check does not end the test, so a request of another type is still decoded as Request
    // after the failure is noted.
    EXPECT_EQ(Server->Requests.back().Type, Request::kMessageType);
    return Decode<Request>(Server->Requests.back().Message);
  }
  int AskedNumber() const { return Server->Requests.back().Number; }
  template <class Message>
  void Answer(const Message& message) {
    // The message is handed over first and taken up in the frame that follows, so a test can check
    // the effects as soon as Answer returns.
    Server->Answers(message);
    Frames(1);
  }
  void Refuse(RequestErrorType error = RequestErrorType::kAppleDuplicated) {
    Server->Refuses(static_cast<int>(error));
    Frames(1);
  }

  // Results are kept in the order of the calls, so the list shows how often the callback ran as
  // well as what it was told.
  Call<bool> Remember() {
    return [this](bool isLoggedIn) { LoggedIn.push_back(isLoggedIn); };
  }
  static const UserProperty& Device() { return UserManager::Instance()->User(); }

  List<bool> LoggedIn;
};

TEST_F(SignInTest, ANewPlayerGetsAnAccountAndComesBackToIt) {
  Api().initNetwork(Remember());
  const auto join = Asked<UserJoinRequestMessage>();
  // The first 5 characters of the device's id close the account's id: 36 + 5 = 41.
  EXPECT_EQ(join->Id.Str().size(), 41U);
  EXPECT_TRUE(join->Id.Str().ends_with(engine::Device::UniqueId().substr(0, 5)));
  EXPECT_EQ(join->Password.Str().size(), 36U);
  EXPECT_EQ(Seen(), "on");
  Answer(UserJoinResultMessage{});
  // An answered join reports false: the account is saved, but its userUID stays empty until a
  // login is answered.
  EXPECT_EQ(LoggedIn, List<bool>{false});
  EXPECT_EQ(Device(), (UserProperty{join->Id, join->Password, {}}));

  Api().InitLogin(Remember(), 7);
  const auto login = Asked<UserLoginRequestMessage>();
  EXPECT_EQ(login->ID, join->Id);
  EXPECT_EQ(login->ServerIndex, 7);
  EXPECT_EQ(login->PlatformInfo->PlatformType, PlatformType::kGuest);
  EXPECT_FALSE(login->PlatformInfo->Payload.IsPresent());
  Answer(UserLoginResultMessage{.UID = "u7", .Platform = PlatformType::kGuest, .SessionKey = "key"});
  EXPECT_EQ(LoggedIn, (List<bool>{false, true}));
  EXPECT_TRUE(Seen().ends_with("off"));
  EXPECT_TRUE(Player().IsLoggedIn);
  EXPECT_EQ(Player().UserUID, "u7");
  EXPECT_EQ(Device().userUID, "u7");
  EXPECT_EQ(UserManager::Instance()->LoadPlatformType(), 1);

  // With an account saved, the call that sent a join at the start now sends a login.
  Api().initNetwork(Remember());
  EXPECT_EQ(Asked<UserLoginRequestMessage>()->ID, join->Id);
  EXPECT_EQ(AskedNumber(), 1) << "the first one of the session";
}

// The game's clock would stay behind until the next login.
TEST_F(SignInTest, TheTimeOfALoginIsNotThatBeforeThePhoneSlept) {
  UserManager::Instance()->SaveUserInfo("own", "pw");
  Api().initNetwork(Remember());
  // This time is read before the clock moves on, so the answer is 8 hours old when it arrives. It
  // is not accepted: the callback stays silent until an answer with the present time comes.
  const UserLoginResultMessage early{.UID = "u7", .ServerTime = Clock::UtcNow()};
  Clock::Advance(TimeSpan::FromHours(8));
  Answer(early);
  EXPECT_TRUE(LoggedIn.empty());
  Answer(UserLoginResultMessage{.UID = "u7", .ServerTime = Clock::UtcNow()});
  EXPECT_EQ(LoggedIn, List<bool>{true});
  EXPECT_EQ(TimeUtility::ServerBaseUtcNow(), Clock::UtcNow());
}

TEST_F(SignInTest, EveryNewAttemptMakesANewAccount) {
  Api().initNetwork(Remember());
  const auto first = Asked<UserJoinRequestMessage>();
  Refuse();
  // A refused join leaves no account behind, so the attempt after the popup has no id or password
  // to use again.
  EXPECT_TRUE(Device().userID.IsEmpty());
  PressOk();
  const auto second = Asked<UserJoinRequestMessage>();
  EXPECT_NE(first->Id, second->Id);
  EXPECT_NE(first->Password, second->Password);
}

TEST_F(SignInTest, ATypedAccountTakesThePlaceOfTheDevicesOwn) {
  UserManager& users = *UserManager::Instance();
  users.SaveUserInfo("own", "pw");
  users.SaveUserRecoverInfo("wrong", "code");
  Api().InitLogin(Remember(), 3);
  // A typed account goes before the saved one. When the server does not know it, the typed one is
  // dropped and "own" is still there.
  EXPECT_EQ(Asked<UserLoginRequestMessage>()->ID, "wrong");
  Refuse(RequestErrorType::kUserNotExists);
  EXPECT_FALSE(users.IsRecoverID());
  EXPECT_EQ(Device().userID, "own");

  users.SaveUserRecoverInfo("typed", "code");
  Api().initNetwork(Remember());
  // The typed pair is deleted while its login is still on the way. The answer must nevertheless
  // save "typed" and "code", so they cannot be read from the recovery data at that point.
  users.DeleteRecoverIDandPW();  // the popup closes
  Answer(UserLoginResultMessage{.UID = "u"});
  EXPECT_EQ(Device(), (UserProperty{"typed", "code", "u"}));
}

TEST_F(SignInTest, ARefusedRecoveryTellsWhyAndLeavesTheDevicesAccountAlone) {
  UserManager::Instance()->SaveUserInfo("own", "pw");
  for (const auto& [error, text] : std::initializer_list<std::pair<RequestErrorType, const char*>>{
           {RequestErrorType::kUserNotExists, "ui_account_recover_error_incorrect"},
           {RequestErrorType::kUserInvalidPassword, "ui_account_recover_error_incorrect"},
           {RequestErrorType::kUserBanned, "ui_account_recover_error_unusable"},
           {RequestErrorType::kUserDeleted, "ui_account_recover_error_unusable"},
           {RequestErrorType::kClientVersionNotAllow, "error_message_update"},
           {RequestErrorType::kUserDBError, "error_message_network2"}}) {
    // A refusal can drop the typed pair, as kUserNotExists does in the test above, so it is saved
    // again for each error.
    UserManager::Instance()->SaveUserRecoverInfo("typed", "code");
    Api().InitLogin(Remember(), 0);
    Refuse(error);
    EXPECT_EQ(Popup().message, text);
    // A failed recovery must not offer to reset the account, since the device's own one is not at
    // fault.
    EXPECT_NE(Popup().cancelText, "error_message_account_reset");
    Network().ForgetRequests();  // some messages hold up all others
  }
}

TEST_F(SignInTest, APlatformsIdentityIsLinkedToTheAccount) {
  Api().SetPlatformLogin(PlatformType::kGoogle, "id", "token");
  const auto google = Player().PlatformInfo;
  EXPECT_EQ(Decode<GoogleInfo>(google->Payload.Str())->AccessToken, "token");
  Api().SetPlatformLogin(PlatformType::kMessenger, "other", "");
  EXPECT_EQ(Player().PlatformInfo->PlatformType, PlatformType::kMessenger);
  // The change to kMessenger keeps the payload of the Google login, and the former info moves to
  // PrePlatformInfo.
  EXPECT_EQ(Player().PlatformInfo->Payload, google->Payload);
  EXPECT_EQ(Player().PrePlatformInfo, google);

  Network().SetSessionData("u", "key");
  bool isKnown = false;
  Api().CheckPlatform([&](const PlatformCheckResultMessage& answer) { isKnown = answer.IsExists; });
  EXPECT_EQ(AskedNumber(), 0) << "the server does not count it";
  Answer(PlatformCheckResultMessage{.IsExists = true});
  EXPECT_TRUE(isKnown);

  UserManager::Instance()->SaveUserInfo("own", "pw");
  int joined = 0;
  RequestErrorType failure{};
  const auto join = [&] {
    Api().JoinPlatform(
        false, [&] { ++joined; }, [&](RequestErrorType error) { failure = error; });
  };
  join();
  EXPECT_EQ(AskedNumber(), 1);
  Answer(PlatformJoinResultMessage{});
  // A refusal with kPlatformAlreadyJoined is not final: the client then loads the account the
  // identity belongs to. Here that is "own", the device's account, so the join counts as done and
  // joined goes from 1 to 2.
  join();
  Refuse(RequestErrorType::kPlatformAlreadyJoined);
  Answer(PlatformLoadAccountResultMessage{.ID = "own", .Password = "pw"});
  EXPECT_EQ(joined, 2);
  join();
  Refuse(RequestErrorType::kPlatformAlreadyJoined);
  Answer(PlatformLoadAccountResultMessage{.ID = "another", .Password = "code"});
  EXPECT_EQ(joined, 2) << "the identity is linked, but not to this account";
  EXPECT_EQ(failure, RequestErrorType::kPlatformAlreadyJoined);
  EXPECT_EQ(Device().userID, "own");
  join();
  // Other errors fail at once, with no account loaded in between.
  Refuse(RequestErrorType::kAppleDuplicated);
  EXPECT_EQ(joined, 2);
  EXPECT_EQ(failure, RequestErrorType::kAppleDuplicated);
  EXPECT_TRUE(Seen().ends_with("off"));
}

TEST_F(SignInTest, ALinkedAccountIsLoadedOntoTheDevice) {
  UserManager::Instance()->SaveUserInfo("own", "pw");
  engine::Prefs().SetString("AppleSignUserID", "apple");
  engine::Prefs().SetInt("TermAgree", 1);
  Api().SetPlatformLogin(PlatformType::kApple, "apple", "token");
  int loaded = 0;
  int failed = 0;
  const auto load = [&] {
    Api().platformLoadAccount(
        true, [&] { ++loaded; }, [&](RequestErrorType) { ++failed; });
  };

  load();
  Answer(PlatformLoadAccountResultMessage{});
  EXPECT_EQ(failed, 1);
  EXPECT_EQ(Device().userID, "own") << "an answer without an account takes nothing away";

  load();
  Answer(PlatformLoadAccountResultMessage{.ID = "linked", .Password = "code"});
  EXPECT_EQ(loaded, 1);
  // The userUID is empty again, because the former account's must not stay with the new id.
  EXPECT_EQ(Device(), (UserProperty{"linked", "code", {}}));
  EXPECT_FALSE(engine::Prefs().Has("TermAgree"));
  EXPECT_EQ(engine::Prefs().GetString("AppleSignUserID"), "apple");
}

}  // namespace
