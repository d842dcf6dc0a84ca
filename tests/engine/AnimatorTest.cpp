/*
 * Plays keyed states and tweens frame by frame and compares the nodes with numbers worked out from
 * the XML. The fixture spawns a Puppet whose Animator starts in Open, and StepFor turns seconds
 * into frames, so what a test expects depends on the frames run before it. Handlers called by the
 * states, and the Strike task, write into m_story, which shows their order.
 */
#include "engine/animation/Animator.h"

#include <gmock/gmock.h>

#include "engine/animation/Tween.h"
#include "engine/look/Binder.h"
#include "support/EngineTest.h"

using namespace engine;
using ::testing::ElementsAre;

namespace {

class Puppet : public Component {
 public:
  void Bind(Binder& b) override {
    b("m_arm", m_arm)("m_spark", m_spark).On("OnOpenEnd", &Puppet::OnOpenEnd).On("OnHit", &Puppet::OnHit);
  }
  Weak<Node> m_arm;
  Weak<Node> m_spark;
  std::vector<std::string> m_story;

 private:
  void OnOpenEnd() { m_story.push_back("open"); }
  void OnHit() { m_story.push_back("hit"); }
};
const RegisterClass<Puppet> kPuppet;

// Keyed values build on the node's own: the root's alpha 0.5 times a keyed 0.5 gives 0.25, the
// arm's y 4 plus 6 gives 10, and its rotation 10 plus -90 gives -80. The expectations below rest
// on these numbers.
constexpr std::string_view kPuppetFile = R"(<node class="Puppet" canvas="true" alpha="0.5">
      <node id="m_arm" rotation="10" pos="3 4"/>
      <node id="m_spark" hidden="true"/>
      <animation default="Open">
        <state name="Open" time="0.2" next="Idle" end="OnOpenEnd">
          <key prop="scale" from="0.5" to="1"/><key prop="alpha" from="0" to="1"/>
        </state>
        <state name="Idle" time="1" end="loop">
          <key node="m_arm" prop="y" at="0" to="0"/><key node="m_arm" prop="y" at="0.5" to="6"/>
          <key node="m_arm" prop="y" at="1" to="0"/><call at="0.25" do="OnHit"/>
        </state>
        <state name="Attack" time="0.4">
          <key node="m_arm" prop="rotation" at="0.1" to="-90"/><key node="m_spark" prop="shown" at="0.1" to="true"/>
          <call at="0.1" do="OnHit"/>
        </state>
        <state name="Close" time="0.1" end="hide"><key prop="alpha" to="0"/></state>
      </animation>
    </node>)";

class AnimatorTest : public EngineTest {
 protected:
  // A step is 1/60 s and the count is rounded, so 0.12 s becomes 7 steps (0.117 s), still past the
  // 0.1 s of Close.
  void StepFor(float seconds) { Step(static_cast<int>(std::lround(seconds * 60))); }

  static Puppet& SpawnPuppet() {
    // Loaded once for the whole process. The folder object ends with the lambda, so later spawns
    // live off the loaded blueprint and not off the file.
    static const Blueprint<Puppet> blueprint = [] {
      const TempFolder folder;
      std::ofstream(folder.Path() / "TestPuppet.xml") << kPuppetFile;
      AddBlueprintFolder(folder.Path());
      return Blueprint<Puppet>::Load("TestPuppet");
    }();
    return blueprint.Spawn(Root());
  }

  // Members are initialised in the order they are declared, and the next two need this one.
  Puppet& m_puppet = SpawnPuppet();
  Node& m_node = m_puppet.GetNode();
  Animator& m_animator = *m_node.Get<Animator>();
};

TEST_F(AnimatorTest, OpensIdlesAttacksAndHides) {
  EXPECT_EQ(m_node.Alpha(), 0);
  StepFor(0.1f);
  EXPECT_NEAR(m_node.Alpha(), 0.25f, 1e-3f);
  EXPECT_NEAR(m_node.Scale().X, 0.75f, 1e-3f);
  StepFor(0.1f + 0.5f);
  EXPECT_EQ(m_animator.Current(), "Idle");
  EXPECT_EQ(m_node.Alpha(), 0.5f);
  EXPECT_NEAR(m_puppet.m_arm->Offset().Y, 10, 0.3f);
  // Idle loops, so progress counts on past 1 to 1.5, and its call at 0.25 comes again at 1.25:
  // hence two hits.
  StepFor(1);
  EXPECT_NEAR(m_animator.Progress(), 1.5f, 0.05f);
  EXPECT_THAT(std::exchange(m_puppet.m_story, {}), ElementsAre("open", "hit", "hit"));

  m_animator.Play("Attack");
  EXPECT_EQ(m_puppet.m_arm->Offset().Y, 4) << "what the attack does not move is in its place";
  StepFor(0.5f);
  EXPECT_NEAR(m_puppet.m_arm->Rotation(), -80, 1e-3f);
  EXPECT_TRUE(m_puppet.m_spark->IsActive());
  EXPECT_EQ(m_animator.Progress(), 1);
  m_animator.Play("Dance");  // nobody drew it
  // An unknown state still becomes the current one, and the pose goes back to its rest values.
  EXPECT_EQ(m_animator.Current(), "Dance");
  EXPECT_EQ(m_puppet.m_arm->Rotation(), 10);
  EXPECT_FALSE(m_puppet.m_spark->IsActive());

  m_animator.Play("Close");
  StepFor(0.12f);
  EXPECT_FALSE(m_node.IsActive());
  m_node.Show();
  EXPECT_EQ(m_animator.Current(), "Open");
  StepFor(0.3f);
  EXPECT_EQ(m_node.Alpha(), 0.5f);
}

