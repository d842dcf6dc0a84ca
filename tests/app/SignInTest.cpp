/*
 * Walks the ways into the game, by Google, by Apple, as a guest or with a recovered account, and
 * checks which requests reach the server and which account the device then holds. The tests tap
 * and type like a person, while Script settles beforehand how a sign-in service answers. The
 * server keeps its accounts when the data folder changes, so an account made on one device can be
 * found from another.
 */
#include <algorithm>

#include "app/GameTest.h"
#include "player/ClientDataManager.h"
#include "protocol/Codec.h"
#include "protocol/core/Account.h"
#include "protocol/core/MessageType.h"
#include "ui/start/PlatformManager.h"

namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using enum protocol::MessageType;

// The ways from the login screen into the game.
class SignInRoads : public GameTest {
 protected:
  // An outcome is a text such as "ok:anna". Commas divide several, used one per try:
  // "failed:offline,noAccount" fails the first time and reports no account the second time.
  static void Script(const std::string& service, const std::string& outcomes) {
    engine::Settings::Set("standin." + service, outcomes);
  }
  void ReachPlatforms() {
    Start();
    AgreeToTerms();
  }
  void BeginWithApple() {
    Script("apple", "1");
    Script("sign-in", "ok:anna");
    ReachPlatforms();
    person->Tap("Apple");
    TapToBegin("m_touchFirstLoginScreen");
    WaitForMainScene();
  }
  // Up to the first one of the main scene.
  std::vector<protocol::MessageType> TakeSignIn() {
    auto requests = TakeRequests();
    // Cuts the list off at the first kDispatchInfoRequest. Without one, find gives end() and the
    // list stays whole.
    requests.erase(std::ranges::find(requests, kDispatchInfoRequest), requests.end());
    return requests;
  }
  // In the popup that is open.
  void Recover(const std::string& id, const std::string& code) {
    person->Tap("m_inputFieldID");
    person->Type(id);
    person->Tap("m_inputFieldCode");
    person->Type(code);
    Look("recover");
    person->Tap(kOk);
    person->WaitFor("The account on this device will be replaced by the recovered one. Go on?");
    person->Wait(0.5f);
    person->Tap(kOk);
  }
  void MoveToNewDevice() {
    // The running game still holds the state of the old folder, so it stops first. The caller has
    // to start it again.
    Stop();
    engine::SetDataFolder(otherDevice.Path());
  }

  TempFolder otherDevice;
};

TEST_F(SignInRoads, AnAccountOfGooglesIsMadeKnownAgainAndFoundOnAnotherDevice) {
  Script("sign-in", "ok:anna");
  ReachPlatforms();
  person->Tap("Google");
  TapToBegin("m_touchFirstLoginScreen");
  WaitForMainScene();
  EXPECT_THAT(TakeSignIn(),
              ElementsAre(kPlatformCheckRequest, kUserJoinRequest, kUserLoginRequest, kPlatformJoinRequest));
  const std::string uid = game::Player().UserUID;

  LogInAgain();
  EXPECT_THAT(TakeSignIn(), ElementsAre(kUserLoginRequest));

  MoveToNewDevice();
  ReachPlatforms();
  person->Tap("Google");
  WaitForMainScene();
  // The new device knows nobody, but the server knows this Google account, so it is loaded instead
  // of joined and the UserUID stays the same.
  EXPECT_THAT(TakeSignIn(), ElementsAre(kPlatformCheckRequest, kPlatformLoadAccountRequest, kUserLoginRequest));
  EXPECT_EQ(game::Player().UserUID, uid);
}

// No outcome is scripted here, so a choice of outcomes opens and the test taps one by hand.
TEST_F(SignInRoads, WhoeverCancelsChoosesAgain) {
  ReachPlatforms();
  person->Tap("Google");
  person->Wait(0.2f);
  Look("outcomes");
  Tap("It does not answer");
  Look("sign-in-failed");
  Tap(kTryAgain);
  Tap("It does not answer");
  Tap("m_buttonXGo");
  Tap("Google");
  Tap("Cancel");
  EXPECT_FALSE(person->Sees("m_loading"));
  EXPECT_THAT(TakeSignIn(), IsEmpty());
  person->Tap("Play as a guest");
  person->Back();  // only as far as the choice
  person->Back();
  EXPECT_TRUE(person->Sees("Google"));
  MakeGuest();
}

