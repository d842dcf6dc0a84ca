/*
 * Checks when the game schedules, withdraws and asks for reminders by reading the log lines that
 * the notification and push services leave. The fixture logs a player in at a chosen stage, moves
 * the last claim of the idle box back in time, and then pauses the screen or jumps the clock.
 * Taking lines from the log also removes them, so a test often takes and drops the earlier ones
 * before the step that it wants to watch.
 */
#include <SDL.h>

#include <stdexcept>

#include "app/services/ServicesTest.h"
#include "core/Clock.h"
#include "core/TimeUtility.h"
#include "player/ClientDataManager.h"
#include "shell/phone/Phone.h"
#include "standin/phone/StandInLocalNotifications.h"
#include "ui/UIManager.h"
#include "ui/services/QORVNotificationManager.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::StartsWith;

namespace {

TEST(Reminder, KeepsTheNightQuietUnlessThePlayerAllowsIt) {
  struct Case {
    int Hour, Minute;
    bool FiresAtNight;
  };
  // Three hours are the 10800 seconds expected below. The reminder's own time decides, not the
  // time of leaving: 18:00 leads to 21:00, which is night, and 17:59 to 20:59, which is not. In
  // the morning 5:59 leads to 8:59, still night, and 6:00 to 9:00, which is day.
  const TimeSpan remaining = TimeSpan::FromHours(3);
  for (const Case& one :
       {Case{20, 30, true}, Case{5, 59, true}, Case{6, 0, false}, Case{17, 59, false}, Case{18, 0, true}}) {
    const DateTime now = DateTime::From(2024, 3, 5, one.Hour, one.Minute);
    SCOPED_TRACE(now.ToString());
    EXPECT_EQ(QORVNotificationManager::ReminderDelay(remaining, now, true), 10800);
    EXPECT_EQ(QORVNotificationManager::ReminderDelay(remaining, now, false).has_value(), !one.FiresAtNight);
  }
}

class Notifications : public ServicesTest {
 protected:
  // The stage is written into the login answer before the game takes it over, so the main scene
  // opens with it already cleared.
  void ReachStage(int lastCleared) {
    Start();
    ReachMainScene([=](protocol::UserLoginResultMessage& player) { player.LastClearedStage = lastCleared; });
  }
  // The box fills in twelve hours, so a claim nine hours ago leaves three until the reminder. The
  // claim is relative to the present, so call this again after the clock has been moved.
  static void EmptyTheBox(int hoursAgo) {
    EditPlayer().LastAutoBattleRewardClaimTime = TimeUtility::ServerBaseUtcNow() - TimeSpan::FromHours(hoursAgo);
  }
  static void Pause(bool isPaused) { engine::Screen::Instance()->Pause(isPaused); }
  // The event only joins SDL's queue here; the frame that follows lets the game handle it.
  void TellWindow(SDL_WindowEventID what) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = what;
    SDL_PushEvent(&event);
    person->NextFrame();
  }
  // The times of the reminders that a short absence schedules.
  std::vector<std::string> LeaveAndReturn() {
    // Pausing schedules the reminder and resuming withdraws it, but the log line of the scheduling
    // stays and can be taken afterwards.
    Pause(true);
    Pause(false);
    return log.Take("notifications: one is scheduled for ");
  }
  // What the phone shows meanwhile.
  std::vector<std::string> WaitHours(int hours) {
    // The clock jumps at once, and a single frame then gives the phone the occasion to show what
    // has come due.
    Clock::Advance(TimeSpan::FromHours(hours));
    person->NextFrame();
    return log.Take("notifications: \"");
  }
  void OpenCampaignAgain() {
    Ui().Open(UIType::kCampaign);
    person->Wait(0.5f);
  }
  static bool IsOn(OptionType option) { return UserManager::Instance()->GetOptionActive(option); }
  static void Set(OptionType option, bool isOn) { UserManager::Instance()->SetOptionActive(option, isOn); }
};

TEST_F(Notifications, TheReminderComesWhenTheBoxIsFullUnlessThePlayerIsBack) {
  ReachStage(10101);
  EmptyTheBox(9);
  log.Take("push: ");
  EXPECT_THAT(LeaveAndReturn(), ElementsAre((Clock::LocalNow() + TimeSpan::FromHours(3)).ToString()));
  EXPECT_THAT(log.Take("push: "), ElementsAre("the tray is cleared"));
  // The reminder was due after three hours. Nothing at four hours shows that the return withdrew
  // it.
  EXPECT_THAT(WaitHours(4), IsEmpty());

  EmptyTheBox(9);
  // This time the game stays paused: two hours are too early, and the third brings the reminder.
  Pause(true);
  EXPECT_THAT(WaitHours(2), IsEmpty());
  EXPECT_THAT(WaitHours(1), ElementsAre(StartsWith("The idle box is full")));
}

