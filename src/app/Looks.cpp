#include "app/Looks.h"

#include <filesystem>

#include "engine/Blueprint.h"
#include "engine/base/Resources.h"

namespace game {

void AddLooks() {
  const auto content = engine::Resources::Folder();
  for (const char* cast : {"characters", "effects"}) engine::AddBlueprintFolder(content / cast);
  for (const char* floor : {"ui", "battleview", "features", "standin", "app"}) {
    const auto folder = content.parent_path() / "src" / floor;
    if (std::filesystem::exists(folder)) engine::AddBlueprintFolder(folder);
  }
}

}  // namespace game
