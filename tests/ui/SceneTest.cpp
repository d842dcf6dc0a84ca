/*
 * Follows a change of scene from covering through loading and set-up to uncovering. The set-up
 * steps are callbacks: the fixture keeps the one of the main scene in m_step, so that scene stays
 * half ready until a test calls it with a done flag and a progress. From the gauge, the clock and
 * the arrival counter the tests tell how far the change has come.
 */
#include <filesystem>
#include <fstream>

#include "engine/base/Resources.h"
#include "engine/controls/Slider.h"
#include "support/UiTest.h"

using namespace game;

namespace {

// A main scene whose set-up step waits until the test lets it go on.
class SceneTest : public UiTest {
 protected:
  SceneTest() : UiTest({"content/characters"}) {  // they stand behind the login
    Scenes().AddStep("SetUpLogin", [](const StepDone& done) { done(true, 1); });
    Scenes().AddStep("SetUpMain", [this](StepDone done) { m_step = std::move(done); });
  }
  void GoToMain() {
    Scenes().ChangeScene(SceneType::kMain, SceneTransitionAnimationType::kFadeInOut, [this] { ++m_arrivals; });
  }
  float Progress() const { return person.Find("SceneTransition/m_gauge").Get<engine::Gauge>()->Value(); }

  // Set when a main scene begins its set-up; a test has to wait for the loaded scene before
  // calling it.
  StepDone m_step;
  int m_arrivals = 0;
};

TEST_F(SceneTest, TheCoverStaysUntilTheSceneIsSetUp) {
  GoToMain();
  person.Wait(0.4f);
  EXPECT_EQ(Scenes().CurrentScene(), SceneType::kLogo);
  person.Wait(0.2f);
  EXPECT_EQ(Scenes().CurrentScene(), SceneType::kMain);
  EXPECT_TRUE(Scenes().IsSceneLoaded());
  EXPECT_FLOAT_EQ(Progress(), 0.5f);
  // Loading fills the first half of the gauge, the steps the second: 0.5 + 0.5 * 0.4 = 0.7.
  m_step(false, 0.4f);
  EXPECT_FLOAT_EQ(Progress(), 0.7f);
  // Done counts as the whole step, whatever progress comes with it.
  m_step(true, 0);
  person.NextFrame();
  EXPECT_EQ(Progress(), 1);
  person.Wait(0.45f);
  EXPECT_EQ(person.Find("SceneTransition").Alpha(), 1);
  person.Wait(0.6f);
  EXPECT_FALSE(person.Sees("SceneTransition"));
  EXPECT_TRUE(Scenes().IsSceneLoadedCompletly());
  EXPECT_EQ(m_arrivals, 1);
}

TEST_F(SceneTest, EachStepHasAnEqualPartOfTheGauge) {
  const TempFolder content;
  std::filesystem::create_directory(content.Path() / "LogicData");
  std::ofstream(content.Path() / "LogicData/Scene.xml") << R"(<plist><dict><key>3</key><dict>
      <key>sceneName</key><string>SceneMain</string> <key>uiList</key><dict/>
      <key>initializeMethods</key><array><string>A</string><string>B</string><string>C</string></array>
    </dict></dict></plist>)";
  // The table is read when the manager is made, so the old one has to go first, and the folder is
  // switched around Create() only.
  SceneManager::Destroy();
  engine::Resources::SetFolder(content.Path());
  SceneManager::Create();
  engine::Resources::SetFolder({});
  for (const char* name : {"A", "B", "C"}) {
    // The three steps share m_step: when one is done, the next puts its own callback there.
    Scenes().AddStep(name, [this](StepDone done) { m_step = std::move(done); });
  }
  const auto after = [this](bool isDone, float progress) {
    m_step(isDone, progress);
    person.NextFrame();
    return Progress();
  };
  GoToMain();
  person.Wait(0.6f);
  EXPECT_FLOAT_EQ(Progress(), 0.5f);
  EXPECT_FLOAT_EQ(after(true, 1), 0.5f + 0.5f / 3);
  // One step done and half of the second: 0.5 + 0.5 * 1.5 / 3 = 0.75.
  EXPECT_FLOAT_EQ(after(false, 0.5f), 0.75f);
  EXPECT_FLOAT_EQ(after(true, 0), 0.5f + 1.0f / 3);
  EXPECT_EQ(after(true, 0), 1);
}

