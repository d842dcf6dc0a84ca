/*
 * Checks the event list with its attendances, and the notice popup that follows a login.
 * Attendance tests prepare the account between two logins, while others edit the loaded event and
 * attendance tables in place and open the screen again to see the effect. Notice tests either
 * publish the sample notices or build one by hand, whose two addresses lead to a local web server
 * of the fixture. What the player is led to shows in the open screens or in the address that was
 * opened last.
 */
#include "app/rewards/RewardsTest.h"
#include "core/TimeUtility.h"
#include "engine/base/Archive.h"
#include "features/rewards/events/UIEvent.h"
#include "features/rewards/events/UIEventRewardPopup.h"
#include "gamedata/Data.h"
#include "gamedata/tables/AttendanceData.h"
#include "net/client/NetworkConfig.h"
#include "player/ClientDataManager.h"
#include "support/LocalServer.h"
#include "ui/start/EventPopupManager.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::EndsWith;

namespace {

// --- The event list and the attendances

class Events : public RewardsTest {
 protected:
  // The first `taken` days of the attendance are claimed.
  static void Attend(Login& player, int attendanceID, int day, int taken) {
    // FindBy hands back a reference to the entry in the player's own list, so the changes below
    // reach the account. Days count from 1.
    const auto mine = FindBy(player.AttendanceList, &AttendanceInfo::AttendanceID, attendanceID);
    mine->Day = day;
    for (int i = 1; i <= taken; ++i) mine->ReceivedRewardList.push_back(i);
  }
  void OpenEvent(int eventID) {
    // Goes by the event's id instead of a visible row, so it also works for an event that the list
    // has scrolled away or no longer shows. The tests open the event list first.
    Ui().Get<UIEvent>()->OnShortCutClickItem(eventID);
    Settle();
  }
};

TEST_F(Events, ADayThatWasMissedCanStillBeClaimed) {
  ArriveWith([](Login& player) {
    // Days 1 and 3 are taken while the attendance stands at day 3, which leaves a gap at day 2.
    Attend(player, 1, 3, 1);
    FindBy(player.AttendanceList, &AttendanceInfo::AttendanceID, 1)->ReceivedRewardList.push_back(3);
  });
  Tap("Events");
  Tap("The Weekly Basket");
  std::vector<std::string> days;
  for (const auto& row : person->Find("m_dailyPanel").Children()) {
    const bool isOpen = row->Find("m_buttonOn")->IsActive();
    // A finished row counts as taken whatever its button says. Here day 2 is the only open one,
    // and days 4 to 7 are still ahead.
    days.emplace_back(row->Find("m_completeGo")->IsActive() ? "taken" : isOpen ? "open" : "ahead");
  }
  EXPECT_THAT(days, ElementsAre("taken", "open", "taken", "ahead", "ahead", "ahead", "ahead"));
  Tap("m_buttonOn");
  EXPECT_FALSE(person->Sees("m_buttonOn"));
}

TEST_F(Events, TheLastDayOpensTheBonusAndAFinishedAttendanceLeavesTheList) {
  // 13 of the 14 days are taken, so the next claim is the last one.
  ArriveWith([](Login& player) { Attend(player, 12, 14, 13); });
  const auto heroes = Player().TempCharacterInfos.size();
  Tap("Events");
  OpenEvent(5);
  // The bonus cannot be claimed before the fourteenth day is.
  EXPECT_FALSE(person->Sees("m_dailyPanel") || person->Sees("m_lastItem/Claim"));
  Tap("Claim");
  Tap("m_lastItem/Claim");
  // The last day and its bonus together bring exactly one hero.
  EXPECT_EQ(Player().TempCharacterInfos.size(), heroes + 1);
  EXPECT_FALSE(person->Sees("Claim"));

  LogInAgain();
  Tap("Events");
  OpenEvent(5);
  // With all of it claimed, even the direct way by id opens nothing.
  EXPECT_FALSE(Ui().IsPopupOpened());
}

TEST_F(Events, OnlyTheLongAttendanceTwelveShowsABonus) {
  Arrive();
  Tap("Events");
  OpenEvent(5);
  EXPECT_TRUE(person->Sees("m_bonusRow"));
  Back();
  auto& weekly = const_cast<AttendanceData&>(*Data().AttendanceDataStorage()->GetAttendanceData(1));
  // The increment comes first: MaxDay goes from 7 to 8, and that 8 is the key of the added day.
  // The weekly attendance thus gets longer than a week and must still show no bonus row.
  weekly.PackageIndexDict.Add(++weekly.MaxDay, 201);
  OpenEvent(4);
  Tap("Claim");
  EXPECT_TRUE(person->Sees("Day 8"));
  EXPECT_FALSE(person->Sees("m_bonusRow") || person->Sees("Day 9"));
}

TEST_F(Events, AnEventThatEndsSoonCountsDownAndHides) {
  Arrive();
  auto& bells = const_cast<EventData&>(*Data().EventDataStorage()->GetEventData(2));
  Tap("Events");
  EXPECT_FALSE(person->Sees("m_timeBox"));
  Back();
  // Half a minute is near enough for the countdown to appear. The event list is closed before the
  // change and opened again after it, and the wait of 31 seconds below goes just past the end.
  bells.EndTime = TimeUtility::ServerBaseUtcNow() + TimeSpan::FromSeconds(30);
  Tap("Events");
  EXPECT_TRUE(person->Sees("m_timeBox"));
  person->Wait(31);
  EXPECT_FALSE(person->Sees("The Bells Are Missing"));
}

TEST_F(Events, TheShortcutPopupHasTheTextsOfItsEventAndLeadsThere) {
  Arrive();
  Tap("Events");
  Tap("The Doctor Is In");
  Tap("Write a letter");
  EXPECT_TRUE(person->Sees("Write to Doctor Pockets"));
  // Leaves the place to which the first event has led, before the second one is tried.
  Tap(kCampaignTab);
  Tap("Events");
  Tap("The Bells Are Missing");
  EXPECT_EQ(TextOf("m_textHeading"), Texts().GetString("mn_event_popup_title"));
  Tap("Take me there");
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterSelect));
  // The event list and the popup must not stay open behind the screen to which the shortcut leads.
  EXPECT_FALSE(Ui().IsOpen(UIType::kEvent) || Ui().IsPopupOpened());
}

