#pragma once

#include "core/Row.h"
#include "gamedata/Enums.h"
#include "net/api/HalvenorNetworkManager.h"
#include "ui/Story.h"
#include "ui/UIType.h"

namespace game {

// What belongs to a kind of stage: how the end of its battle is reported, and which screen it is left for. A kind
// without a row has no battle of its own yet.
struct StageContent {
  game::StageType StageType;
  void (HalvenorNetworkManager::*Finish)(bool isWin, Call<RewardResult> done);
  UIType Screen;
  bool HasStory = false;  // a dialogue may follow a won battle
};

Row<StageContent> ContentOf(StageType type);

// A screen that battles start from. It is told when it opens again after one.
class StageScreen {
 public:
  virtual ~StageScreen() = default;
  virtual void OnStageEnd(StageType type) = 0;
};

// The way back from a battle: the screen of the current stage's content.
void OpenStageScreen();

}  // namespace game
