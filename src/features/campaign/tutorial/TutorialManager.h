#pragma once

#include <cstdint>

#include "core/Row.h"
#include "core/Singleton.h"
#include "engine/Task.h"
#include "engine/Weak.h"
#include "gamedata/tables/TutorialData.h"
#include "ui/Story.h"

namespace game {

class UITutorial;

// Leads the player through the lessons of the tutorial table (docs/tutorial.md). A lesson is a chain of steps that
// starts at a moment of ui/Story.h, once on a device. The chain runs as one task of the overlay, so it has real time
// also over a frozen battle, and whatever closes the overlay ends it.
class TutorialManager : public TMonoSingleton<TutorialManager> {
 public:
  // A step with this StartIndex plays the unlock animation of its target.
  static constexpr int kTutorialContentIndex = -1;
  // Before this step the manager swaps the characters in these two slots of the party screen.
  static constexpr int kCharacterDragTutorialID = 9;
  static constexpr int kCharacterDragIndexFrom = 1;
  static constexpr int kCharacterDragIndexTo = 3;
  // Before this step the dungeon's map scrolls to its last stage, and after it back to where the player stands.
  static constexpr int kInstanceDungeonScrollID = 137;

  // Each new main scene begins without a lesson.
  void InitTutorialManager() { SkipTutorial(); }
  // Returns true when it has started a chain. One that was running ends first. With isMainSceneStart the first step
  // waits until the cover of the scene change has gone.
  bool CheckAndStartTutorial(StartType startType, int startIndex, bool isMainSceneStart = false);
  bool IsShowingTutorial() const;
  // Lets the step go on as if the screen had been tapped.
  void SetTutorialPass() { m_isStepPassed = true; }
  // Ends the chain, puts its targets back, and frees the touches and a frozen battle.
  void SkipTutorial();

 private:
  engine::Task RunChain(Row<TutorialData> step, bool isMainSceneStart);
  void ShowStep(const TutorialData& step);
  engine::Task PlayUnlockAnimations();
  engine::Task WaitForTap();
  bool IsStepDone(double seconds);  // since it was shown

  engine::Weak<UITutorial> m_uiTutorial;
  engine::Weak<engine::Node> m_characterView;  // stays for the next step, if that has several paths too
  StartType m_startType = StartType::kMainSceneStart;
  bool m_isStepPassed = false;
};

inline TutorialManager& Tutorials() { return *TutorialManager::Instance(); }

}  // namespace game
