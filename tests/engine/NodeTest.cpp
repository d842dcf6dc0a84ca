/*
 * Checks the tree of nodes and the frame that drives it: when components are told of their life,
 * how nodes are found, moved and destroyed, what becomes of thrown errors, and in which order a
 * frame does its work. Small components write what happens to them into g_story, which the tests
 * take and compare entry by entry. Destroying works in two steps, at once and at the end of the
 * frame, so several tests call Step before they look again.
 */
#include "engine/Node.h"

#include <gmock/gmock.h>

#include <functional>
#include <stdexcept>

#include "core/Error.h"
#include "engine/base/Post.h"
#include "support/EngineTest.h"

using namespace engine;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;

namespace {

// Shared by all components and tasks here, so the fixture clears it before each test.
std::vector<std::string> g_story;

// Writes down what it is told, and does or throws what a test asks for.
class Diary : public Component {
 public:
  explicit Diary(std::string name = "") : m_name(std::move(name)) {}
  void OnCreate() override { Note("create"); }
  void OnShow(bool first) override { Note(first ? "first show" : "show"); }
  void OnHide() override { Note("hide"); }
  void OnDestroy() override { Note("destroy"); }

 private:
  void Note(const std::string& what) { g_story.push_back(m_name + " " + what); }
  std::string m_name;
};

class NodeTest : public EngineTest {
 protected:
  NodeTest() { g_story.clear(); }
  static std::vector<std::string> TakeStory() { return std::exchange(g_story, {}); }
};

TEST_F(NodeTest, TellsPartsWhenTheyAppearAndVanish) {
  Node& popup = Root().AddChild("popup");
  popup.Hide();
  Node& icon = popup.AddChild("icon");
  // Creation is told at once even under a hidden parent; showing waits until the popup is visible.
  popup.Add<Diary>("popup");
  icon.Add<Diary>("icon");
  EXPECT_THAT(TakeStory(), ElementsAre("popup create", "icon create"));

  popup.Show();  // the popup last: it finds its parts ready
  EXPECT_THAT(TakeStory(), ElementsAre("icon first show", "popup first show"));
  icon.Hide();
  // The icon was already hidden by itself, so the popup's hiding and showing is not told to it,
  // and it stays inactive afterwards.
  popup.Hide();
  popup.Show();
  EXPECT_THAT(TakeStory(), ElementsAre("icon hide", "popup hide", "popup show"));
  EXPECT_TRUE(popup.IsVisible());
  EXPECT_FALSE(icon.IsActive());
}

TEST_F(NodeTest, DestroyingEmptiesHandlesAtOnceAndFreesAtTheEndOfTheFrame) {
  Node& popup = Root().AddChild("popup");
  const Weak<Diary> diary = popup.AddChild("icon").Add<Diary>("icon");
  const Weak<Node> handle = popup;
  int calls = 0;
  // Alive wraps the function so that it does nothing once the diary is gone: the first call
  // counts, the one after Destroy does not.
  const std::function<void(int)> late = Alive(diary.Get(), [&](int) { ++calls; });
  late(1);
  popup.Destroy();
  // A second Destroy in the same frame changes nothing: hide and destroy are still told once.
  popup.Destroy();
  late(2);
  EXPECT_EQ(calls, 1);
  EXPECT_FALSE(handle);
  EXPECT_THROW(diary->IsVisible(), game::AbsentError);
  EXPECT_FALSE(Root().Find("popup"));
  // Hiding is told at once, but OnDestroy and the removal from the parent's children wait for the
  // end of the frame.
  EXPECT_THAT(TakeStory(), ElementsAre("icon create", "icon first show", "icon hide"));
  Step();
  EXPECT_THAT(TakeStory(), ElementsAre("icon destroy"));
  EXPECT_THAT(Root().Children(), IsEmpty());
}

TEST_F(NodeTest, FindsByPathThroughHiddenNodesAndEqualNames) {
  // The first Row has no image, so the search must not stop at the first node whose name fits.
  Root().AddChild("Row");
  Node& row = Root().AddChild("Row");
  row.Hide();
  Node& image = row.AddChild("Image (3)");
  EXPECT_EQ(Root().Find("Row/Image (3)").Get(), &image);
  EXPECT_EQ(image.Path(), "Row/Image (3)");
  EXPECT_FALSE(Root().Find("Row/Text"));
  // A failed search returns an empty handle, and only its use throws.
  EXPECT_THROW(Root().Find("Row/Text")->Hide(), game::AbsentError);
}

TEST_F(NodeTest, KeepsItsPlaceOnTheScreenUnderAnotherParent) {
  Node& tilted = Root().AddChild("tilted");
  tilted.SetPlace({.Offset = {100, 40}, .Size = {200, 100}});
  tilted.SetRotation(90);
  tilted.SetScale(2);
  Node& mirror = Root().AddChild("mirror");
  mirror.SetScale(Vec2{-1, 1});
  Node& drop = tilted.AddChild("drop");
  // The drop hangs on the upper right corner, (100, 50) from the middle of its parent. Scaled by 2
  // and turned by 90 degrees this is (-100, 200), and with the offset (100, 40) it comes to (0,
  // 240).
  drop.SetPlace({.AnchorMin = {1, 1}, .AnchorMax = {1, 1}, .Size = {10, 20}});
  const Vec2 corner = drop.WorldPosition();
  EXPECT_NEAR(corner.X, 0, 1e-3f);  // right and up, turned to up and left
  EXPECT_NEAR(corner.Y, 240, 1e-3f);
  // Goes through a mirrored, a turned and scaled, and a plain parent. Each move is compared with
  // the place just before it, so the new local values have to undo whatever the new parent does.
  for (Node* parent : {&mirror, &tilted, &Root()}) {
    const Rect before = drop.WorldRect();
    drop.SetParentInPlace(*parent);
    const Rect after = drop.WorldRect();
    EXPECT_LT((after.Min - before.Min).Length() + (after.Max - before.Max).Length(), 1e-2f);
  }
  drop.SetWorldPosition({-5, 7});
  EXPECT_LT((drop.WorldPosition() - Vec2{-5, 7}).Length(), 1e-3f);
}

TEST_F(NodeTest, PutsSiblingsInOrder) {
  for (const char* name : {"a", "b", "c"}) Root().AddChild(name);
  const auto order = [] {
    std::string names;
    for (const auto& child : Root().Children()) names += child->Name();
    return names;
  };
  // An index beyond the end means the last place.
  Root().Find("a")->SetSiblingIndex(99);
  EXPECT_EQ(order(), "bca");
  Root().Find("c")->SetAsFirstSibling();
  EXPECT_EQ(order(), "cba");
}

// --- Errors never end the frame

class Careless : public Component {
 public:
  explicit Careless(std::string place) : m_place(std::move(place)) {}
  void OnCreate() override { Try("create"); }
  void OnShow(bool) override { Try("show"); }
  void OnHide() override { Try("hide"); }
  void OnUpdate(float) override { Try("update"); }
  void OnFixedUpdate() override { Try("fixed step"); }
  void OnAnimate(float) override { Try("animation"); }
  void OnLayout() override { Try("layout"); }
  void OnDestroy() override { Try("destroy"); }

