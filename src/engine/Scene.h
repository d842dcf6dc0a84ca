#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/Node.h"

namespace engine {

// How a set-up step tells how far it is: (false, share) on the way, (true, anything) once at its end.
using StepDone = std::function<void(bool done, float progress)>;

// Base of the component that sets a scene up. The scene table names its steps; each is a method of the class:
//   MainSceneMaster::MainSceneMaster() { AddStep("SceneInitialize", &MainSceneMaster::SceneInitialize); }
class SceneSteps : public Component {
 public:
  bool Has(std::string_view step) const { return m_steps.contains(step); }
  // Throws DataError for a step that it lacks.
  void Run(std::string_view step, StepDone done);

 protected:
  template <class T>
  void AddStep(std::string name, void (T::*method)(StepDone)) {
    m_steps[std::move(name)] = [this, method](StepDone done) { (static_cast<T*>(this)->*method)(std::move(done)); };
  }

 private:
  std::map<std::string, std::function<void(StepDone)>, std::less<>> m_steps;
};

// Removes the scene before and builds this one from its blueprint. What shall outlive it lies beside the scene, on the
// root: node.SetParent(Frames().Root()). Throws DataError when the file is faulty or no node of it has these steps.
Node& OpenScene(std::string_view blueprint, const std::vector<std::string>& steps = {});
// Empty before the first one. Paths of the game begin below it: Scene()->Find("Canvas/UIMain").
Checked<Node> Scene();

}  // namespace engine
