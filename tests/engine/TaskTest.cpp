/*
 * Runs coroutine tasks on a node and counts frames, story lines or living Held objects to see when
 * the tasks go on and when they end. Start runs a task at once up to its first wait, and Step then
 * drives it frame by frame. Hiding or destroying the node, or stopping the handle, ends the task
 * and destroys its locals. An exception goes to the awaiting task, or to the log when nobody
 * catches it.
 */
#include "engine/Task.h"

#include <gmock/gmock.h>

#include <stdexcept>

#include "support/EngineTest.h"

using namespace engine;
using ::testing::ElementsAre;

namespace {

class TaskTest : public EngineTest {
 protected:
  Node& m_node = Root().AddChild("owner");
  std::vector<std::string> m_story;

  // How many frames the task runs on, up to 60.
  int FramesOf(Task task) {
    const TaskHandle handle = m_node.Start(std::move(task));
    int frames = 0;
    for (; handle.IsRunning() && frames < 60; ++frames) Step();
    return frames;
  }
};

Task WaitFor(Wait wait) { co_await wait; }

TEST_F(TaskTest, WaitsEndInTheFrameThatTheyName) {
  Frames().SetTimeScale(0);
  // At sixty frames a second 0.31 seconds are 18.6 frames, so the wait ends in the 19th. A result
  // of 60 means that the task was still waiting when FramesOf gave up, because game time stands
  // still here.
  EXPECT_EQ(FramesOf(WaitFor(Seconds(0.31f, TimeKind::kReal))), 19);
  EXPECT_EQ(FramesOf(WaitFor(Seconds(0.31f, TimeKind::kGame))), 60);
  EXPECT_EQ(FramesOf(WaitFor(Seconds(0.31f))), 60) << "outside of a canvas";
  m_node.SetCanvas(true);
  EXPECT_EQ(FramesOf(WaitFor(Seconds(0.31f))), 19) << "a popup over a paused battle";
  EXPECT_EQ(FramesOf(WaitFor(NextFrame())), 1);
  EXPECT_EQ(FramesOf(WaitFor(EndOfFrame())), 1);
  EXPECT_EQ(FramesOf(WaitFor(Until([] { return true; }))), 0);
  // The condition is asked once at the start and then once in each frame, so the fourth question
  // falls into the third frame.
  EXPECT_EQ(FramesOf(WaitFor(Until([asked = 0]() mutable { return ++asked == 4; }))), 3);
  EXPECT_EQ(FramesOf(WaitFor(NextFixedStep())), 60);
  Frames().SetTimeScale(1);
  EXPECT_EQ(FramesOf(WaitFor(NextFixedStep())), 1);
}

Task Inner(std::vector<std::string>& story) {
  story.push_back("inner begins");
  co_await NextFrame();
  story.push_back("inner ends");
}
Task Outer(std::vector<std::string>& story) {
  co_await Inner(story);
  story.push_back("outer goes on");
  co_await Together(Inner(story), Inner(story));
  story.push_back("both ended");
}

TEST_F(TaskTest, GoesOnInTheFrameInWhichItsInnerTaskEnds) {
  m_node.Start(Outer(m_story));
  EXPECT_THAT(std::exchange(m_story, {}), ElementsAre("inner begins"));
  Step();
  // One step carries the chain from the end of the first inner task into both new ones, which each
  // run up to their own wait.
  EXPECT_THAT(std::exchange(m_story, {}), ElementsAre("inner ends", "outer goes on", "inner begins", "inner begins"));
  Step();
  EXPECT_THAT(std::exchange(m_story, {}), ElementsAre("inner ends", "inner ends", "both ended"));
}

// What a task holds is let go exactly once, however it ends.
struct Held {
  int* Count;
  explicit Held(int& count) : Count(&count) { ++count; }
  Held(const Held&) = delete;
  Held& operator=(const Held&) = delete;
  ~Held() { --*Count; }
};

Task HoldForever(int& held) {
  const Held one(held);
  co_await Seconds(1000);
}
Task Vanish(Node& node, bool destroy, int& held, int& later) {
  const Held one(held);
  co_await NextFrame();
  destroy ? node.Destroy() : node.Hide();
  ++later;  // up to its next wait it goes on
  co_await NextFrame();
  later = 100;
}

TEST_F(TaskTest, EndsWithItsNodeEvenWhenItRemovesThatItself) {
  for (const bool destroy : {false, true}) {
    int held = 0;
    int later = 0;
    Node& node = m_node.AddChild("own");
    const TaskHandle task = node.Start(Vanish(node, destroy, held, later));
    node.Start(HoldForever(held));
    node.Start(Together(HoldForever(held), HoldForever(held)));
    // One is held by Vanish, one by the single HoldForever and two by the pair.
    EXPECT_EQ(held, 4);
    Step();
    EXPECT_EQ(held, 0);
    EXPECT_FALSE(task.IsRunning());
    m_node.Hide();
    m_node.Show();
    if (!destroy) node.Show();  // its old tasks do not come back
    Step(3);
    // A task that was resumed after its second wait would have made this 100.
    EXPECT_EQ(later, 1);
  }
}

// Shows itself again when it is hidden, and goes on working.
class Stubborn : public Component {
 public:
  explicit Stubborn(int& held) : m_held(held) {}
  void OnHide() override {
    Show();
    Start(HoldForever(m_held));
  }

