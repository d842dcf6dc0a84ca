/*
 * Replaces the present scene's node below the root and remembers it only by a weak handle.
 */
#include "engine/Scene.h"

#include "engine/FrameLoop.h"
#include "engine/draw/Spreading.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

Weak<Node>& Current() {
  static Weak<Node> scene;
  return scene;
}

}  // namespace

Node& OpenScene(std::string_view blueprint) {
  const auto look = Blueprint<>::Load(blueprint);
  // The blueprint is loaded by now, so a failed load leaves the old scene standing.
  if (Current()) Current()->Destroy();
  Node& scene = look.Spawn(Frames().Root());
  Current() = scene;
  PaintNextFrameWhole();
  return scene;
}

Checked<Node> Scene() { return Current().Get(); }

}  // namespace engine
