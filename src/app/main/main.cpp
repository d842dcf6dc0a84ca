// The game.
#include <CLI/CLI.hpp>
#include <cstdio>
#include <exception>
#include <string>

#include "app/Gallery.h"
#include "app/Looks.h"
#include "battleview/OpenBattle.h"

int main(int count, char** arguments) {
  CLI::App options("The game");
  std::string gallery;
  std::string only;
  game::BattleShow battle;
  options.add_option("--gallery", gallery, "Write a picture of each screen into this folder");
  options.add_option("--only", only, "Only screens whose name contains this");
  auto* battleOption = options.add_option("--battle", battle.Seed, "Straight into the fight of this number");
  options.add_option("--pictures", battle.Pictures,
                     "Write pictures of the fight into this folder; no window is opened");
  options.add_option("--every", battle.Every, "Frames between two pictures");
  options.add_option("--count", battle.Count, "Pictures of the fight");
  options.require_option(1, 0);
  CLI11_PARSE(options, count, arguments);
  try {
    if (*battleOption) return game::ShowBattle(battle), 0;
    game::AddLooks();
    return game::WriteGallery(gallery, only) == 0 ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
