/*
 * Lets the server refuse requests and checks what the player gets to see and where he ends up. The
 * fixture notes loading screens, messages, callbacks and scene changes in the order they happen,
 * and Seen hands out these notes and starts afresh. So a test reads them once after the refusal
 * and once more after a button is pressed.
 */
#include "engine/Screen.h"
#include "engine/base/Device.h"
#include "engine/base/Post.h"
#include "net/NetworkTest.h"
#include "shell/SystemManager.h"

namespace game {
namespace {

using ErrorPolicies = NetworkTest;

TEST_F(ErrorPolicies, AnswerEachErrorInItsOwnWay) {
  struct Case {
    std::vector<int> Errors;
    std::string Seen;
    std::string AfterOk;
  };
  const std::string toCaller = "on off off failed";
  const std::string signInAgain = "on off off error_message_useralreadyrelogin";
  // Errors in one row are answered alike. The first text is what is seen before OK is pressed, the
  // second what OK leads to; it stays empty where the player remains on his screen.
  for (const Case& c : std::vector<Case>{
           {{0, 11, 1005, 4016}, "on off error_message_network2", "login"},
           {{1002, 1010, 1011}, "on off error_message_account", "mail"},
           {{1006}, signInAgain, "login"},
           {{1901, 1904, 4015, 4022, 4201, 100001, 101001, 102001, 102008, 300001, 300006}, toCaller, ""},
           {{4001, 4003, 4014, 4109}, signInAgain, "login"},
           {{4101, 4108}, "on off ui_guild_join_process_error_belonged", ""},
           {{4106}, "on off ui_guild_join_application_limit_today", ""},
       }) {
    for (const int error : c.Errors) {
      SCOPED_TRACE(error);
      // The opener holds on to this fixture, so the earlier one is put back at the end of the
      // round.
      const auto before = engine::SetUrlOpener([this](const std::string&) { Note("mail"); });
      Server->Refuses(error);
      Api().SendTrainSlotUpdate(MakeRef<protocol::TrainingSlotInfo>(), Noting("done"), Noting("failed"));
      UntilIdle();
      EXPECT_EQ(Seen(), c.Seen);
      PressOk();
      EXPECT_EQ(Seen(), c.AfterOk);
      engine::SetUrlOpener(before);
    }
  }
}

// Friend errors show at most an alert and then go back to the caller. Even 1005, which leads to
// the login elsewhere, just fails without a message here.
TEST_F(ErrorPolicies, FriendsNeverLeaveTheScreen) {
  for (const auto& [error, alert] : std::vector<std::pair<int, std::string>>{
           {17001, "friend_messege_error_aleady_request "},
           {17006, "friend_messege_error_not_give_energy "},
           {17011, "friend_messege_error_already_send_energy "},
           {1005, ""},
       }) {
    Server->Refuses(error);
    Api().SendFriendAddRequestListRequest(
        true, [](const auto&) {}, Noting("failed"));
    UntilIdle();
    EXPECT_EQ(Seen(), "on " + alert + "off failed off");
  }
}

TEST_F(ErrorPolicies, AnOldClientIsSentToTheStore) {
  SystemManager::Create();
  const auto before = engine::SetUrlOpener([this](const std::string& url) { Note(url); });
  NetworkConfig::StoreURL = "https://store.example/halvenor";
  Server->Refuses(21);
  Api().GetPostData([] {});
  UntilIdle();
  // OK has to be the only way out, so the popup has no close button and a tap beside it does
  // nothing.
  EXPECT_FALSE(Popup().closeButton || Popup().backgroundCloses);
  PressOk();
  EXPECT_EQ(Seen(), "on off error_message_update https://store.example/halvenor");
  for (const auto& work : engine::TakePosted()) work();  // tells that the store has opened
  // Once the store is open the game quits, since this client can't go on.
  EXPECT_TRUE(engine::Screen::Instance()->Quits());
  engine::SetUrlOpener(before);
  SystemManager::Destroy();
}

TEST_F(ErrorPolicies, AGuestMayStartOverWhenHisAccountIsGone) {
  using protocol::PlatformType;
  for (const PlatformType platform : {PlatformType::kGuest, PlatformType::kGoogle}) {
    Player().PlatformInfo->PlatformType = platform;
    // Saved anew in each round, because the guest's round wipes it.
    UserManager::Instance()->SaveUserInfo("id1", "pw1");
    ErrorPolicy::OpenNotExistUserMessage();
    // Throws away the notes about the message itself, so that the next read shows just what Cancel
    // did.
    Seen();
    PressCancel();
    const bool isGuest = platform == PlatformType::kGuest;
    // A guest loses his saved account and starts over. Others are signed out of their platform
    // first and keep the saved ID.
    EXPECT_EQ(Seen(), isGuest ? "login" : "signed-out login");
    EXPECT_EQ(UserManager::Instance()->User().userID.IsEmpty(), isGuest);
  }
}

TEST_F(ErrorPolicies, AMailToTheSupportSaysWhoWrites) {
  std::string mail;
  const auto before = engine::SetUrlOpener([&](const std::string& url) { mail = url; });
  Player().PlatformInfo->PlatformType = protocol::PlatformType::kGoogle;
  NetworkConfig::SupportMail = "help@halvenor.example";
  Api().SendCS(true);
  engine::SetUrlOpener(before);
  // Compares the part before the body alone. Brackets and the space in the subject have to be
  // percent-encoded to survive in a mailto link.
  EXPECT_EQ(mail.substr(0, mail.find("&body=")),
            "mailto:help@halvenor.example?subject=%5BHalvenor%5D%5BNetwork%20Unstable%5D");
}

}  // namespace
}  // namespace game
