#include "engine/Scene.h"

#include <algorithm>

#include "core/Error.h"
#include "engine/Blueprint.h"
#include "engine/FrameLoop.h"

namespace engine {
namespace {

Weak<Node>& Current() {
  static Weak<Node> scene;
  return scene;
}

void CheckSteps(const Node& scene, const std::vector<std::string>& steps) {
  const auto masters = scene.GetAllBelow<SceneSteps>();
  for (const std::string& step : steps) {
    const auto has = [&step](const SceneSteps* master) { return master->Has(step); };
    if (std::none_of(masters.begin(), masters.end(), has)) {
      throw game::DataError("the scene " + scene.Name() + " has no set-up step " + step);
    }
  }
}

}  // namespace

void SceneSteps::Run(std::string_view step, StepDone done) {
  const auto found = m_steps.find(step);
  if (found == m_steps.end()) throw game::DataError(GetNode().Path() + " has no set-up step " + std::string(step));
  found->second(std::move(done));
}

Node& OpenScene(std::string_view blueprint, const std::vector<std::string>& steps) {
  const auto look = Blueprint<>::Load(blueprint);
  if (Current()) Current()->Destroy();
  Node& scene = look.Spawn(Frames().Root());
  Current() = scene;
  CheckSteps(scene, steps);
  return scene;
}

Checked<Node> Scene() { return Current().Get(); }

}  // namespace engine
