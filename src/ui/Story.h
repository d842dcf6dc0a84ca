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

// What everybody tells the story and asks it, whether it exists or not. Until tutorials and dialogues are installed,
// every answer is no and every dialogue is over at once.
struct Story {
  std::function<bool(StartType, int index)> StartTutorial;
  std::function<bool()> IsTutorialShowing;
  std::function<void()> TutorialStepDone;
  // False when there is no dialogue for this moment; then `then` is left to PlayDialogue().
  std::function<bool(StartType, int index, std::function<void()> then)> PlayDialogue;
};
void TellStory(Story story);

bool StartTutorial(StartType type, int index);
bool IsTutorialShowing();
void TutorialStepDone();
// `then` runs when the dialogue has ended, at once when there is none.
void PlayDialogue(StartType type, int index, std::function<void()> then);

}  // namespace game