TEST_F(Notifications, AMinimisedWindowCountsAsTheBackground) {
  ReachStage(10101);
  EmptyTheBox(9);
  TellWindow(SDL_WINDOWEVENT_MINIMIZED);
  EXPECT_THAT(log.Take("notifications: one is scheduled for "), SizeIs(1));
  TellWindow(SDL_WINDOWEVENT_RESTORED);
  EXPECT_THAT(WaitHours(4), IsEmpty());
}

TEST_F(Notifications, ThereIsNoReminderWithoutAReasonOrAgainstTheOptions) {
  ReachStage(0);
  EmptyTheBox(9);
  EXPECT_THAT(LeaveAndReturn(), IsEmpty()) << "before the first cleared stage";
  EditPlayer().LastClearedStage = 10101;
  EXPECT_THAT(LeaveAndReturn(), SizeIs(1));

  // Twelve hours fill the box, so no time remains to wait for.
  EmptyTheBox(12);
  EXPECT_THAT(LeaveAndReturn(), IsEmpty()) << "with a full box";
  EmptyTheBox(9);
  Set(OptionType::NotiReward, false);
  EXPECT_THAT(LeaveAndReturn(), IsEmpty()) << "with the option off";
  Set(OptionType::NotiReward, true);

  // Moves the clock to the next hour of 20: from 22 o'clock that takes (24 + 20 - 22) % 24 = 22
  // hours, and at 20 it takes none. Three more hours then put the reminder after 23:00, in the
  // night.
  Clock::Advance(TimeSpan::FromHours((24 + 20 - Clock::LocalNow().Hour()) % 24));
  EmptyTheBox(9);
  Set(OptionType::NotiNight, false);
  EXPECT_THAT(LeaveAndReturn(), IsEmpty()) << "at night";
  Set(OptionType::NotiNight, true);

  Scenes().ChangeScene(SceneType::kLogin);
  person->WaitFor("m_touchScreen", 30);
  EXPECT_THAT(LeaveAndReturn(), IsEmpty()) << "in the login scene";
}

TEST_F(Notifications, TheCampaignAsksOnceAndOnlyThatAnswerSetsTheOptions) {
  Script("notifications", "");
  ReachStage(10106);
  EXPECT_FALSE(person->Sees("Allow"));
  log.Take("push: ");
  // One stage earlier there was no question. The campaign is opened twice with 10107 cleared, and
  // a single tap must still be enough to make the question go away.
  EditPlayer().LastClearedStage = 10107;
  OpenCampaignAgain();
  OpenCampaignAgain();
  Look("notifications");
  Tap("Allow");
  EXPECT_FALSE(person->Sees("Allow"));
  EXPECT_THAT(log.Take("push: "), ElementsAre("on"));

  // The player's own later choice has to survive another visit to the campaign, without a new
  // question and without a word to the push service.
  Set(OptionType::NotiReward, false);
  OpenCampaignAgain();
  EXPECT_FALSE(person->Sees("Allow"));
  EXPECT_FALSE(IsOn(OptionType::NotiReward));
  EXPECT_THAT(log.Take("push: "), IsEmpty());
}

TEST_F(Notifications, ThePhoneAsksAfterTheLastNotice) {
  Script("notifications", "");
  PublishSampleNotices();
  ReachStage(10107);
  // Two sample notices come up one after the other. While either is open the question has to wait,
  // and closing the second lets it appear.
  for (int notice = 0; notice < 2; ++notice) {
    person->Wait(1);
    EXPECT_TRUE(Ui().IsOpen(UIType::kEventPopup));
    EXPECT_FALSE(person->Sees("Allow"));
    Back();
  }
  Tap("Allow");
}

TEST_F(Notifications, ADenialTurnsThemOffAlsoForTheNextStart) {
  Script("notifications", "denied");
  ReachStage(10107);
  // The service is first turned on with the default options, and the denial then turns it off. The
  // next start goes straight to "off".
  EXPECT_THAT(log.Take("push: "), ElementsAre("started", "client_version = 1.2.10", "night = 1", "on", "off"));
  Set(OptionType::NotiNight, false);
  // Writes the options out before the second start, which has to find both the denial and the
  // changed night option.
  engine::Prefs().Flush();

  Start();
  EXPECT_FALSE(IsOn(OptionType::NotiReward));
  EXPECT_THAT(log.Take("push: "), ElementsAre("started", "client_version = 1.2.10", "night = 0", "off"));
}

TEST_F(Notifications, AnErrorOfThePhoneIsALineInTheLog) {
  struct Broken : StandInLocalNotifications {
    void Schedule(const Notification&) override { throw std::runtime_error("no alarms left"); }
  };
  ReachStage(10101);
  // Put in place after the main scene is reached, so that the failure can only come from the
  // scheduling that the pause sets off.
  Phone<LocalNotifications>::Use(std::make_unique<Broken>());
  LeaveAndReturn();
  person->NextFrame();
  EXPECT_THAT(log.Take("the notification service failed: "), ElementsAre("no alarms left"));
}

}  // namespace
