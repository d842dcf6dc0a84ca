#pragma once

#include "ui/SceneManager.h"

namespace game {

// The set-up steps that the scene table names.
void SetUpLogin(StepDone done);
void SetUpMain(StepDone done);

}  // namespace game
