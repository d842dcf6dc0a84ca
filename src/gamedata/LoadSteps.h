/*
 * Builds the load steps of one table without running them. The first step fills a new object and
 * only then points the manager at it, so a failed load keeps the old table. A second source is
 * read into that same object, so its step must come later. The steps refer to the manager's own
 * pointer and must not outlive the manager.
 */
#pragma once

#include <memory>
#include <type_traits>

#include "core/Error.h"
#include "gamedata/LogicDataManager.h"

namespace game {

template <class Storage>
void LogicDataManager::AddSteps(List<LoadStep>& steps, Storage*& table) {
  const auto size = [&table] { return table ? table->Size() : 0; };
  steps.push_back({Storage::kSource,
                   [this, &table](LogicDataTextLoader& loader, LoadedFrom from) {
                     std::unique_ptr<Storage> fresh;
                     // A table that takes the manager can look up others while it is built.
                     if constexpr (std::is_constructible_v<Storage, const LogicDataManager&>) {
                       fresh = std::make_unique<Storage>(*this);
                     } else {
                       fresh = std::make_unique<Storage>();
                     }
                     FillTable(*fresh, Storage::kSource, loader, from);
                     table = fresh.get();
                     m_everLoaded.push_back(std::move(fresh));
                   },
                   size});
  if constexpr (requires { Storage::kSecondSource; }) {
    steps.push_back({Storage::kSecondSource,
                     [&table](LogicDataTextLoader& loader, LoadedFrom from) {
                       FillTable(*Checked(table), Storage::kSecondSource, loader, from);
                     },
                     size});
  }
}

}  // namespace game

// One line in the source of each table. The steps are made there, since all tables in one file take half a minute to
// compile.
#define ADD_LOAD_STEPS(Storage) template void LogicDataManager::AddSteps(List<LoadStep>&, game::Storage*&)
