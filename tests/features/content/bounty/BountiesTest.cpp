/*
 * Ties bounties to days of the week: when the day changes, which days a closed bounty names, and
 * which bounties a calendar day shows.
 */
#include "core/TimeUtility.h"
#include "features/content/bounty/Bounties.h"
#include "features/content/bounty/UIBountyDayOfWeekItem.h"
#include "model/BountyDay.h"
#include "support/DesignData.h"
#include "support/UiTest.h"

using namespace game;

namespace {

// With a reset at 5 the day changes at 24 - 5 = 19 o'clock. So 18:00 on Monday is still Monday and
// 19:00 is already Tuesday.
TEST(BountyDay, ChangesAsManyHoursBeforeMidnightAsTheResetComesAfterIt) {
  const auto monday = [](int hour) { return DateTime::From(2024, 3, 4, hour); };
  EXPECT_EQ(BountyDayAt(monday(3), 5), Weekday::Monday);
  EXPECT_EQ(BountyDayAt(monday(18), 5), Weekday::Monday);
  EXPECT_EQ(BountyDayAt(monday(19), 5), Weekday::Tuesday);
}

class Bounties : public UiTest {
 protected:
  Bounties() : UiTest({"src/features/content"}) {}
};

TEST_F(Bounties, AClosedOneNamesTheDaysThatItHas) {
  const BountyData bounty{.EntryDay = {Weekday::Monday, Weekday::Thursday}};
  EXPECT_EQ(EntryDaysOf(bounty, ","), "Mon,Thu");
  EXPECT_EQ(ClosedTodayText(bounty), "Open on Mon, Thu.");
  // The texts are loaded again after the language is chosen, so the English expectations have to
  // stand above this line.
  StringBagStorage::ChooseLanguage("jp");
  TextResourcesLoader texts;
  Texts().Load(texts);
  EXPECT_EQ(ClosedTodayText(bounty), "開くのは月、木曜日です。");
}

TEST_F(Bounties, ADayOfTheCalendarShowsAsManyAsFit) {
  // Five bounties are open on day 1, but just the first on day 2.
  const DesignData data{DesignData::Tables{{"BountyData",
                                            "1 EntryDay=[1,2]\n2 EntryDay=[1]\n3 EntryDay=[1]\n4 EntryDay=[1]\n"
                                            "5 EntryDay=[1]"}}};
  auto& day = Blueprint<UIBountyDayOfWeekItem>::Load("UIBountyDayOfWeekItem").Spawn(engine::Frames().Root());
  day.SetInfo(Weekday::Monday);
  EXPECT_TRUE(person.Sees("m_images[3]"));
  // The same item is filled a second time, so the pictures that Monday needed have to go.
  day.SetInfo(Weekday::Tuesday);
  EXPECT_TRUE(person.Sees("m_images[0]"));
  EXPECT_FALSE(person.Sees("m_images[1]"));
}

}  // namespace