TEST_F(SignInRoads, OnlyWhenThePhoneKnowsNobodyIsTheAccountGivenUp) {
  Script("sign-in", "ok:anna");
  ReachPlatforms();
  person->Tap("Google");
  TapToBegin("m_touchFirstLoginScreen");
  WaitForMainScene();
  // Two outcomes for two tries. After "offline" the user must be unchanged, since the account may
  // well exist; after "noAccount" the userID is emptied and the choice of platforms comes back.
  Script("silent-sign-in", "failed:offline,noAccount");
  Start();
  const auto user = game::UserManager::Instance()->User();
  TapToBegin();
  person->Wait(0.5f);
  EXPECT_EQ(game::UserManager::Instance()->User(), user);
  Tap(kTryAgain);
  EXPECT_TRUE(game::UserManager::Instance()->User().userID.IsEmpty());
  TapToBegin();
  person->WaitFor("How would you like to sign in?");
}

TEST_F(SignInRoads, WhomAppleNoLongerKnowsBeginsAnew) {
  BeginWithApple();
  const std::string uid = game::Player().UserUID;

  Script("credential", "authorised");
  LogInAgain();
  EXPECT_EQ(game::Player().UserUID, uid);

  Script("credential", "revoked");
  Start();
  person->WaitFor("UITermPopup", 30);
  EXPECT_TRUE(game::UserManager::Instance()->User().userID.IsEmpty());
}

TEST_F(SignInRoads, AnAppleIdentityThatIsRevokedDuringPlayIsForgotten) {
  BeginWithApple();

  Script("credential", "revokedLater");
  LogInAgain();
  const auto user = game::UserManager::Instance();
  EXPECT_NE(user->LoadPlatformType(), 0);
  // Polls the stored type afresh, because the revocation arrives while the game runs. Only the tie
  // to the platform goes: the type becomes 0, but the userID stays.
  person->WaitFor([user] { return user->LoadPlatformType() == 0; }, 30);
  EXPECT_FALSE(game::Platforms().SignInAsLastAppleUser());
  EXPECT_FALSE(user->User().userID.IsEmpty()) << "the account stays";
}

TEST_F(SignInRoads, ARecoveredAccountReplacesThatOfTheDevice) {
  Start();
  ReachMainScene();
  const auto user = game::UserManager::Instance()->User();
  MoveToNewDevice();
  Start();
  AgreeToTerms();
  MakeGuest();
  const auto guest = game::UserManager::Instance()->User();

  const std::string refusal = "The account ID or the recovery code is not correct.";
  person->Tap("m_accountRecoverGo");
  person->Wait(0.5f);
  person->Tap(kOk);
  person->WaitFor(refusal);
  // A wrong code must leave the guest in place, even though the replacement has already been
  // confirmed.
  Recover(user.userID, "mistyped");
  Settle();
  person->WaitFor(refusal);
  person->Tap(kOk);
  EXPECT_EQ(game::UserManager::Instance()->User(), guest);

  person->Wait(0.5f);
  person->Tap("m_accountRecoverGo");
  person->Wait(0.5f);
  // The right code meets lost requests first. The recovery has to finish after a tap on the button
  // to try again.
  server.Next({.What = game::GameServer::Fault::Kind::kLose}, 3);
  Recover(user.userID, user.userPW);
  person->WaitFor(kTryAgain, 60);
  person->Wait(0.5f);
  person->Tap(kTryAgain);
  WaitForMainScene();
  EXPECT_EQ(game::UserManager::Instance()->User(), user);
}

TEST_F(SignInRoads, ANewAccountBeginsOnTheServerThatThePlayerChose) {
  // Server indexes count from zero, so a maxServer of 4 offers the servers up to S005, whose index
  // is 4.
  PublishStatus("<key>maxServer</key><integer>0", "<key>maxServer</key><integer>4");
  Start();
  AgreeToTerms();
  MakeGuest();
  person->Tap("m_textServer");
  person->Wait(0.5f);
  person->Tap("S005");
  Look("servers");
  person->Tap(kOk);
  person->Wait(0.5f);
  EXPECT_TRUE(person->Sees("S005"));
  // Empties the record, so that at(0) below is the first exchange after the tap on the login
  // screen.
  server.TakeExchanges();
  server.Next({.What = game::GameServer::Fault::Kind::kGarble});  // the second try goes there too
  person->Tap("m_touchFirstLoginScreen");
  person->WaitFor(kTryAgain, 60);
  person->Wait(0.5f);
  person->Tap(kTryAgain);
  WaitForMainScene();
  const auto login = server.TakeExchanges().at(0);
  EXPECT_EQ(protocol::Decode<protocol::UserLoginRequestMessage>(login.Payload)->ServerIndex, 4);
}

}  // namespace
