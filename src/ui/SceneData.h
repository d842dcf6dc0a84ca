#pragma once

#include <string>
#include <string_view>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "ui/SceneType.h"
#include "ui/UIType.h"

namespace game {

// One scene of content/LogicData/Scene.xml.
struct SceneData {
  std::string sceneName;                   // its blueprint
  OrderedMap<UIType, std::string> uiList;  // where each of its screens lies
  List<std::string> initializeMethods;     // its set-up steps, in order
};

using SceneTable = OrderedMap<SceneType, SceneData>;

// Throws DataError when something is missing or stands there twice.
SceneTable ReadSceneTable(std::string_view xml);

}  // namespace game
