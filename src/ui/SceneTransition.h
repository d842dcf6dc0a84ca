#pragma once

#include "engine/Component.h"
#include "engine/Task.h"

namespace game {

// Lies over everything while one scene gives way to the next. This one covers nothing and takes no time; the kinds that
// do are in SceneTransition.cpp, and each look names its own.
class SceneTransition : public engine::Component {
 public:
  // The next scene is loaded when this has ended.
  virtual engine::Task Cover() { co_return; }
  virtual engine::Task Uncover() { co_return; }
  virtual void SetProgressValue(float /*progress*/) {}
};

}  // namespace game