 private:
  void Try(std::string_view place) const {
    // Throws from the one callback it was made for and is quiet in the others, so a round has a
    // single source of errors.
    if (place == m_place) throw std::runtime_error("oops in " + m_place);
  }
  std::string m_place;
};

TEST_F(NodeTest, AnErrorInAnyCallbackIsReportedWithItsPathAndHarmsNobodyElse) {
  // Each round takes a fresh node through its whole life: added, one frame, destroyed, one more
  // frame to free it. The neighbour sits on the same node and must be told everything, whichever
  // callback throws.
  for (const char* place : {"create", "show", "hide", "update", "fixed step", "animation", "layout", "destroy"}) {
    g_story.clear();
    Node& careless = Root().AddChild("box").AddChild("careless");
    // Even when OnCreate throws, Add has to return normally, or the neighbour would never be
    // added.
    careless.Add<Careless>(place);
    careless.Add<Diary>("neighbour");
    Step();
    Root().Find("box")->Destroy();
    Step();
    EXPECT_THAT(TakeErrors(), ElementsAre("box/careless: oops in " + std::string(place)));
    EXPECT_THAT(TakeStory(),
                ElementsAre("neighbour create", "neighbour first show", "neighbour hide", "neighbour destroy"));
  }
}

TEST_F(NodeTest, AnErrorInOutsideWorkIsReported) {
  int calls = 0;
  // Posted work waits for the next frame, and the piece after the failing one must still run.
  Post([] { throw std::runtime_error("no answer"); });
  Post([&] { ++calls; });
  // An int is no std::exception and has no message, so the report can only say that its kind is
  // unknown. Call runs the listener at once, which puts this report before the posted one.
  const std::function<void()> listener = [] { throw 3; };
  Call(Root(), listener);
  Step(2);
  EXPECT_EQ(calls, 1);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("unknown kind"), HasSubstr("no answer")));
}