 private:
  int& m_held;
};

TEST_F(TaskTest, EndsWithANodeThatDoesNotWantToGo) {
  int held = 0;
  m_node.Add<Stubborn>(held);
  m_node.Hide();
  // The task that OnHide started survives the Hide, because the node was shown again. Destroy has
  // to end it all the same.
  EXPECT_EQ(held, 1);
  m_node.Destroy();
  EXPECT_EQ(held, 0);
  Step();
}

Task HideAndEnd(Node& node) {
  co_await NextFrame();
  node.Hide();
}

TEST_F(TaskTest, MayHideItsNodeFromAConditionOrAsTheLastOfSeveral) {
  // A text of 100 letters does not fit inside the string object, so reading it after Hide would
  // touch freed memory if the condition were destroyed while it runs. The check of the time spares
  // the node while the clock still stands at zero.
  const auto hides = [this, text = std::string(100, 'x')] {
    if (Frames().RealTime() > 0) m_node.Hide();
    return text.empty();
  };
  m_node.Start(WaitFor(Until(hides)));
  Step();
  m_node.Show();
  m_node.Start(Together(HideAndEnd(m_node), WaitFor(NextFrame())));
  // Both orders are tried, so that the hiding task stands once before and once behind its sibling.
  m_node.Start(Together(WaitFor(NextFrame()), HideAndEnd(m_node)));
  Step(2);
  EXPECT_FALSE(m_node.IsVisible());
}

TEST_F(TaskTest, AHandleStopsItAndIsHarmlessAfterwards) {
  int held = 0;
  TaskHandle task = m_node.Start(HoldForever(held));
  task.Stop();
  task.Stop();
  EXPECT_EQ(held, 0);
  Step();
  task.Stop();
  TaskHandle().Stop();
  EXPECT_FALSE(task.IsRunning());
}

Task Fail() {
  co_await NextFrame();
  throw std::runtime_error("no such stage");
}
Task Recover(std::string& caught, bool together) {
  try {
    if (together) {
      co_await Together(Fail(), Fail());
    } else {
      co_await Fail();
    }
  } catch (const std::exception& error) {
    caught = error.what();
  }
  // This wait lies behind the try block, so its error leaves the task and is logged under the name
  // of the node.
  co_await Until([]() -> bool { throw std::runtime_error("bad question"); });
}

TEST_F(TaskTest, ErrorsReachTheAwaitingTaskOrTheLog) {
  for (const bool together : {false, true}) {
    std::string caught;
    m_node.Start(Recover(caught, together));
    Step(2);
    EXPECT_EQ(caught, "no such stage");
    EXPECT_THAT(TakeErrors(), ElementsAre("owner: bad question"));
  }
}

}  // namespace