TEST_F(SceneTest, EachKindOfTransitionTakesItsOwnTime) {
  using enum SceneTransitionAnimationType;
  struct Case {
    SceneTransitionAnimationType Kind;
    double Covering, Uncovering;
  };
  const auto secondsUntil = [this](const std::function<bool()>& condition) {
    const double start = engine::Frames().RealTime();
    person.WaitFor(condition);
    return engine::Frames().RealTime() - start;
  };
  for (const Case& c : {Case{kBlur, 2, 1}, {kOverlay, 0.5, 0.5}, {kGray, 0, 0}, {kInvalid, 0, 0}, {Count, 0, 0}}) {
    SCOPED_TRACE(static_cast<int>(c.Kind));
    Scenes().ChangeScene(SceneType::kMain, c.Kind);
    EXPECT_NEAR(secondsUntil([] { return Scenes().IsSceneLoaded(); }), c.Covering, 0.1);
    m_step(false, 0.5f);
    // Half of the set-up is 75 % of the gauge, and only kBlur writes it out as text.
    EXPECT_EQ(person.Sees(Format("{0:P1}", 0.75)), c.Kind == kBlur);
    m_step(true, 1);
    // The cover stays for 0.5 s after the set-up before it begins to lift.
    EXPECT_NEAR(secondsUntil([] { return Scenes().IsSceneLoadedCompletly(); }), 0.5 + c.Uncovering, 0.1);
    EXPECT_FALSE(person.Sees("SceneTransition"));
  }
}

TEST_F(SceneTest, AnotherChangeEndsTheOneThatRuns) {
  GoToMain();
  person.Wait(0.6f);
  // Kept to play a step that reports after its scene was given up. The login scene must ignore it,
  // and the first change's arrival is never told.
  const StepDone late = m_step;
  Scenes().ChangeScene(SceneType::kLogin);
  EXPECT_EQ(Scenes().CurrentScene(), SceneType::kLogin);  // without a cover it loads at once
  late(false, 0.5f);
  late(true, 1);
  person.Wait(1);
  EXPECT_FALSE(person.Sees("SceneTransition"));
  EXPECT_TRUE(Scenes().IsSceneLoadedCompletly());
  EXPECT_EQ(m_arrivals, 0);
}

TEST_F(SceneTest, AnUnknownSceneLeavesThePresentOne) {
  Scenes().ChangeScene(SceneType::kLogin);
  person.Wait(1);
  Scenes().ChangeScene(SceneType{77});
  EXPECT_TRUE(Scenes().IsSceneLoadedCompletly());
  // A message can still open, so the UI of the present scene is intact.
  Ui().Ask({.message = "Still here"});
  person.Wait(0.3f);
  EXPECT_TRUE(person.Sees("Still here"));
}

TEST_F(SceneTest, AQuestionLiesAboveTheCover) {
  GoToMain();
  person.Wait(0.6f);
  bool retried = false;
  Ui().OpenErrorMessage("Again", [&] { retried = true; });
  person.Wait(0.3f);
  person.Tap("Again");
  EXPECT_TRUE(retried);
}

TEST(SceneTable, SaysWhatIsWrong) {
  const auto table = [](const std::string& scenes) { return "<plist><dict>" + scenes + "</dict></plist>"; };
  EXPECT_THROW(ReadSceneTable(table("<key>main</key><dict/>")), DataError);
  // The scene has a name but neither uiList nor initializeMethods.
  EXPECT_THROW(ReadSceneTable(table("<key>3</key><dict><key>sceneName</key><string>a</string></dict>")), AbsentError);
}

}  // namespace
