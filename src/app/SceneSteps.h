#pragma once

#include "engine/Task.h"
#include "ui/SceneManager.h"

namespace game {

// The set-up steps that the scene table names.
void SetUpLogin(StepDone done);
void SetUpMain(StepDone done);

// What both steps start, so that no error in a set-up leaves the cover up for ever. The error is logged, `afterError`
// tells the player, and when that has ended the set-up begins anew.
engine::Task SetUpUntilItWorks(engine::Task (*setUp)(), engine::Task (*afterError)(), StepDone done);

}  // namespace game
