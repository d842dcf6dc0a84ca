/*
 * Repeats a scene's set-up until it ends without an exception, and only then reports it as done.
 */
#include "app/SceneSteps.h"

#include <exception>
#include <string>

#include "core/Log.h"

namespace game {

engine::Task SetUpUntilItWorks(engine::Task (*setUp)(), engine::Task (*afterError)(), StepDone done) {
  while (true) {
    try {
      co_await setUp();
      break;
    } catch (const std::exception& error) {
      LogError(std::string("the scene cannot be set up: ") + error.what());
    }
    // This stands behind the handler because C++ allows no co_await inside a catch block.
    co_await afterError();
  }
  done(true, 1);
}

}  // namespace game
