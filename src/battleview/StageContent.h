#pragma once

#include "core/Ref.h"
#include "core/Row.h"
#include "gamedata/Enums.h"
#include "net/client/Call.h"
#include "ui/UIType.h"

namespace protocol {
struct DeckInfo;
struct RewardResultInfo;
}  // namespace protocol

namespace game {

// What belongs to a kind of stage: how the server is asked for a battle and told of its end, which dialogues come on
// the way, and which screen it is left for. A kind without a row has no battle of its own yet. All functions are about
// the current stage, and call back when their request and their dialogue have ended.
struct StageContent {
  game::StageType StageType;
  void (*Start)(const Ref<protocol::DeckInfo>& deck, Call<int> onSeed);
  void (*Finish)(bool isWin, Call<Ref<protocol::RewardResultInfo>> done);
  UIType Screen;
  // Plays the dialogue between the result screen of a win and `Screen`. A kind without a story has none.
  void (*AfterWonResult)(Call<> then) = nullptr;
  // Fetches what `Screen` shows anew before the result screen is left, for a kind without a dialogue there.
  void (*RefreshScreenData)(Call<> then) = nullptr;
};

Row<StageContent> ContentOf(StageType type);

// A screen from which battles start. It is told when it opens again after one, so that it can show what it showed
// before.
class StageScreen {
 public:
  virtual ~StageScreen() = default;
  virtual void OnStageEnd(StageType type) = 0;
};

// The ways back from a battle or its preparation: to a screen that it began from, or that of the current stage's
// content.
void ReturnTo(UIType screen);
void OpenStageScreen();
// Opens the party screen for another try, after `leave` has closed the battle or its result. When a new day has begun
// it asks for a login instead, because that would undo the new party.
void TryStageAgain(const Call<>& leave);

// Runs `leave`, after a question when some of several parties have won: leaving the stage forgets their wins.
void ConfirmLeavingStage(Call<> leave);

}  // namespace game
