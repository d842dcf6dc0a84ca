#include "gamedata/LogicDataManager.h"

#include <type_traits>

#include "core/Format.h"
#include "gamedata/Tables.h"

namespace game {

LogicDataManager::LogicDataManager() = default;
LogicDataManager::~LogicDataManager() = default;

namespace {

List<std::string> TextsOf(const TableSource& source, LogicDataTextLoader& loader, LoadedFrom from) {
  if (from == LoadedFrom::kRecordSets && !source.Bundle.empty()) return loader.LoadRecordSets(source);
  return {loader.LoadTextAsset(source.File)};
}

void Fill(LogicDataStorageBase& storage, const TableSource& source, LogicDataTextLoader& loader, LoadedFrom from) {
  try {
    storage.Load(TextsOf(source, loader, from), from);
  } catch (const std::exception& error) {
    throw DataError(Format("{0}: {1}", source.File, error.what()));
  }
}

}  // namespace

template <class Storage>
void LogicDataManager::AddSteps(List<LoadStep>& steps, Storage*& table) {
  const auto size = [&table] { return table ? table->Size() : 0; };
  steps.push_back({Storage::kSource,
                   [this, &table](LogicDataTextLoader& loader, LoadedFrom from) {
                     std::unique_ptr<Storage> fresh;
                     if constexpr (std::is_constructible_v<Storage, const LogicDataManager&>) {
                       fresh = std::make_unique<Storage>(*this);
                     } else {
                       fresh = std::make_unique<Storage>();
                     }
                     Fill(*fresh, Storage::kSource, loader, from);
                     table = fresh.get();
                     m_everLoaded.push_back(std::move(fresh));
                   },
                   size});
  if constexpr (requires { Storage::kSecondSource; }) {
    steps.push_back({Storage::kSecondSource,
                     [&table](LogicDataTextLoader& loader, LoadedFrom from) {
                       Fill(*Checked(table), Storage::kSecondSource, loader, from);
                     },
                     size});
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