TEST_F(Events, TheRewardPopupClaimsOnce) {
  Arrive();
  const auto cash = Player().Cash();
  // Spawned by hand beneath the event screen and given its event before it opens, so the test
  // depends on no row of the list.
  auto& popup = Blueprint<UIEventRewardPopup>::Load("UIEventRewardPopup").Spawn(Ui().Open(UIType::kEvent)->GetNode());
  popup.SetInfo(*Data().EventDataStorage()->GetEventData(2));
  popup.Open();
  Settle();
  Tap("m_buttonOn");
  Tap(kOk);
  EXPECT_GT(Player().Cash(), cash);
  EXPECT_FALSE(person->Sees("m_buttonOn"));
}

// --- The notice popup

class NoticePopup : public RewardsTest {
 protected:
  static constexpr const char* kLoading = "PopupFrame/m_loading";

  // Shows a notice of the welcome week whose two addresses are those of `web`.
  void Show(int shortcut = 0, int version = 0) {
    EventPopupData notice;
    notice.path = web.Url("/first");
    notice.path2 = web.Url("/second");
    // The request carries this name in lower case behind a platform folder, as in
    // /first/Android/notice_welcome.
    notice.resource = "Notice_Welcome";
    notice.event_data_id = 1;
    notice.shortcut = shortcut;
    notice.version = version;
    Ui().Open(EventPopupRoute{MakeRef<const EventPopupData>(notice)});
  }
  static std::string SoundBundle() { return *engine::ReadFile(BundleFolder() / "Notices/Android/notice_welcome"); }

  LocalServer web;
};

TEST_F(NoticePopup, TheSampleNoticesFollowEachOtherAndOneIsHiddenForTheDay) {
  // Published before the login, since that is when the notices are shown.
  PublishSampleNotices();
  Arrive();
  EXPECT_TRUE(person->Sees("Welcome, Stranger"));
  Tap("m_hideToday");
  Tap(kOk);
  person->WaitFor([this] { return !person->Sees(kLoading); });
  Look("notice-link");
  for (int tap = 0; tap < 2; ++tap) {
    Tap("m_contentButton");
    // The exchange empties `opened` after each tap, so the second tap has to open the page anew to
    // pass.
    EXPECT_EQ(std::exchange(opened, ""), server.Url("/pages/news.html"));
  }
  Back();
  EXPECT_FALSE(Ui().IsPopupOpened());

  LogInAgain();
  // The first notice was hidden for the day, so the login begins with the other one.
  EXPECT_TRUE(person->Sees("The Town Crier"));
}

TEST_F(NoticePopup, AFirstAddressThatFailsIsFollowedByTheSecond) {
  Arrive();
  // The second address answers properly in all rounds. Only the first one changes its way of
  // failing.
  web.On("/second/Android/notice_welcome", SoundBundle());
  // Four kinds of failure: an error status, a body that is no archive, an archive without a
  // picture in it, and no answer at all.
  const Answer failures[] = {{.Status = 404},
                             {.Body = "no bundle"},
                             {.Body = engine::MakeArchive({{"notice_welcome", "no picture"}})},
                             {.What = Answer::Fault::kSilent}};
  for (const Answer& failure : failures) {
    web.On("/first/Android/notice_welcome", failure);
    Show();
    EXPECT_TRUE(person->Sees(kLoading));
    // The limit of 9 seconds has to cover the silent case, where the popup must first give up
    // waiting for the first address.
    person->WaitFor([this] { return !person->Sees(kLoading); }, 9);
    // Checks the order too: the second address is asked only after the first, and each of them
    // once.
    EXPECT_THAT(web.TakeRequests(),
                ElementsAre(EndsWith("/first/Android/notice_welcome"), EndsWith("/second/Android/notice_welcome")));
  }
}

TEST_F(NoticePopup, ClosesWithoutABannerButNotWhileItOpens) {
  Arrive();
  Show();
  // Comes while the popup is still opening and has no effect, which is why the loading mark is
  // still there 2 seconds later. Back then closes it, although no banner has come.
  Ui().Close(UIType::kEventPopup);
  person->Wait(2);
  EXPECT_TRUE(person->Sees(kLoading));
  Back();
  EXPECT_FALSE(Ui().IsPopupOpened());
}

TEST_F(NoticePopup, ANoticeForANewerClientLeadsToTheStore) {
  Arrive();
  NetworkConfig::ClientVersion = "1.2.10";
  // Against the 10 at the end of the client's version, a notice of version 11 needs a newer client
  // and leads to the store. With version 10, further down, the same shortcut 100 opens the
  // character menu.
  Show(100, 11);
  Settle();
  Tap("m_contentButton");
  Tap("To the store");
  EXPECT_EQ(opened, NetworkConfig::StoreURL);
  EXPECT_FALSE(Ui().IsOpen(UIType::kCharacterMenu));
  Back();

  Show(100, 10);
  Settle();
  Tap("m_contentButton");
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterMenu));
}

}  // namespace
