/*
 * Checks what the crash reports, the analytics and the social service are told while the game
 * starts, up to the popup with the terms. Answers are scripted before the start, and the log is
 * taken in stages, because the order of the lines is part of what is tested.
 */
#include "app/services/ServicesTest.h"
#include "shell/QORVCrashReport.h"
#include "shell/phone/AppTrackingTransparency.h"
#include "shell/phone/Phone.h"
#include "ui/services/ADManager.h"

using namespace game;
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

namespace {

class Observers : public ServicesTest {
 protected:
  static std::string User() { return "user " + engine::Device::UniqueId(); }
  static std::string Language() { return "Language = " + engine::Device::LanguageName(); }
};

TEST_F(Observers, TheCrashKeysAreSetOnceWhetherTheServiceOrTheCountryComesFirst) {
  Script("country.network", "kr");
  StartUpToTheTerms();
  EXPECT_THAT(log.Take("crash-report: "), ElementsAre("login event", User(), "Country = KR", Language()));

  // Now the country is known before the crash service is ready. Nothing may be logged yet; the
  // keys are held back and come out together, this time ahead of the login event.
  Start();
  QORVCrashReport::Instance()->SetCountryCode("JP");
  EXPECT_THAT(log.Take("crash-report: "), IsEmpty());
  person->WaitFor("UITermPopup", 30);
  EXPECT_THAT(log.Take("crash-report: "), ElementsAre(User(), "Country = JP", Language(), "login event"));
}

TEST_F(Observers, TheGameRunsWithoutTheCrashReports) {
  Script("crash-report", "unavailable");
  StartUpToTheTerms();
  EXPECT_THAT(log.Take("crash-report: "), IsEmpty());
  EXPECT_THAT(log.Take("crashes cannot be reported: "), ElementsAre("unavailable"));
}

TEST_F(Observers, OnlyAnAuthorizationTurnsTrackingOnButAllServicesStart) {
  using Status = AppTrackingTransparency::AuthorizationStatus;
  struct Case {
    std::string Apple, Tracking;
    Status Answer;
    std::vector<std::string> Social;
  };
  // Without the Apple platform nobody is asked and the status stays undetermined. With it, an
  // empty answer counts as authorized and "2" as denied.
  for (const Case& one : {Case{"0", "", Status::notDetermined, {"app activated"}},
                          Case{"1", "", Status::authorized, {"app activated", "tracking on"}},
                          Case{"1", "2", Status::denied, {"app activated", "tracking off"}}}) {
    Script("apple", one.Apple);
    Script("tracking", one.Tracking);
    Start();
    // Taking the line removes it. If it was there right after the start, the later look must find
    // none; if analytics waited for the answer, exactly one must have come by the time of the
    // terms.
    const bool waitsForTheAnswer = log.Take("analytics: started").empty();
    EXPECT_EQ(waitsForTheAnswer, one.Apple == "1");
    person->WaitFor("UITermPopup", 30);
    EXPECT_EQ(log.Take("analytics: started").size(), waitsForTheAnswer ? 1U : 0U);
    EXPECT_EQ(Phone<AppTrackingTransparency>()->DoGetAppTrackingAuthorizationStatus(), one.Answer);
    EXPECT_THAT(log.Take("social: "), ElementsAreArray(one.Social));
    EXPECT_TRUE(Ads().IsInitialized());
  }
}

}  // namespace
