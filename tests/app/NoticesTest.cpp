/*
 * Publishes a made-up list of notices, has the popup manager load it, and checks which notices it
 * then holds to be due. ListOf turns short descriptions into the XML, Load waits until the loading
 * task has ended, and Due reads the outcome. The manager is asked anew each time, so changes of
 * clock, language or dismissal show without another load.
 */
#include "app/GameTest.h"
#include "core/Clock.h"
#include "core/TimeUtility.h"
#include "player/ClientDataManager.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"
#include "ui/start/EventPopupManager.h"

namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

// With the defaults a notice has no level to reach and runs from 2020 to 2099, so a test names
// just what it varies.
struct Notice {
  int ID;
  int Priority;
  int Level = 0;
  std::string Start = "2020-01-01 00:00:00";
  std::string End = "2099-01-01 00:00:00";
  std::string Resource = "banner";
};

// Values go into the XML unescaped; a resource name with an ampersand or an angle bracket would
// break the list.
std::string ListOf(std::initializer_list<Notice> notices) {
  std::string list;
  for (const Notice& notice : notices) {
    list += game::Format(
        "<key>{0}</key><dict><key>priority</key><integer>{1}</integer><key>level</key><integer>{2}</integer>"
        "<key>start_time</key><string>{3}</string><key>end_time</key><string>{4}</string>"
        "<key>resource</key><string>{5}</string>",
        notice.ID, notice.Priority, notice.Level, notice.Start, notice.End, notice.Resource);
    for (const char* key : {"type", "event_data_id", "shortcut", "version"}) {
      list += game::Format("<key>{0}</key><integer>0</integer>", key);
    }
    for (const char* key : {"path", "path2", "resource_kr", "resource_jp", "resource_tw", "url"}) {
      list += game::Format("<key>{0}</key><string/>", key);
    }
    list += "</dict>";
  }
  return "<plist><dict>" + list + "</dict></plist>";
}

class Notices : public GameTest {
 protected:
  void Load(const std::string& list) {
    Publish("eventpopup.xml", list);
    const auto task = game::Ui().StartTask(game::EventPopupManager::Instance()->LoadEventPopupData());
    person->WaitFor([&task] { return !task.IsRunning(); });
  }
  static std::vector<int> Due() {
    std::vector<int> due;
    for (const auto& notice : game::EventPopupManager::Instance()->getShowingPopupDataList()) due.push_back(notice->ID);
    return due;
  }
};

TEST_F(Notices, AreDueByTimeProgressAndLanguage) {
  Start();
  person->WaitFor("UITermPopup", 30);
  game::EditPlayer().LastClearedStage = 10104;
  // Stage 10104 is cleared: level 10105 is due, being the next stage, but 10106 is not. Of those
  // left, priorities 9, 5 and 1 give the order 2, 3, 1.
  Load(ListOf({{.ID = 1, .Priority = 1},
               {.ID = 2, .Priority = 9},
               {.ID = 3, .Priority = 5, .Level = 10105},
               {.ID = 4, .Priority = 5, .Level = 10106},
               {.ID = 5, .Priority = 5, .End = "2020-01-02 00:00:00"},
               {.ID = 6, .Priority = 5, .Start = "2098-01-01 00:00:00"},
               {.ID = 7, .Priority = 5, .Resource = ""}}));
  EXPECT_THAT(Due(), ElementsAre(2, 3, 1));
  Load("nothing that can be read");
  EXPECT_THAT(Due(), ElementsAre(2, 3, 1)) << "the list before stays";
  // Nothing is loaded again here, so the language is applied when the list is asked for.
  game::Texts().SetCurrentLanguage(game::SupportLanguage::kJapanese);
  EXPECT_THAT(Due(), IsEmpty());
}

TEST_F(Notices, StayAwayUntilTheServersNextDay) {
  Start();
  person->WaitFor("UITermPopup", 30);
  Load(ListOf({{.ID = 1, .Priority = 1}}));
  game::TimeUtility::SetServerBaseTime(game::DateTime::Parse("2024-03-05 23:59:30"));
  auto& notices = *game::EventPopupManager::Instance();
  notices.setPopupNewAvailableTime(*notices.getShowingPopupDataList()[0]);
  EXPECT_THAT(Due(), IsEmpty());
  // One minute takes the server's time from 23:59:30 to 00:00:30 of the next day, which ends the
  // dismissal.
  game::Clock::Advance(game::TimeSpan::FromMinutes(1));
  EXPECT_THAT(Due(), ElementsAre(1));
}

}  // namespace