TEST_F(AnimatorTest, ObeysItsClockAndSpeed) {
  Frames().SetTimeScale(0);
  StepFor(0.1f);
  EXPECT_NEAR(m_animator.Progress(), 0.5f, 1e-3f) << "a popup over a paused battle opens";
  m_animator.SetSpeed(0);
  StepFor(1);
  EXPECT_NEAR(m_animator.Progress(), 0.5f, 1e-3f);
  m_animator.SetSpeed(1);
  // As a canvas the node ran on although the time scale was 0. Without the flag it follows the
  // scaled time, so even speed 1 moves nothing.
  m_node.SetCanvas(false);
  StepFor(1);
  EXPECT_NEAR(m_animator.Progress(), 0.5f, 1e-3f);
}

TEST_F(AnimatorTest, ALoopGoesOnForWeeks) {
  m_animator.Play("Idle");
  // About 23 days in seconds, and a whole number of loops. A float this large moves in steps of
  // 0.125 and would swallow a frame of 1/60 s, leaving the arm where it stands.
  m_animator.OnAnimate(2'000'000);
  StepFor(0.5f);
  EXPECT_NEAR(m_puppet.m_arm->Offset().Y, 10, 0.3f);
}

Task Strike(Puppet* puppet) {
  co_await puppet->GetNode().Get<Animator>()->PlayToEnd("Attack");
  puppet->m_story.push_back("struck");
}

TEST_F(AnimatorTest, ATaskCanWaitForAState) {
  m_puppet.Start(Strike(&m_puppet));
  // 0.3 s lies past the hit at 0.1 s but short of Attack's 0.4 s; the next 0.15 s ends the state
  // and lets the task go on.
  StepFor(0.3f);
  EXPECT_THAT(m_puppet.m_story, ElementsAre("hit"));
  StepFor(0.15f);
  EXPECT_THAT(m_puppet.m_story, ElementsAre("hit", "struck"));
}

Task Watch(Weak<Animator> animator) { co_await animator->PlayToEnd("Attack"); }

TEST_F(AnimatorTest, NobodyWaitsForAStateThatIsNoLongerSeen) {
  Node& audience = Root().AddChild("audience");
  // Hiding comes first because the node can be shown again for the second round; after Destroy the
  // fixture's references must not be used.
  for (const bool destroys : {false, true}) {
    const TaskHandle watching = audience.Start(Watch(m_animator));
    Step();
    EXPECT_TRUE(watching.IsRunning());
    destroys ? m_node.Destroy() : m_node.Hide();
    Step(2);
    EXPECT_FALSE(watching.IsRunning());
    if (!destroys) m_node.Show();
  }
}

Task Fly(Weak<Node> drop) {
  // The move ends at 0.1 s, where jump and fade begin. At 0.2 s the jump is at its top, (50, 50),
  // and the fade is done; at 0.3 s the drop lands.
  co_await MoveTo(drop, {100, 0}, 0.1f, Ease::kLinear);
  co_await Together(JumpTo(drop, {0, 0}, 50, 0.2f), FadeTo(drop, 0, 0.1f));
}

TEST_F(AnimatorTest, TweensFollowEachOtherOrGoTogether) {
  Node& drop = Root().AddChild("drop");
  const TaskHandle flight = drop.Start(Fly(drop));
  StepFor(0.05f);
  EXPECT_NEAR(drop.WorldPosition().X, 50, 1e-2f);
  StepFor(0.15f);
  EXPECT_NEAR(drop.WorldPosition().X, 50, 1e-2f);
  EXPECT_NEAR(drop.WorldPosition().Y, 50, 1e-2f);
  EXPECT_EQ(drop.Alpha(), 0);
  StepFor(0.1f);
  EXPECT_EQ(drop.WorldPosition(), (Vec2{0, 0}));
  EXPECT_FALSE(flight.IsRunning());
}

TEST_F(AnimatorTest, AStoppedShakeLeavesTheNodeInItsPlace) {
  Node& card = Root().AddChild("card");
  card.SetOffset({7, 8});
  TaskHandle shake = card.Start(Shake(card, {20, 20}, 1));
  StepFor(0.13f);
  // Makes sure the shake had moved the card, or the check after Stop would prove nothing.
  EXPECT_NE(card.Offset(), (Vec2{7, 8}));
  shake.Stop();
  EXPECT_EQ(card.Offset(), (Vec2{7, 8}));
}

TEST_F(AnimatorTest, AnAnimationTakesOverWhatItsBaseHas) {
  const TempFolder folder;
  std::ofstream(folder.Path() / "styles.xml") << R"(<styles>
    <animation name="test-person" default="Idle">
      <state name="Idle"/><state name="Attack" time="1"><key prop="x" to="10"/></state>
    </animation>
    <animation name="test-archer" base="test-person"><state name="Attack" time="1"><key prop="y" to="20"/></state></animation>
  </styles>)";
  std::ofstream(folder.Path() / "TestArcher.xml") << R"(<node anim="test-archer"/>)";
  std::ofstream(folder.Path() / "TestOrphan.xml")
      << R"(<node><animation base="nobody"><state name="Idle"/></animation></node>)";
  AddBlueprintFolder(folder.Path());
  Node& archer = AnyBlueprint::Load("TestArcher").Build(Root());
  EXPECT_EQ(archer.Get<Animator>()->Current(), "Idle");
  // The archer's own Attack replaces the base's as a whole, so y becomes 20 while the base's x 10
  // is gone. Idle and the default come from the base.
  archer.Get<Animator>()->Play("Attack", 1);
  EXPECT_EQ(archer.Offset(), (Vec2{0, 20}));
  EXPECT_EQ(CheckBlueprint("TestOrphan"), "TestOrphan.xml:1: no animation nobody stands above");
}

}  // namespace
