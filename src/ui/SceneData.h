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
  std::string sceneName;                   // the name of its blueprint
  OrderedMap<UIType, std::string> uiList;  // each screen's layer and blueprint: "Canvas/UIMain"
  List<std::string> initializeMethods;     // the names of its set-up steps, in order
};

using SceneTable = OrderedMap<SceneType, SceneData>;

// Throws DataError for what it cannot read, and AbsentError when an entry is missing.
SceneTable ReadSceneTable(std::string_view xml);

}  // namespace game
