/*
 * Asks StageManager for a text key and a number and formats them into the name; an empty key skips
 * the lookup.
 */
#include "ui/kit/NameOfStage.h"

#include "player/StageManager.h"
#include "shell/StringBagStorage.h"

namespace game {

std::string NameOfStage(const StageInfoData& stage) {
  const StageName name = StageManager::GetStageName(stage);
  return name.Key.empty() ? std::string() : Texts().GetString(name.Key, name.Number);
}

}  // namespace game
