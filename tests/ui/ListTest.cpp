/*
 * Checks lists that create items just for the entries near the visible part and use them again
 * while scrolling. Entries are numbers equal to their index, so an item's text tells whether it
 * shows the right one. Most tests scroll through At, which also has Holes look for gaps and wrong
 * texts. Two counters record how many items were made and how often one was drawn.
 */
#include <numeric>

#include "engine/controls/Label.h"
#include "engine/look/Binder.h"
#include "support/UiTest.h"
#include "ui/lists/PooledList.h"
#include "ui/lists/ScrollToCenter.h"

using namespace game;
using engine::Node;
using engine::Vec2;

namespace {

// Shared by all tests and never reset on their own; a test sets them to zero right before the part
// it measures.
int s_made = 0;
int s_drawn = 0;

class NumberItem : public engine::Component {
 public:
  void Bind(engine::Binder& b) override { b("m_text", m_text); }
  void OnCreate() override { ++s_made; }
  void Setup(int number) {
    ++s_drawn;
    m_text->SetText(std::to_string(number));
  }

 private:
  engine::Weak<engine::Label> m_text;
};
const engine::RegisterClass<NumberItem> kItem;

using Numbers = PooledList<NumberItem>;

// An item may inherit what draws it, and have other ways to be drawn.
class HalfItem : public NumberItem {
 public:
  using NumberItem::Setup;
  // Would hide the inherited Setup with one number, were it not for the using-declaration above.
  void Setup(int number, int half) { NumberItem::Setup(number / half); }
};
// The entry type comes from the Setup with one argument, even though a second overload exists.
static_assert(std::is_same_v<PooledList<HalfItem>::Data, int>);

struct Lists : engine::Component {
  void Bind(engine::Binder& b) override {
    b("m_stack", m_stack)("m_grid", m_grid)("m_strip", m_strip)("m_inner", m_inner)("m_growing", m_growing);
  }
  Numbers m_stack, m_grid, m_strip, m_inner, m_growing;
};
const engine::RegisterClass<Lists> kLists;

class ListTest : public UiTest {
 protected:
  // The base gets the folder of looks first, because the blueprint is loaded from it right
  // afterwards.
  ListTest()
      : UiTest({"tests/ui/looks"}), lists(engine::Blueprint<Lists>::Load("Lists").Spawn(engine::Frames().Root())) {}

  static List<int> UpTo(int count) {
    List<int> numbers(static_cast<std::size_t>(count));
    std::iota(numbers.begin(), numbers.end(), 0);
    return numbers;
  }
  // The entries that exist after a scroll to this share of the way, "8-12", and whether each is where it belongs.
  std::string At(Numbers& list, float share) {
    const bool isLying = &list == &lists.m_strip;
    // The strip runs from 0 to 1 along x, while the others stand at 1 at the top and 0 at the
    // bottom, hence 1 - share.
    list->View().SetPosition(isLying ? Vec2{share, 1} : Vec2{0, 1 - share});
    person.NextFrame();
    EXPECT_EQ(Holes(list), "") << "at " << share;
    // End is one past the last entry.
    return std::to_string(list->Begin()) + "-" + std::to_string(list->End() - 1);
  }
  // Entries that should be in sight and are not.
  static std::string Holes(Numbers& list) {
    // Needs at least one shown entry, because the first and last items are measured below.
    std::string holes;
    const Node& view = list->GetNode();
    const engine::Rect seen = view.LocalRect();
    list.ForEachShown([&](NumberItem& item, int number) {
      if (item.GetNode().Find("m_text")->Get<engine::Label>()->GetText() != std::to_string(number)) holes += "wrong ";
    });
    const engine::Rect first = list->ItemAt(list->Begin())->RectIn(view);
    const engine::Rect last = list->ItemAt(list->End() - 1)->RectIn(view);
    // Entries before Begin are missed only if the first item leaves room at the view's edge; the
    // next line does the same for the end.
    if (list->Begin() > 0 && first.Max.Y < seen.Max.Y && first.Min.X > seen.Min.X) holes += "start ";
    if (list->End() < list.Count() && last.Min.Y > seen.Min.Y && last.Max.X < seen.Max.X) holes += "end ";
    return holes;
  }

