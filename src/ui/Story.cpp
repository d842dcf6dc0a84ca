/*
 * Keeps the one installed Story and forwards the screens' calls to its hooks, checking that each
 * is set. The setting is read at each start, while IsTutorialShowing() and TutorialStepDone()
 * ignore it.
 */
#include "ui/Story.h"

#include <utility>

#include "engine/base/Settings.h"

namespace game {
namespace {

Story& Told() {
  static Story story;
  return story;
}

bool IsStoryOn() { return engine::Settings::GetString("story") != "off"; }

}  // namespace

void TellStory(Story story) { Told() = std::move(story); }

bool StartTutorial(StartType type, int index) {
  return IsStoryOn() && Told().StartTutorial && Told().StartTutorial(type, index);
}

bool IsTutorialShowing() { return Told().IsTutorialShowing && Told().IsTutorialShowing(); }

void TutorialStepDone() {
  if (Told().TutorialStepDone) Told().TutorialStepDone();
}

void PlayDialogue(StartType type, int index, std::function<void()> then) {
  // Passes a copy of `then`, so that it is still there to call when the hook returns false.
  if (IsStoryOn() && Told().PlayDialogue && Told().PlayDialogue(type, index, then)) return;
  if (then) then();
}

}  // namespace game
