#include "gamedata/LogicDataManager.h"

#include "core/Format.h"

namespace game {

LogicDataManager::LogicDataManager() = default;
LogicDataManager::~LogicDataManager() = default;

namespace {

List<std::string> TextsOf(const TableSource& source, LogicDataTextLoader& loader, LoadedFrom from) {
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
    throw DataError(Format("{0}: {1}", source.File, error.what()));
  }
}

List<LogicDataManager::LoadStep> LogicDataManager::LoadSteps() {
  List<LoadStep> steps;
#define ADD_STEPS(Storage) AddSteps(steps, m_##Storage);
  DESIGN_TABLES(ADD_STEPS)
#undef ADD_STEPS
  return steps;
}

void LogicDataManager::LoadLogicData(LogicDataTextLoader& loader, LoadedFrom from) {
  for (const LoadStep& step : LoadSteps()) step.Run(loader, from);
}

}  // namespace game
