#include <algorithm>

#include "app/GameTest.h"
#include "battleview/BattleViewer.h"
#include "core/Clock.h"
#include "engine/Screen.h"
#include "engine/controls/InputField.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Toggle.h"
#include "net/client/ErrorPolicy.h"
#include "player/ClientDataManager.h"
#include "protocol/core/MessageType.h"
#include "shell/QualityManager.h"
#include "shell/SoundManager.h"
#include "shell/StringBagStorage.h"
#include "support/LogLines.h"
#include "ui/UIManager.h"
#include "ui/start/PlatformManager.h"

using namespace game;
using protocol::PlatformType;
using protocol::RequestErrorType;
using ::testing::ElementsAre;
using ::testing::EndsWith;
using ::testing::IsEmpty;
using ::testing::StartsWith;
using enum protocol::MessageType;

namespace {

// The options popup and its inner popups, in front of a guest who has cleared the first stage.
class Options : public GameTest {
 protected:
  // Tests that need another sign-in result overwrite this setting before they tap.
  Options() { engine::Settings::Set("standin.sign-in", "ok:anna"); }

  // Ends by dropping the requests made so far, so that TakeRequests later returns just those of
  // the test.
  void Arrive() {
    Start();
    ReachMainScene([](protocol::UserLoginResultMessage& player) { player.LastClearedStage = 10101; });
    OpenOptions();
    TakeRequests();
  }
  void OpenOptions() {
    person->Wait(0.5f);
    Tap("m_buttonOption");
  }
  // A failed ASSERT here ends this helper and not the test that called it.
  void CloseOptions() {
    Back();
    ASSERT_FALSE(Ui().IsPopupOpened());
  }
  // Needs the login scene, reached by Start or by a message or choice that leads there, and ends
  // with the options open again.
  void LogInAgain() {
    TapToBegin();
    WaitForMainScene();
    OpenOptions();
  }
  void TapWhenSeen(std::string_view what) {
    person->WaitFor(what, 30);
    person->Wait(0.5f);
    Tap(what);
  }
  // The message popup says this, and the player answers.
  void Answer(std::string_view key, std::string_view button = "m_buttonOk") {
    person->WaitFor(Texts().GetString(key));
    TapWhenSeen(button);
  }

  // The tap lands at a share of the slider's width, at half its height. For a slider from x = 100
  // to x = 300, a share of 0.3 taps at x = 160.
  void SlideTo(std::string_view slider, float share) {
    const engine::Rect room = person->Find(slider).WorldRect();
    person->TapAt({room.Min.X + room.Size().X * share, room.Min.Y + room.Size().Y / 2});
  }
  // After a code that is accepted the coupon popup is gone; after a refused one it stays open and
  // the caller has to go back.
  void Redeem(std::string_view code) {
    Tap("m_buttonCoupon");
    person->Tap("m_inputField");
    person->Type(code);
    Tap(kOk);
  }
  void LinkToGoogle() {
    Tap("m_buttonAccount");
    Tap("Google");
    Answer("ui_popup_messege_data_connect_success");
  }
  void SignOut() {
    Tap("m_buttonAccount");
    Tap("Sign out");
    Answer("ui_popup_alarm_messege_logout_confirm");
  }
  void ChooseLanguage(std::string_view name) {
    Tap("m_buttonLanguage");
    Tap(name);
    Tap(Texts().GetString("ui_main_03"));
  }

