/*
 * Replaces the skill, character, buff and passive tables with fresh ones read from their record
 * sets. All four are read before the first is swapped, so a read that throws leaves the old tables
 * in place.
 */
#include <memory>
#include <utility>

#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/PassiveData.h"
#include "gamedata/tables/SkillData.h"

namespace game {
namespace {

template <class Storage>
std::unique_ptr<Storage> ReadTable(LogicDataTextLoader& loader) {
  auto table = std::make_unique<Storage>();
  FillTable(*table, Storage::kSource, loader, LoadedFrom::kRecordSets);
  return table;
}

}  // namespace

void LogicDataManager::ReloadCharacterDatas(LogicDataTextLoader& loader) {
  auto skills = ReadTable<game::SkillDataStorage>(loader);
  auto characters = ReadTable<game::CharacterDataStorage>(loader);
  auto buffs = ReadTable<game::BuffDataStorage>(loader);
  auto passives = ReadTable<game::PassiveDataStorage>(loader);

  const auto replace = [this](auto*& table, auto& fresh) {
    // The old table is dropped by its address, so this must come before the pointer changes. Rows
    // taken from it must not be used afterwards.
    std::erase_if(m_everLoaded, [table](const auto& kept) { return kept.get() == table; });
    // Taken before the move below, which empties fresh.
    table = fresh.get();
    m_everLoaded.push_back(std::move(fresh));
  };
  replace(m_SkillDataStorage, skills);
  replace(m_CharacterDataStorage, characters);
  replace(m_BuffDataStorage, buffs);
  replace(m_PassiveDataStorage, passives);
}

}  // namespace game
