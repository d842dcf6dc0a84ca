/*
 * Fetches the texts of a table, lets its storage parse them, and offers the short load for
 * battles. The steps made by AddSteps come back to FillTable here.
 */
#include "gamedata/LogicDataManager.h"

#include "core/Format.h"

namespace game {

LogicDataManager::LogicDataManager() = default;
LogicDataManager::~LogicDataManager() = default;

namespace {

List<std::string> TextsOf(const TableSource& source, LogicDataTextLoader& loader, LoadedFrom from) {
  // A table without a bundle is read from its property list even when record sets are asked for;
  // Load is still told kRecordSets.
  if (from == LoadedFrom::kRecordSets && !source.Bundle.empty()) return loader.LoadRecordSets(source);
  List<std::string> texts;
  texts.push_back(loader.LoadTextAsset(source.File));  // a list in braces would copy the whole text
  return texts;
}

}  // namespace

void FillTable(LogicDataStorageBase& storage, const TableSource& source, LogicDataTextLoader& loader, LoadedFrom from) {
  try {
    storage.Load(TextsOf(source, loader, from), from);
  } catch (const std::exception& error) {
    // With the file "GameConstants" and the error "no row" this gives "GameConstants: no row".
    throw DataError(Format("{0}: {1}", source.File, error.what()));
  }
}

// Keeps the order of DESIGN_TABLES, since a table may read earlier ones.
void LogicDataManager::LoadBattleTables(LogicDataTextLoader& loader) {
  List<LoadStep> steps;
  AddSteps(steps, m_GameConstantsDataStorage);
  AddSteps(steps, m_SkillDataStorage);
  AddSteps(steps, m_StageInfoDataStorage);
  AddSteps(steps, m_FacilityResearchDataStorage);
  AddSteps(steps, m_CharacterDataStorage);
  AddSteps(steps, m_StatusDataStorage);
  AddSteps(steps, m_CharacterStrengthenDataStorage);
  AddSteps(steps, m_CharacterLevelDataStorage);
  AddSteps(steps, m_ItemDataStorage);
  AddSteps(steps, m_ItemStatusDataStorage);
  AddSteps(steps, m_ItemStrengthenDataStorage);
  AddSteps(steps, m_PassiveDataStorage);
  AddSteps(steps, m_BuffDataStorage);
  AddSteps(steps, m_EncyclopediaDataStorage);
  AddSteps(steps, m_SynergyDataStorage);
  AddSteps(steps, m_StageMonsterDataStorage);
  // A step that throws ends the loop; tables loaded before it stay replaced.
  for (const LoadStep& step : steps) step.Run(loader, LoadedFrom::kPropertyList);
}

}  // namespace game
