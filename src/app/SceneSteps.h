#pragma once

#include "ui/SceneManager.h"

namespace game {

// The set-up steps that the scene table names.
void SetUpLogin(StepDone done);
void SetUpMain(StepDone done);

// For Scenes().OnSceneLoaded: the login scene begins without waiting requests.
void ForgetRequestsAtLogin(SceneType loaded);

}  // namespace game
