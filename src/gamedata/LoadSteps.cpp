#include "gamedata/LogicDataManager.h"

namespace game {

// Apart from LogicDataManager.cpp, so that a program that loads only the tables of battles is built without the others.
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
