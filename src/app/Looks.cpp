/*
 * Registers the blueprint folders: the art from the resources, then one folder per floor of the
 * source tree, where a floor without a folder is passed over.
 */
#include "app/Looks.h"

#include <filesystem>

#include "core/Folders.h"
#include "engine/base/Resources.h"
#include "engine/look/Blueprint.h"

namespace game {

void AddLooks() {
  for (const char* art : {"characters", "effects"}) engine::AddBlueprintFolder(engine::Resources::Folder() / art);
  for (const char* floor : {"ui", "battleview", "features", "standin", "app"}) {
    const auto folder = ProjectPath("src") / floor;
    if (std::filesystem::exists(folder)) engine::AddBlueprintFolder(folder);
  }
}

}  // namespace game
