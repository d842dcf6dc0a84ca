// The game.
#include <CLI/CLI.hpp>
#include <cstdio>
#include <exception>
#include <string>

#include "app/Gallery.h"
#include "app/Looks.h"

int main(int count, char** arguments) {
  CLI::App options("The game");
  std::string gallery;
  std::string only;
  options.add_option("--gallery", gallery, "Write a picture of each screen into this folder")->required();
  options.add_option("--only", only, "Only screens whose name contains this");
  CLI11_PARSE(options, count, arguments);
  try {
    game::AddLooks();
    return game::WriteGallery(gallery, only) == 0 ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
