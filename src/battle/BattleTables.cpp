#include "battle/BattleTables.h"

#include <algorithm>
#include <array>

namespace game::battle {
namespace {

constexpr std::array<std::string_view, 16> kTables{"BuffData",
                                                   "CharacterDataModified",
                                                   "CharacterLevelDataModified",
                                                   "CharacterStrengthenDataModified",
                                                   "EncyclopediaData",
                                                   "FacilityResearchData",
                                                   "GameConstants",
                                                   "ItemDataModified",
                                                   "ItemStatusDataModified",
                                                   "ItemStrengthenDataModified",
                                                   "PassiveData",
                                                   "SkillData",
                                                   "StageInfoDataModified",
                                                   "StageMonsterDataModified",
                                                   "StatusDataModified",
                                                   "SynergyData"};

}  // namespace

std::string BattleTableLoader::LoadTextAsset(std::string_view name) {
  const bool isRead = std::find(kTables.begin(), kTables.end(), name) != kTables.end();
  return isRead ? TextFileDataLoader::LoadTextAsset(name) : "<plist><dict/></plist>";
}

std::unique_ptr<LogicDataManager> LoadBattleTables(const std::string& folder) {
  auto data = std::make_unique<LogicDataManager>();
  BattleTableLoader loader(folder);
  data->LoadLogicData(loader);
  return data;
}

}  // namespace game::battle
