/*
 * Turns the scene table's property list into a SceneTable keyed by the numbers of SceneType, with
 * each scene's screens keyed by those of UIType. A DataError on the way gets the table's name in
 * front.
 */
#include "ui/SceneData.h"

#include "core/Error.h"
#include "core/Numbers.h"
#include "core/PList.h"

namespace game {
namespace {

template <class Enum>
Enum ReadNumber(const std::string& key) {
  const auto number = ParseInt(key);
  if (!number) throw DataError("the scene table counts by numbers, not by " + key);
  // The cast does not check that the enum names this number, so an unknown one becomes a key that
  // no named value finds.
  return static_cast<Enum>(*number);
}

SceneData ReadScene(const PList& record) {
  SceneData scene;
  scene.sceneName = record.At("sceneName").AsText();
  for (const auto& [type, path] : record.At("uiList").AsDict())
    scene.uiList.Add(ReadNumber<UIType>(type), path.AsText());
  for (const PValue& step : record.At("initializeMethods").AsList()) scene.initializeMethods.push_back(step.AsText());
  return scene;
}

}  // namespace

SceneTable ReadSceneTable(std::string_view xml) {
  SceneTable scenes;
  try {
    for (const auto& [type, record] : PList::FromText(xml)) {
      const auto number = ReadNumber<SceneType>(type);
      scenes.Add(number, ReadScene(record.AsDict()));
    }
  } catch (const DataError& error) {
    throw DataError(std::string("Scene.xml: ") + error.what());
  }
  return scenes;
}

}  // namespace game
