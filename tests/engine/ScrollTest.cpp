/*
 * Drags, flings and wheels a scroll view and compares its position and what it tells. A vertical
 * position of 1 is the top of the content and 0 its end; the share in between refers to the hidden
 * part, here 2000 - 500 = 1500 units. Movement is told in the course of a frame, not by the
 * setter, so tests step a frame before they read the story. The last test builds a long list on
 * that notice, with few nodes.
 */
#include <cmath>

#include "Table.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"

using namespace engine;
using ::testing::Each;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class ScrollTest : public TableTest {
 protected:
  // 20 rows of 100 in a window of 500.
  ScrollView& LayList() {
    m_story = &Lay(R"(
      <scroll id="list" size="400 500" scroll="Say moved">
        <stack id="content" dir="v" anchor="top" size="400 0" fit="v"/>
      </scroll>)");
    Node& content = person.Find("content");
    for (int i = 0; i < 20; ++i) {
      Node& row = content.AddChild("row" + std::to_string(i));
      row.SetSize({400, 100});
      row.Add<Button>().OnClick = [this, i] { m_story->Say("row " + std::to_string(i)); };
    }
    // The stack gets its height from the rows only in a frame; what is told on the way is dropped,
    // so tests start with an empty story.
    person.NextFrame();
    m_story->Take();
    return Get<ScrollView>("list");
  }
  Story* m_story = nullptr;
};

TEST_F(ScrollTest, TheContentFollowsFromWhereItWasPressed) {
  ScrollView& list = LayList();
  EXPECT_EQ(list.Position().Y, 1);
  list.SetVerticalPosition(0.5f);
  person.Press({0, -100});
  person.Slide({0, 50});
  EXPECT_NEAR(list.Position().Y, 0.4f, 0.001f);  // 150 of the 1,500 that are hidden
  person.Release();
  EXPECT_THAT(m_story->Take(), Each("moved"));
}

TEST_F(ScrollTest, ADragIsNoClickButASlipIs) {
  LayList();
  // Both drags end over the row they began on, so only their length, 30 against 6, tells a drag
  // from a click.
  person.Drag({0, 200}, {0, 230});
  person.Drag({0, 200}, {0, 206});
  EXPECT_EQ(m_story->Take().back(), "row 0");
}

TEST_F(ScrollTest, ATapAfterScrollingMeetsTheRowThatIsSeenThere) {
  ScrollView& list = LayList();
  list.SetVerticalPosition(0);
  person.NextFrame();
  m_story->Take();
  // At the end of the list the last row covers -250 to -150.
  person.TapAt({0, -240});
  person.TapAt({0, -260});  // below the window, where another row would lie
  EXPECT_THAT(m_story->Take(), ElementsAre("row 19"));
  EXPECT_THROW(person.Tap("row0"), PersonError);
}

TEST_F(ScrollTest, ItTellsOnceAFrameThatItMoved) {
  ScrollView& list = LayList();
  person.NextFrame();
  EXPECT_THAT(m_story->Take(), IsEmpty());
  list.SetVerticalPosition(0.2f);
  list.SetVerticalPosition(0.7f);
  // The setter itself tells nothing; both moves are gathered into one notice in the next frame,
  // and the frame after it is quiet.
  EXPECT_THAT(m_story->Take(), IsEmpty());
  person.NextFrame();
  person.NextFrame();
  EXPECT_THAT(m_story->Take(), ElementsAre("moved"));
}

TEST_F(ScrollTest, AFlingRunsOnAndEndsInside) {
  ScrollView& list = LayList();
  person.Drag({0, -200}, {0, 100}, 0.1f);
  const float released = list.Position().Y;
  person.Wait(0.2f);
  // The list has to run on by more than 75 units after the finger has left.
  EXPECT_LT(list.Position().Y, released - 0.05f);
  person.Press({});  // a finger stops it
  person.NextFrame();
  const float stopped = list.Position().Y;
  person.Wait(0.2f);
  EXPECT_EQ(list.Position().Y, stopped);
  person.Release();

  list.SetVerticalPosition(1);
  person.Press({0, 200});
  person.Slide({0, -200});
  // The finger pulls 400 units past the top, which would be 1.27 if the content followed fully.
  EXPECT_GT(list.Position().Y, 1.02f);  // pulled beyond its end, but not as far as the finger
  EXPECT_LT(list.Position().Y, 1.2f);
  person.Release();
  person.Wait(1);
  EXPECT_EQ(list.Position().Y, 1);
}

TEST_F(ScrollTest, AMouseTurnsItsWheel) {
  ScrollView& list = LayList();
  person.TurnWheel({0, 0}, -2);
  // One notch moves the content by 80 units.
  EXPECT_NEAR(list.Position().Y, 1 - 160.0f / 1500, 0.001f);
  // Five notches ask for 400 where only 160 are left, and the wheel stops at the end without
  // pulling beyond it.
  person.TurnWheel({0, 0}, 5);
  EXPECT_EQ(list.Position().Y, 1);
}

// Ten thousand rows from ten nodes: put in place whenever the view tells its position.
TEST_F(ScrollTest, AListOfReusedRowsShowsNoHoles) {
  Lay(R"(<scroll id="list" size="400 500"><node id="content" anchor="top" size="400 1000000"/></scroll>)");
  ScrollView& list = Get<ScrollView>("list");
  Node& content = person.Find("content");
  for (int i = 0; i < 10; ++i) {
    content.AddChild("row").SetSize({400, 101});  // a hair more than its place, which is far from the origin
    content.Children().back()->Add<Button>();
  }
  list.OnScroll = [&](Vec2 position) {
    // The row at the upper edge of the window, less one as a spare. At the very top this is -1, a
    // row that lies above the content.
    const int first = static_cast<int>((1 - position.Y) * (1000000 - 500) / 100) - 1;
    for (int i = 0; i < 10; ++i) {
      Node& row = *content.Children()[static_cast<std::size_t>(i)];
      // Node i takes the row from first to first + 9 whose last digit is i. With first = 23, node
      // 3 takes 23 and node 2 takes 32, so scrolling by one row moves a single node and leaves the
      // others in place.
      const int number = first + (i - first % 10 + 10) % 10;
      // Offsets count from the middle of the content: its top is at 500000, and a row's centre
      // lies 50 below its upper edge.
      row.SetOffset({0, 500000 - 50.0f - static_cast<float>(number) * 100});
    }
  };
  const auto expectFull = [&] {
    // Looks at the list of what was drawn, every 10 units down the window, so a row put in place
    // too late shows up as a gap.
    const DrawList seen = Screen::Instance()->List();
    for (float y = -245; y < 250; y += 10) {
      // A failed ASSERT leaves only this lambda, but it does so before the next line uses an empty
      // hit.
      ASSERT_TRUE(seen.Hit({0, y})) << "nothing at " << y;
      ASSERT_EQ(seen.Hit({0, y})->Name(), "row") << "a hole at " << y << ", position " << list.Position().Y;
    }
  };
  list.SetVerticalPosition(0.5f);
  person.NextFrame();
  expectFull();
  for (int fling = 0; fling < 3; ++fling) {
    person.Press({0, -200});
    for (float y = -200; y < 200; y += 50) {
      person.Slide({0, y}, 0.01f);
      expectFull();
    }
    person.Release();
    // The list keeps running after the release, so the rows are checked in each of these frames
    // too.
    for (int i = 0; i < 30; ++i) {
      person.NextFrame();
      expectFull();
    }
  }
}

}  // namespace
