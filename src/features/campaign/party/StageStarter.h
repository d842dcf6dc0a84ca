#pragma once

#include "ui/UIType.h"

namespace game {

// A screen with a play button for the campaign's current stage. `screen` is always that screen's own number.
class StageStarter {
 public:
  virtual ~StageStarter() = default;
  // Leaves the screen for the party screen.
  virtual void OnPlayGame() = 0;

 protected:
  // Answers the play button. A stage of several parties shows its popup before OnPlayGame() is called.
  void StartCurrentStage(UIType screen);
  static void OpenPartyForCurrentStage(UIType screen);
};

}  // namespace game
