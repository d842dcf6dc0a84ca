/*
 * Spawns small trees from XML, lets the layout run and compares places measured from the upper
 * left corner of the parent. LayoutNow settles one tree at once, while Step runs a whole frame and
 * so covers changes that were only marked. Letters stands in for a text whose height depends on
 * its width, with sizes that can be worked out by hand.
 */
#include "engine/controls/Layout.h"

#include <gmock/gmock.h>

#include "engine/look/Binder.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

// Letters of 10 x 20 that wrap.
class Letters : public Component {
 public:
  void Read(Attributes& in) override { in("count", m_count); }
  void SetCount(int count) {
    m_count = count;
    // Without the mark the next frame would keep the places worked out for the old count.
    GetNode().MarkLayout();
  }
  std::optional<Vec2> PreferredSize(float width) override {
    const float all = 10 * static_cast<float>(m_count);
    // 25 letters are 250 wide; at a width of 100 they need three lines and are 60 high.
    return all <= width ? Vec2{all, 20} : Vec2{width, 20 * std::ceil(all / width)};
  }

 private:
  int m_count = 0;
};
// Makes the tag known before any test runs, so the XML below can use it.
const RegisterElement<Letters> kLetters("letters");

class LayoutTest : public EngineTest {
 protected:
  Node& Spawn(std::string_view text) {
    static int number = 0;
    // Blueprints are loaded by name, so each text gets a name that no earlier one in this run has
    // used.
    const std::string name = "TestLayout" + std::to_string(++number);
    // The stream is a temporary and closes at the end of this statement, so the file is complete
    // before it is loaded.
    std::ofstream(m_folder.Path() / (name + ".xml")) << text;
    AddBlueprintFolder(m_folder.Path());
    return Blueprint<>::Load(name).Spawn(Root());
  }
  // left, top, width, height of a child, from the upper left corner of its parent
  static std::array<float, 4> PlaceOf(const Node& parent, std::string_view name) {
    const Rect in = parent.Find(name)->RectIn(parent);
    const Rect rect = parent.LocalRect();
    // Nodes count y upwards, so the distance from the top is the difference of the two upper
    // edges.
    return {in.Min.X - rect.Min.X, rect.Max.Y - in.Max.Y, in.Size().X, in.Size().Y};
  }
  using Place = std::array<float, 4>;
  TempFolder m_folder;
};

TEST_F(LayoutTest, AStackFitsWhatIsShown) {
  Node& stack = Spawn(R"(<stack spacing="10" padding="20" fit="v" align="top" size="300 0">
    <node name="a" size="60 100"/><node name="b" size="60 50"/>
    <node name="c" size="60 70" hidden="true"/><node name="d" size="80 30"/>
    <node name="back" fill="parent" layout="ignore"/>
  </stack>)");
  stack.LayoutNow();
  // 20 + 100 + 10 + 50 + 10 + 30 + 20 = 240: the hidden c takes neither height nor spacing, and
  // the ignored node only fills the result.
  EXPECT_EQ(stack.Size(), (Vec2{300, 240}));
  EXPECT_EQ(PlaceOf(stack, "a"), (Place{120, 20, 60, 100}));
  EXPECT_EQ(PlaceOf(stack, "d"), (Place{110, 190, 80, 30}));
  EXPECT_EQ(PlaceOf(stack, "back"), (Place{0, 0, 300, 240}));
  stack.Find("c")->Show();
  stack.Find("a")->Destroy();
  Step();
  // Now b, c and d count: 20 + 50 + 10 + 70 + 10 + 30 + 20.
  EXPECT_EQ(stack.Size().Y, 210);
  EXPECT_EQ(PlaceOf(stack, "c"), (Place{120, 80, 60, 70}));
}

TEST_F(LayoutTest, AGridFillsRowsOfCells) {
  Node& grid = Spawn(R"(<grid columns="3" cell="40 30" spacing="5 10" fit="both" padding="1 2 3 4">
    <node name="a"/><node name="b"/><node name="c"/><node name="d"/>
  </grid>)");
  Step();
  // Padding runs left, bottom, right, top. The width is 1 + 3 * 40 + 2 * 5 + 3 and the height 4 +
  // 2 * 30 + 10 + 2.
  EXPECT_EQ(grid.Size(), (Vec2{134, 76}));
  EXPECT_EQ(PlaceOf(grid, "c"), (Place{91, 4, 40, 30}));
  EXPECT_EQ(PlaceOf(grid, "d"), (Place{1, 44, 40, 30}));
}

TEST_F(LayoutTest, ATextThatWrapsPushesDownWhatFollows) {
  Node& stack = Spawn(R"(<stack fit="v" stretch="true" size="100 0">
    <letters name="text" fit="v" count="5"/>
    <node name="below" size="10 10"/>
    <stack name="inner" fit="v" dir="v"><letters name="deep" fit="both" count="3"/></stack>
  </stack>)");
  Step();
  EXPECT_EQ(stack.Size().Y, 50);
  stack.Find("text")->Get<Letters>()->SetCount(25);
  stack.Find("inner/deep")->Get<Letters>()->SetCount(4);
  Step();
  // The text grew from one line to three, and the node below moved from 20 to 60. Stretching
  // widened it from 10 to 100.
  EXPECT_EQ(PlaceOf(stack, "below"), (Place{0, 60, 100, 10}));
  EXPECT_EQ(PlaceOf(*stack.Find("inner"), "deep"), (Place{0, 0, 40, 20}));
  stack.SetWidth(50);
  stack.LayoutNow();
  // At half the width the text takes five lines: 100 + 10 + 20.
  EXPECT_EQ(stack.Size().Y, 130);
}

TEST_F(LayoutTest, FollowsTheScreen) {
  Node& screen = Spawn(R"(<screen fill="parent">
    <node name="top" anchor="top" size="750 100" safe="top"/>
    <node name="all" fill="parent" margin="10 20 30 40" safe="all"/>
  </screen>)");
  Step();
  EXPECT_EQ(PlaceOf(screen, "top"), (Place{0, 0, 750, 100}));
  // The margin has the same order as a padding: 10 left, 20 below, 30 right, 40 above.
  EXPECT_EQ(PlaceOf(screen, "all"), (Place{10, 40, 710, 1274}));
  Frames().SetScreen({.Size = {750, 1600}, .Safe = {{-375, -770}, {375, 740}}});
  Step();
  EXPECT_EQ(PlaceOf(screen, "top"), (Place{0, 60, 750, 100}));
  // The safe area cuts 60 from the top and 30 from the bottom, and the margin is added to that: 60
  // + 40 = 100 above, and 1600 - 100 - 50 = 1450 high.
  EXPECT_EQ(PlaceOf(screen, "all"), (Place{10, 100, 710, 1450}));
}

}  // namespace