// --- The frame

class Marker : public Component {
 public:
  void OnUpdate(float) override { g_story.push_back("update"); }
  void OnFixedUpdate() override { g_story.push_back("fixed"); }
  void OnAnimate(float) override { g_story.push_back("animate"); }
  void OnLayout() override { g_story.push_back("layout"); }
};

// Notes nothing before its first wait is over. The flag is held by reference and must outlive
// every resumption of the task.
Task Mark(bool& stop) {
  while (!stop) {
    co_await NextFrame();
    g_story.push_back("task");
  }
}

TEST_F(NodeTest, AFrameHasAFixedOrder) {
  bool stop = false;
  Root().AddChild("marker").Add<Marker>();
  Root().Start(Mark(stop));
  const auto mark = [](const char* what) { return [what] { g_story.push_back(what); }; };
  // The phases are added in a mixed order on purpose: the phase decides when work runs, not the
  // moment it was added.
  Frames().Add(Phase::kDraw, mark("draw"));
  Frames().Add(Phase::kScroll, mark("scroll"));
  Frames().Add(Phase::kAnimation, mark("effects"));
  Frames().Add(Phase::kInput, mark("input"));
  Post(mark("answer"));
  Step();
  // Posted answers come after the input and before the first update; work added to the animation
  // phase follows the components' own OnAnimate.
  EXPECT_THAT(TakeStory(), ElementsAre("input", "answer", "fixed", "update", "task", "animate", "effects", "layout",
                                       "scroll", "draw"));
  stop = true;
}

TEST_F(NodeTest, FixedStepsFollowTheGameClock) {
  struct Case {
    float scale, frame;
    int frames, steps;
  };
  // Sixty steps make one second of game time. Scale 1.5 gives 90 in a second and scale 0 none;
  // frames of 1/30 take two steps each. A frame of five seconds would need 300 but is cut to 8, so
  // two of them give 16.
  for (const Case& c : {Case{1, 1.0f / 60, 60, 60}, Case{1.5f, 1.0f / 60, 60, 90}, Case{0, 1.0f / 60, 60, 0},
                        Case{1, 1.0f / 30, 10, 20}, Case{1, 5, 2, 16}, Case{1, 1.0f / 144, 144, 60}}) {
    // A new loop starts without the time scale, the leftover time and the nodes of the case
    // before.
    FrameLoop::Destroy();
    g_story.clear();
    Root().AddChild("marker").Add<Marker>();
    Frames().SetTimeScale(c.scale);
    for (int i = 0; i < c.frames; ++i) Frames().Step(c.frame);
    EXPECT_EQ(std::count(g_story.begin(), g_story.end(), "fixed"), c.steps) << c.scale << " " << c.frame;
  }
}

}  // namespace
