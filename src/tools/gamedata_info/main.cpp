// gamedata_info FOLDER: loads the property lists of a folder as a login does and says what they hold, and everything
// that is wrong with them. Ends with 1 when something is.
#include <cstdio>
#include <exception>

#include "gamedata/TextFileDataLoader.h"

int main(int argc, char** argv) {
  if (argc != 2) {
    std::fputs("usage: gamedata_info FOLDER\n", stderr);
    return 2;
  }
  game::LogicDataManager& data = game::LogicDataManager::Create();
  game::TextFileDataLoader loader(argv[1]);
  int failed = 0;
  for (const auto& step : data.LoadSteps()) {
    try {
      step.Run(loader, game::LoadedFrom::kRecordSets);
      std::printf("%-32s %6zu\n", std::string(step.Source.File).c_str(), step.Size());
    } catch (const std::exception& error) {
      ++failed;
      std::printf("%s\n", error.what());
    }
  }
  if (failed > 0) std::printf("%d tables cannot be used.\n", failed);
  return failed > 0 ? 1 : 0;
}
