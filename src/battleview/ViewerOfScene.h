#pragma once

#include <string_view>

#include "engine/Node.h"
#include "engine/Scene.h"
#include "engine/Weak.h"
#include "engine/look/Blueprint.h"

namespace game {

// The one viewer of this kind in the scene, made from its blueprint on first use.
template <class Viewer>
Viewer& ViewerOfScene(std::string_view blueprint) {
  static engine::Weak<Viewer> current;
  if (current) return *current;
  engine::Node& scene = *engine::Scene();
  const auto known = scene.GetAllBelow<Viewer>();
  current = known.empty() ? engine::Blueprint<Viewer>::Load(blueprint).Spawn(scene) : *known.front();
  return *current;
}

}  // namespace game
