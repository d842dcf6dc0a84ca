/*
 * Plays the game's lessons step by step as a player would, for the tests built on this fixture.
 * FollowLesson looks up the first step for a moment and stage, then follows the links between
 * steps. Each step is waited for, checked, photographed and ended by one tap, and its index is
 * kept so that a test can tell which steps were played.
 */
#pragma once

#include <set>

#include "app/StageTest.h"
#include "core/Format.h"
#include "features/campaign/tutorial/TutorialPath.h"
#include "features/campaign/tutorial/UITutorial.h"
#include "gamedata/tables/TutorialData.h"
#include "ui/Story.h"

// The whole game with its dialogues and lessons, and a player who does what a lesson asks.
class LessonTest : public StageTest {
 protected:
  explicit LessonTest(World world = World::kEmpty) : StageTest(world) { TurnStoryOn(); }

  // Waits for the lesson of this moment and stage, and plays all its steps.
  void FollowLesson(game::StartType moment, int stage) {
    const auto& steps = *game::Data().TutorialDataStorage();
    auto step = steps.GetTutorialData(static_cast<int>(moment), stage);
    // A failed assertion leaves only this method, and the calling test goes on.
    ASSERT_TRUE(step);
    // The chain ends where no step is found for NextTutorial, so the steps must not form a ring.
    for (; step; step = steps.GetTutorialData(step->NextTutorial)) {
      SCOPED_TRACE(game::Format("step {0}", step->index));
      WaitForStep(*step);
      DoStep(*step);
      playedSteps.insert(step->index);
    }
    Settle();
  }

  // No tap ends a text sooner.
  void ReadText() { person->Wait(0.8f); }

  std::set<int> playedSteps;

 private:
  static game::UITutorial& Overlay() { return *game::Ui().Get<game::UITutorial>(); }

  void WaitForStep(const game::TutorialData& step) {
    person->WaitFor([] { return Overlay().IsStepShown(); }, 120);
    // Taps are still blocked while something is being unlocked, so that moment gets its own
    // picture and the checks wait until taps count again.
    if (game::Ui().IsTouchDisabled()) {
      person->Wait(1);
      Look(game::Format("lesson-{0:D3}-unlock", step.index));
    }
    person->WaitFor([] { return !game::Ui().IsTouchDisabled(); });
    Settle();
    Look(game::Format("lesson-{0:D3}", step.index));
    if (!step.TextID.empty()) {
      EXPECT_TRUE(SeesText(step.TextID.c_str()));
    }
    // A target must exist exactly when the step names paths.
    EXPECT_EQ(static_cast<bool>(Overlay().Target()), !step.Paths.empty());
    // With one path the target check is enough; with several, each must lead to a visible node.
    if (step.Paths.size() < 2) return;
    for (const std::string& path : step.Paths) EXPECT_TRUE(game::FindVisibleNode(path)) << path;
  }

  void DoStep(const game::TutorialData& step) {
    if (!step.TouchContinue) ReadText();
    // A TouchContinue step ends only by its target, so it needs a path. Others take a tap
    // anywhere, here at the origin, once the text has run.
    person->TapAt(step.TouchContinue ? Overlay().Target()->WorldRect().Center() : engine::Vec2{});
    EXPECT_FALSE(person->Sees("m_toast")) << "the tap was refused";
    EXPECT_FALSE(!step.TextID.empty() && SeesText(step.TextID.c_str())) << "the tap did not end the step";
  }
};
