#pragma once

#include <functional>

namespace game {

// The moments at which a tutorial or a dialogue may begin; design data stores the numbers.
enum class StartType : int {
  kMainSceneStart = 100,
  kStageBattleBefore = 200,  // the party screen has opened
  kStageBattleStart = 201,
  kStageBattleEnd = 202,    // the battle is won; the result screen follows
  kStageEndCampaign = 203,  // the result screen of a won stage has closed
  kAutoBattleRewardPopupClose = 298,
  kTutorialUseActiveSkill = 299,  // a character's manual skill is ready

  // The same four moments as 200 to 203, in a side story.
  kSubChapterStageBattleBefore = 300,
  kSubChapterStageBattleStart = 301,
  kSubChapterStageBattleEnd = 302,
  kSubChapterStageEndCampaign = 303,
};

// The hooks by which screens start tutorials and dialogues without knowing that feature. TellStory() installs them, and
// screens call the free functions below. While a hook is empty, its function returns false and a dialogue ends at once.
// The setting story=off has the same effect: no lesson and no dialogue starts.
struct Story {
  std::function<bool(StartType, int index)> StartTutorial;
  std::function<bool()> IsTutorialShowing;
  std::function<void()> TutorialStepDone;
  // Returns false, without calling `then`, when there is no dialogue for this moment.
  std::function<bool(StartType, int index, std::function<void()> then)> PlayDialogue;
};
void TellStory(Story story);

bool StartTutorial(StartType type, int index);
bool IsTutorialShowing();
void TutorialStepDone();
// `then` runs when the dialogue has ended, at once when there is none.
void PlayDialogue(StartType type, int index, std::function<void()> then);

}  // namespace game