  Lists& lists;
};

TEST_F(ListTest, OnlyWhatIsInSightExists) {
  lists.m_stack.Initialize(UpTo(20));
  // An entry is 100 high and the view 350, so up to four are in sight and one is spare. Halfway,
  // the view spans 825 to 1175: entries 8 to 11, and 12 as the spare. At the end the five are
  // counted back from 19.
  EXPECT_EQ(At(lists.m_stack, 0), "0-4");
  EXPECT_EQ(At(lists.m_stack, 0.5f), "8-12");
  EXPECT_EQ(At(lists.m_stack, 1), "15-19");
  lists.m_grid.Initialize(UpTo(23));
  // Four to a row: 4 to 19 are four whole rows, and 8 to 22 end with the last row of three.
  EXPECT_EQ(At(lists.m_grid, 0.5f), "4-19");
  EXPECT_EQ(At(lists.m_grid, 1), "8-22");
  lists.m_strip.Initialize(UpTo(20));
  EXPECT_EQ(At(lists.m_strip, 0), "0-4");
  EXPECT_EQ(At(lists.m_strip, 1), "15-19");
}

TEST_F(ListTest, NothingIsEverMissing) {
  // The counts lie around the grid's row of four and on both sides of full rows. The real check is
  // the one for holes inside At.
  for (const int count : {1, 3, 4, 5, 20, 21, 47}) {
    for (Numbers* list : {&lists.m_stack, &lists.m_grid, &lists.m_strip}) {
      list->Initialize(UpTo(count));
      for (int step = 0; step <= 100; ++step) At(*list, static_cast<float>(step) / 100);
    }
  }
}

TEST_F(ListTest, ScrollingThroughThousandsMakesNothingNew) {
  lists.m_stack.Initialize(UpTo(10000));
  // The items needed are made by this frame, so the counter starts after it.
  person.NextFrame();
  s_made = 0;
  for (int i = 0; i <= 1000; ++i) At(lists.m_stack, static_cast<float>(i) / 1000);
  EXPECT_EQ(s_made, 0);

  // Starts from the middle, where the wheel can move the list, and leaves the drawing for this
  // jump out of the count.
  At(lists.m_stack, 0.5f);
  s_drawn = 0;
  person.TurnWheel({0, 450}, -1);
  EXPECT_LE(s_drawn, 1);  // only the one that came in sight
}

TEST_F(ListTest, ItFollowsItsEntries) {
  Numbers& list = lists.m_stack;
  list.Initialize({});
  EXPECT_EQ(list->End(), 0);
  list.Add(7);
  EXPECT_EQ(list->End(), 1);
  list.Initialize(UpTo(20));
  At(list, 1);
  // Twenty entries shrink to eight while the view stands at what was the end. It has to move back,
  // and the five items then begin at 8 - 5 = 3.
  for (int i = 0; i < 12; ++i) list.RemoveAt(list.Count() - 1);  // while it stands at its end
  person.NextFrame();
  EXPECT_TRUE(person.Sees("7"));
  EXPECT_EQ(list->Begin(), 3);
  // Remove goes by value, unlike RemoveAt, which takes an index.
  list.Remove(7);
  list.Insert(0, 99);
  list->ScrollToStart();
  EXPECT_TRUE(person.Sees("99"));
  list.Clear();
  EXPECT_FALSE(person.Sees("99"));
}

TEST_F(ListTest, ItMayGrowWithItsEntries) {
  // Each entry adds 100 until the height stops at 250, so five entries get 250 and not 500. Four
  // items do for that, and one entry afterwards shrinks the list again.
  for (const auto& [count, height] : {std::pair{0, 0.0f}, {2, 200.0f}, {5, 250.0f}, {1, 100.0f}}) {
    lists.m_growing.Initialize(UpTo(count));
    person.NextFrame();
    EXPECT_EQ(lists.m_growing->GetNode().Size().Y, height) << count;
    EXPECT_EQ(lists.m_growing->End(), std::min(count, 4));
  }
}

TEST_F(ListTest, AnyViewMayGrowWithItsContent) {
  // Follows the content up to 250, and back down from there.
  for (const auto& [content, height] : {std::pair{80.0f, 80.0f}, {400.0f, 250.0f}, {120.0f, 120.0f}}) {
    person.Find("growing-content").SetHeight(content);
    person.NextFrame();
    EXPECT_EQ(person.Find("growing-view").Size().Y, height);
  }
}

TEST_F(ListTest, AnIndexOutsideOfItThrows) {
  Numbers& list = lists.m_stack;
  list.Initialize(UpTo(2));
  // Insert accepts the index 2, just behind the last entry, but RemoveAt does not. A refused call
  // leaves the entries as they were.
  for (const int index : {-1, 3}) EXPECT_THROW(list.Insert(index, 7), AbsentError) << index;
  for (const int index : {-1, 2}) EXPECT_THROW(list.RemoveAt(index), AbsentError) << index;
  EXPECT_EQ(list.Entries(), UpTo(2));
}

TEST_F(ListTest, InsideAnotherViewItGoesByThatOne) {
  lists.m_inner->Show();
  lists.m_inner.Initialize(UpTo(100));
  // Four of the hundred exist, measured by the view around the list.
  EXPECT_EQ(lists.m_inner->End(), 4);
}

TEST_F(ListTest, BringsAnEntryToTheMiddle) {
  lists.m_stack.Initialize(UpTo(20));
  engine::ScrollView& view = lists.m_stack->View();
  ScrollToCenter(view, *lists.m_stack->ItemAt(4));
  // The middle of entry 4 lies at 450, half the view is 175, and 2000 - 350 = 1650 can be
  // scrolled: 1 - 275 / 1650 is about 0.833.
  EXPECT_NEAR(view.Position().Y, 1 - (450.0f - 175) / 1650, 0.001f);
  // Moves away first, so that the smooth scroll has a distance to cover. Entry 4 is still among
  // the existing items here, which ItemAt needs.
  ScrollToCenter(view, *lists.m_stack->ItemAt(2));
  const Node& five = *lists.m_stack->ItemAt(4);
  ScrollToCenterSmoothly(view, five);
  person.Wait(1.1f);
  EXPECT_NEAR(view.Position().Y, 1 - (450.0f - 175) / 1650, 0.001f);
  lists.m_stack->ScrollTo(0);
  // Centring entry 0 would need a place before the start, 50 - 175, so the view stops at the top.
  ScrollToCenter(view, *lists.m_stack->ItemAt(0));
  EXPECT_EQ(view.Position().Y, 1);
}

}  // namespace