  // Whether it shows at any time within so many seconds.
  bool Appears(std::string_view what, int seconds) {
    for (int tenth = 0; tenth < seconds * 10; ++tenth) {
      person->Wait(0.1f);
      if (person->Sees(what)) return true;
    }
    return false;
  }
  static bool IsOn(OptionType option) { return UserManager::Instance()->GetOptionActive(option); }
  static bool SavesPower() { return QualityManager::Instance()->currentQuality == QualityManager::Quality::Low; }
  // The account and the stored platform type must agree, since a link that went half through could
  // change one of them alone.
  static bool IsGuest() {
    return Player().PlatformInfo->PlatformType == PlatformType::kGuest &&
           UserManager::Instance()->LoadPlatformType() == static_cast<int>(PlatformType::kGuest);
  }
  static bool HasCouponMail() {
    return std::ranges::any_of(Player().PostInfos, [](const auto& post) {
      return post->Title->StringValue == "BELLWETHER" && !post->RewardList.empty();
    });
  }
  // The order is kept, so comparing two results also compares the order of the heroes.
  static std::vector<std::string> Heroes() {
    std::vector<std::string> heroes;
    for (const auto& hero : Player().TempCharacterInfos) heroes.push_back(hero->UID());
    return heroes;
  }
};

TEST_F(Options, AGuestSetsUpLinksLeavesReturnsAndDeletesTheAccount) {
  Arrive();
  // Kept as a copy, to compare with the account after signing back in and again after the
  // deletion.
  const std::string uid = Player().UserUID;
  const auto heroes = Heroes();
  ASSERT_TRUE(Appears("m_number", 10));
  Tap("Damage numbers");
  SlideTo("m_BGMSlider", 0.3f);
  EXPECT_NEAR(SoundManager::Instance()->BGMVolume(), 0.3, 0.01);
  Look("options");

  // A misspelt code comes first, to show that a refusal does not spoil the right one after it.
  Redeem("BELLWEATHER");
  Answer("message_coupon_is_wrong");
  Back();
  Redeem("BELLWETHER");
  Answer("premium_shop_purchase_free");
  LinkToGoogle();
  EXPECT_FALSE(person->Sees("m_buttonAccountInfo"));
  CloseOptions();
  person->Wait(2);  // for the numbers that were flying
  EXPECT_FALSE(Appears("m_number", 10));
  EXPECT_TRUE(HasCouponMail());

  Start();
  LogInAgain();
  EXPECT_FALSE(Appears("m_number", 10));
  EXPECT_NEAR(SoundManager::Instance()->BGMVolume(), 0.3, 0.01);
  EXPECT_TRUE(HasCouponMail());
  Look("options-linked");

  // Signing out leads to the terms, and the sign-in from there has to bring back the same account
  // with the same heroes.
  SignOut();
  AgreeToTerms();
  person->Tap("Google");
  WaitForMainScene();
  EXPECT_EQ(Player().UserUID, uid);
  EXPECT_EQ(Heroes(), heroes);

  OpenOptions();
  ChooseLanguage("한국어");
  LogInAgain();
  EXPECT_TRUE(person->Sees("옵션"));

  Tap("계정 삭제");
  Look("options-delete");
  Answer("ui_popup_option_delete_account_desc");
  // The deletion leads back to the start, where a new guest is made: another UID, no stage cleared
  // and no coupon mail.
  ReachMainScene();
  EXPECT_NE(Player().UserUID, uid);
  EXPECT_EQ(Player().LastClearedStage, 0);
  EXPECT_TRUE(IsGuest());
  EXPECT_FALSE(HasCouponMail());
}

// --- Switches and volumes

TEST_F(Options, EachSwitchIsStoredByTheCloseAndHoldsAfterARestart) {
  using enum OptionType;
  const std::pair<const char*, OptionType> switches[] = {
      {"Damage numbers", CombatText}, {"Skill cut-ins", CombatCutIn}, {"Health bars", CombatHP},
      {"Full idle box", NotiReward},  {"Whispers", NotiWhisper},      {"News", NotiSystem},
      {"Also at night", NotiNight},   {"Touch effect", TouchEffect},  {"Power saving", PowerSaving}};
  Arrive();
  for (const auto& [title, option] : switches) {
    const bool wasOn = IsOn(option);
    Tap(title);
    // Among these switches the touch effect alone may change at the tap; the others must still
    // read as before until the close.
    EXPECT_EQ(IsOn(option) != wasOn, option == TouchEffect) << title;
    CloseOptions();
    EXPECT_NE(IsOn(option), wasOn) << title;
    OpenOptions();
  }
  SlideTo("m_FXSlider", 0.5f);
  CloseOptions();

  Start();
  LogInAgain();
  for (const auto& [title, option] : switches) {
    const bool isShownOn = person->Find(title).GetInParents<engine::Toggle>()->IsOn();
    // Each switch was flipped once. Cut-ins and power saving start off and are now on; the other
    // seven start on and are now off.
    EXPECT_EQ(isShownOn, option == CombatCutIn || option == PowerSaving) << title;
  }
  EXPECT_NEAR(person->Find("m_FXSlider").Get<engine::Slider>()->Value(), 0.5, 0.01);
  EXPECT_TRUE(SavesPower());
}

TEST_F(Options, TheTouchEffectStopsAtTheTapAndPowerSavingWaitsForTheClose) {
  Arrive();
  EXPECT_TRUE(person->Sees("UITouchEffect"));
  Tap("Touch effect");
  Tap("Power saving");
  EXPECT_FALSE(person->Sees("UITouchEffect"));
  EXPECT_FALSE(SavesPower());
  CloseOptions();
  EXPECT_TRUE(SavesPower());
}

TEST_F(Options, ThePushServiceHearsOfItsSwitchesAtTheClose) {
  Arrive();
  LogLines log;
  Tap("News");
  // The tap alone must not reach the push service.
  EXPECT_THAT(log.Take("push: "), IsEmpty());
  CloseOptions();
  // Both values are reported at the close although just one switch was changed; the night setting
  // is still on here.
  EXPECT_THAT(log.Take("push: "), ElementsAre("off", "night = 1"));
  OpenOptions();
  Tap("News");
  Tap("Also at night");
  CloseOptions();
  EXPECT_THAT(log.Take("push: "), ElementsAre("on", "night = 0"));
}

TEST_F(Options, WithoutAChangeOnlyTheVolumesAreWritten) {
  Arrive();
  Tap("Health bars");
  // The second tap restores the first state, so the close finds no difference and writes no key
  // for the switch.
  Tap("Health bars");
  CloseOptions();
  engine::ReopenPrefs();
  EXPECT_TRUE(engine::Prefs().Has("BGMVolume") && engine::Prefs().Has("FXVolume"));
  EXPECT_FALSE(engine::Prefs().Has("OptionEnum_CombatHP") || engine::Prefs().Has("OptionEnum_CombatText"));
}

TEST_F(Options, AnErrorThatLeavesTheSceneBringsTheStoredVolumeBack) {
  Arrive();
  SlideTo("m_BGMSlider", 0.5f);
  CloseOptions();
  OpenOptions();
  // The slider is heard at once, but 0.2 is never stored because the popup is not closed by the
  // player. The stored 0.5 has to return.
  SlideTo("m_BGMSlider", 0.2f);
  // Queued after the popup is open again, since it strikes the next request, which should be the
  // coupon's.
  server.Next({.What = GameServer::Fault::Kind::kRefuse, .Error = RequestErrorType::kSessionKeyInvalid});
  Redeem("BELLWETHER");
  Answer("error_message_useralreadyrelogin");
  EXPECT_NEAR(SoundManager::Instance()->BGMVolume(), 0.5, 0.01);
}

// All requests wait for the answer to the message that leads to the login.
TEST_F(Options, ASignInThatFailsDoesNotTakeThePlaceOfTheOnlyWayOn) {
  engine::Settings::Set("standin.sign-in", "failed:no network");
  Arrive();
  // The sign-in starts before the message about the new day. Its failure arrives during the second
  // below and must not replace that message, or the player could not get to the login.
  Platforms().SignIn(PlatformType::kGoogle, false, [] {}, {});
  ErrorPolicy::ResetRefreshDailyTime();  // as the end of an arena's season does
  person->Wait(1);
  Answer("error_message_newday");
  TapToBegin();
  WaitForMainScene();
}

TEST_F(Options, TheNextBattleShowsCutInsAndNeitherNumbersNorBars) {
  Arrive();
  for (const char* title : {"Damage numbers", "Skill cut-ins", "Health bars"}) Tap(title);
  CloseOptions();
  Tap(kPlay);
  Tap(kFight);
  Battles().Manager().UseManualSkillAuto = true;
  int cutInFrames = 0;
  // Runs at each poll of the wait, so its checks hold throughout the battle. HasFailure ends the
  // wait early; otherwise one fault would be reported over and over for up to 150 seconds.
  const auto isOver = [&] {
    const bool isCutIn = Battles().Manager().State == battle::BattleManagerState::Cutscene;
    EXPECT_EQ(person->Sees("m_cutsceneCharacterImage"), isCutIn) << "it shows for as long as the battle waits";
    EXPECT_FALSE(person->Sees("m_number") || person->Sees("m_hpRage"));
    if (isCutIn && ++cutInFrames == 30) Look("options-cut-in");
    return HasFailure() || person->Sees("UIBattleResult");
  };
  person->WaitFor(isOver, 150);
  // Without a single cut-in the checks above would have passed without showing anything.
  EXPECT_GT(cutInFrames, 0);
}

// --- Links and the clipboard

TEST_F(Options, LeadToThePagesAndCopyWhatTheSupportAndARecoveryAskFor) {
  Arrive();
  Tap("Terms");
  EXPECT_THAT(opened, EndsWith("pages/terms.html"));
  Tap("Privacy");
  EXPECT_THAT(opened, EndsWith("pages/privacy.html"));
  Tap("Help desk");
  EXPECT_THAT(opened, StartsWith("mailto:"));
  Tap("m_buttonCopy");
  EXPECT_EQ(engine::Clipboard(), Player().CSID);
  EXPECT_TRUE(person->Sees("Copied."));

  const UserProperty user = UserManager::Instance()->User();
  Tap("m_buttonAccountInfo");
  EXPECT_TRUE(person->Sees(user.userID.Str()));
  // The code is kept off the screen, though the button below copies it.
  EXPECT_FALSE(person->Sees(user.userPW.Str()));
  Tap("m_buttonCopyID");
  EXPECT_EQ(engine::Clipboard(), user.userID.Str());
  Tap("m_buttonCopyCode");
  EXPECT_EQ(engine::Clipboard(), user.userPW.Str());
}

// --- Coupons

TEST_F(Options, AnEmptyCouponIsNotSentAndAUsedOneStaysInTheField) {
  Arrive();
  Tap("m_buttonCoupon");
  Tap(kOk);
  EXPECT_THAT(TakeRequests(), IsEmpty());
  // The empty code leaves the coupon popup open, so it has to be closed before Redeem opens it
  // again.
  Back();

  Redeem("BELLWETHER");
  Answer("premium_shop_purchase_free");
  Redeem("BELLWETHER");
  Answer("message_coupon_is_used_number");
  EXPECT_EQ(person->Find("m_inputField").Get<engine::InputField>()->GetText(), "BELLWETHER");
}

// Its answer has the mail fetched, which leads to the login.
TEST_F(Options, ACouponUnderWayWhenANewDayBeginsIsThereAfterTheLogin) {
  Arrive();
  // Holding the answer back for 100 ms leaves the request under way while the clock jumps by a
  // day. The code has been redeemed on the server all the same, so the mail is there after the
  // login.
  server.Next({.Delay = std::chrono::milliseconds(100)});
  Tap("m_buttonCoupon");
  person->Tap("m_inputField");
  person->Type("BELLWETHER");
  person->Tap(kOk);
  Clock::Advance(TimeSpan::FromHours(24));
  Answer("error_message_newday");
  TapToBegin();
  WaitForMainScene();
  EXPECT_TRUE(HasCouponMail());
}

// --- Languages

TEST_F(Options, ANewLanguageKeepsWhatWasJustSet) {
  Arrive();
  Tap("Health bars");
  SlideTo("m_BGMSlider", 0.3f);
  // The choice leaves the scene while the options are open. What was set must be stored on this
  // way out too, not just by CloseOptions.
  ChooseLanguage("ไทย");
  Start();
  LogInAgain();
  EXPECT_TRUE(person->Sees("ตั้งค่า"));
  EXPECT_FALSE(IsOn(OptionType::CombatHP));
  EXPECT_NEAR(SoundManager::Instance()->BGMVolume(), 0.3, 0.01);
}

TEST_F(Options, TheLanguageThatIsShownChangesNoScene) {
  engine::Prefs().SetInt("StringBagLanguage", 4);  // of earlier versions: it reads as English
  engine::Prefs().Flush();
  Arrive();
  Tap("m_buttonLanguage");
  Tap("日本語");
  // Going back drops the choice of Japanese, so English must be marked when the popup opens again.
  Back();
  Tap("m_buttonLanguage");
  EXPECT_TRUE(person->Find("English").GetInParents<engine::Toggle>()->IsOn());
  // Confirming the language already in use closes the inner popup and leaves the options open,
  // without a trip to the login.
  Tap(kOk);
  EXPECT_FALSE(person->Sees("English"));
  EXPECT_TRUE(Ui().IsOpen(UIType::kOption));
}

// --- Linking

TEST_F(Options, AnApplePhoneOffersAppleAndNoCoupons) {
  // Both settings have to stand before Arrive starts the game.
  engine::Settings::Set("standin.apple", "1");
  engine::Settings::Set("standin.credential", "authorised");
  Arrive();
  EXPECT_FALSE(person->Sees("m_buttonCoupon"));
  Tap("m_buttonAccount");
  Tap("Apple");
  Answer("ui_popup_messege_data_connect_success");
  Start();
  LogInAgain();
  Tap("m_buttonAccount");
  EXPECT_TRUE(person->Sees("Signed in with Apple"));
}

TEST_F(Options, AGuestStaysOneWhateverGoesWrongWithTheLink) {
  const auto refuse = [this](RequestErrorType error) {
    server.Next({.What = GameServer::Fault::Kind::kRefuse, .Error = error});
  };
  Arrive();
  Tap("m_buttonAccount");
  // Results are used up one per attempt: the first tap fails, the second try is cancelled, and the
  // last result serves the taps that follow. A cancelled sign-in must send nothing and leave no
  // loading sign.
  engine::Settings::Set("standin.sign-in", "failed:offline,cancelled,ok:anna");
  Tap("Google");
  Answer("error_message_network1", kTryAgain);
  Settle();
  EXPECT_FALSE(person->Sees("m_loading"));
  EXPECT_THAT(TakeRequests(), IsEmpty());

  refuse(RequestErrorType::kAppleTokenNull);
  Tap("Google");
  EXPECT_THAT(TakeRequests(), ElementsAre(kPlatformCheckRequest));
  EXPECT_TRUE(IsGuest()) << "after a refused check";

  // The check is let through so that the refusal strikes the join request that follows it.
  server.Next({});
  refuse(RequestErrorType::kAppleTokenNull);
  Tap("Google");
  Answer("error_message_network1");
  EXPECT_THAT(TakeRequests(), ElementsAre(kPlatformCheckRequest, kPlatformJoinRequest));
  EXPECT_TRUE(IsGuest()) << "after a refused link";

  // This refusal leads to the login scene, so it has to be the last case.
  refuse(RequestErrorType::kPlatformInvalidData);
  Tap("Google");
  Answer("error_message_network2");
  EXPECT_TRUE(IsGuest()) << "after a refusal that leads to the login scene";
}

TEST_F(Options, ALinkWhoseAnswersWereLostIsFoundAtTheNextTry) {
  Arrive();
  const UserProperty guest = UserManager::Instance()->User();
  Tap("m_buttonAccount");
  server.Next({});
  // The check is answered, then the join loses its answer three times: once at the first try and
  // twice in the loop below. The third loss gives the message that leads to the login.
  server.Next({.What = GameServer::Fault::Kind::kDrop}, 3);
  person->Tap("Google");
  for (int i = 0; i < 2; ++i) {
    person->WaitFor(kTryAgain);
    person->Wait(0.5f);
    person->Tap(kTryAgain);
    // Keeps the next round from finding the button of the message just answered.
    person->Wait(0.5f);
  }
  Answer("error_message_network2");
  LogInAgain();
  ASSERT_TRUE(IsGuest());

  LinkToGoogle();
  // The link must be found for the same user: ID and code stay those of the guest, both now and
  // after a restart.
  EXPECT_EQ(UserManager::Instance()->User(), guest);
  EXPECT_FALSE(person->Sees("m_buttonAccountInfo"));
  Start();
  LogInAgain();
  EXPECT_EQ(UserManager::Instance()->User(), guest);
  EXPECT_EQ(Player().PlatformInfo->PlatformType, PlatformType::kGoogle);
}

TEST_F(Options, SigningOutLeavesNothingToTheNextPlayer) {
  Arrive();
  LinkToGoogle();
  Tap("Power saving");
  SlideTo("m_BGMSlider", 0.3f);
  SlideTo("m_FXSlider", 0.3f);
  ChooseLanguage("日本語");  // the next login signs in a second time
  LogInAgain();
  ChooseLanguage("English");
  LogInAgain();
  // Shows that the settings outlived two changes of language; otherwise the defaults checked after
  // signing out would prove nothing.
  ASSERT_TRUE(SavesPower());

  SignOut();
  ReachMainScene();
  EXPECT_FALSE(SavesPower());
  EXPECT_EQ(SoundManager::Instance()->BGMVolume(), 1);
  EXPECT_EQ(SoundManager::Instance()->FXVolume(), 1);
  EXPECT_FALSE(Player().PlatformInfo->Payload.IsPresent());
}

TEST_F(Options, AGuestGivesTheAccountUpForALinkedOneOnlyWhenAsked) {
  Arrive();
  LinkToGoogle();
  // The first account, now linked, is left behind; the new guest made below is the one that could
  // be lost.
  const std::string linked = Player().UserUID;
  SignOut();
  ReachMainScene();
  const UserProperty guest = UserManager::Instance()->User();

  OpenOptions();
  Tap("m_buttonAccount");
  Tap("Google");
  Look("options-load");
  Answer("ui_popup_messege_data_load_confirm", "m_buttonCancel");
  EXPECT_TRUE(IsGuest());

  for (int i = 0; i < 2; ++i) {
    Tap("Google");
    // This message takes the place of the question and has a button of the same name. Answering it
    // must not count as agreeing to load the linked account.
    Ui().OpenAlertMessage("Something else");
    TapWhenSeen("m_buttonOk");
  }
  Back();
  EXPECT_TRUE(IsGuest()) << "after other messages took the place of the question";
  Tap("m_buttonAccount");

  // Two requests are answered before the question appears. The one sent after agreeing is refused,
  // and the guest's stored user must still be untouched.
  server.Next({}, 2);
  server.Next({.What = GameServer::Fault::Kind::kRefuse, .Error = RequestErrorType::kAppleTokenNull});
  Tap("Google");
  Answer("ui_popup_messege_data_load_confirm");
  Answer("error_message_network1");
  EXPECT_TRUE(IsGuest());
  EXPECT_EQ(UserManager::Instance()->User(), guest);

  Tap("Google");
  Answer("ui_popup_messege_data_load_confirm");
  LogInAgain();
  EXPECT_EQ(Player().UserUID, linked);
  EXPECT_EQ(Player().PlatformInfo->PlatformType, PlatformType::kGoogle);
}

TEST_F(Options, AGuestKeepsTheAccountWhenTheLinkedOneIsBannedOrDeleted) {
  Arrive();
  LinkToGoogle();
  SignOut();
  ReachMainScene();
  const UserProperty guest = UserManager::Instance()->User();
  OpenOptions();
  Tap("m_buttonAccount");
  // The server refuses the first, the second or the third request about Anna's account. It does not tell of Ben's until
  // the guest's account is to be linked.
  for (const auto& [who, answered] : {std::pair("anna", 0), {"anna", 1}, {"anna", 2}, {"ben", 1}}) {
    SCOPED_TRACE(Format("{0} {1}", who, answered));
    engine::Settings::Set("standin.sign-in", Format("ok:{0}", who));
    if (answered > 0) server.Next({}, answered);
    // With 0 answered the first request is refused as deleted; with 1 or 2 a later one is refused
    // as banned.
    server.Next({.What = GameServer::Fault::Kind::kRefuse,
                 .Error = answered == 0 ? RequestErrorType::kUserDeleted : RequestErrorType::kUserBanned});
    Tap("Google");
    // The question comes after two answers, so it has to be agreed to only when the third request
    // is the refused one.
    if (answered == 2) Answer("ui_popup_messege_data_load_confirm");
    person->WaitFor(Texts().GetString("ui_account_recover_error_unusable"));
    EXPECT_FALSE(person->Sees(Texts().GetString("error_message_account_reset")));
    if (answered == 2) Look("options-refused");
    TapWhenSeen("m_buttonXGo");
    EXPECT_TRUE(IsGuest());
  }
  Start();
  LogInAgain();
  EXPECT_EQ(UserManager::Instance()->User(), guest);
}

}  // namespace
