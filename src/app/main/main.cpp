// The game.
#include <CLI/CLI.hpp>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <string>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "app/Looks.h"
#include "app/gallery/Gallery.h"
#include "battleview/OpenBattle.h"
#include "core/Error.h"
#include "engine/Screen.h"
#include "engine/WindowSize.h"
#include "engine/base/DataFolderLock.h"
#include "engine/base/Files.h"
#include "engine/base/LogFile.h"
#include "engine/base/Settings.h"
#include "features/campaign/story/DialogMain.h"

namespace {

// A side that nobody asked for follows the other one, or else the display.
void OpenWindow(engine::ScreenSetup screen) {
  const auto [width, height] = engine::WindowSizeHere();
  // On a display of 1920 x 1080, a height of 540 alone gives a width of 960. With neither side
  // given, the width is the display's, and the next line then arrives at the display's height.
  if (screen.Width == 0) screen.Width = screen.Height == 0 ? width : screen.Height * width / height;
  if (screen.Height == 0) screen.Height = screen.Width * height / width;
  engine::Screen::Create().Open(screen);
}

int Play(const engine::ScreenSetup& screen) {
  // The log lies in the data folder, so that folder must be settled before this call.
  engine::StartLog(engine::DataFolder() / "game.log");
  OpenWindow(screen);
  const game::Game game;
  engine::Screen::Instance()->Run();
  return 0;
}

// Returns the device to play on. Without one, the scenario gets a device of its own, since the player of the usual one
// is not new any more and would own nothing of it.
std::string PrepareScenario(const std::string& file, const std::string& device) {
  // Checked before anything is changed, so a refused scenario leaves the settings untouched.
  if (!engine::Settings::GetString("server").empty())
    throw game::DataError("A scenario is for the game's own server. Another one takes it with game_server --scenario.");
  // Stored as an absolute path, which holds even if the working directory changes.
  engine::Settings::Set("scenario", std::filesystem::absolute(file).string());
  // The name is built from the usual folder and the list: a folder "data" and a file "rich.plist"
  // give "data-rich". The same list therefore finds its device again on the next run.
  return device.empty() ? engine::DataFolder().string() + "-" + std::filesystem::path(file).stem().string() : device;
}

int PreviewDialogue(const engine::ScreenSetup& screen, game::StartType moment, int stage) {
  OpenWindow(screen);
  // No Game is built for a preview, so the looks are added here, before the dialogue opens.
  game::AddLooks();
  game::DialogMain::Open(moment, stage);
  engine::Screen::Instance()->Run();
  return 0;
}

}  // namespace

// Reads the options, settles the settings and the data folder, and then does one thing only. If
// several are asked for, the gallery goes before the dialogue, the dialogue before the fight, and
// the game is played when none of them is.
int main(int count, char** arguments) {
  CLI::App options("The game");
  // A side of 0 means that nobody asked for it; OpenWindow fills it in.
  engine::ScreenSetup screen{.Width = 0, .Height = 0, .HasWindow = true, .Title = "Halvenor"};
  std::vector<std::string> settings;
  std::string device;
  std::string scenario;
  std::string gallery;
  game::GalleryChoice pictures;
  game::BattleShow battle;
  std::pair<game::StartType, int> dialogue;
  options.add_option("--set", settings, "A value in place of that in content/client.plist: key=value");
  options.add_option("--device", device, "Folder of what this device remembers; a new one is a new player's");
  options.add_option("--scenario", scenario, "Property list of what a new player owns, on a device of the list's own")
      ->check(CLI::ExistingFile);
  options.add_option("--width", screen.Width, "Of the window; without a size it follows the display");
  options.add_option("--height", screen.Height);
  options.add_option("--gallery", gallery, "Write a picture of each screen into this folder");
  options.add_option("--only", pictures.Only, "Only screens whose name contains this");
  options.add_option("--form", pictures.Form, "Only the pictures of this device")
      ->check(CLI::IsMember({"phone", "tall", "tablet"}));
  options.add_option("--language", pictures.Language, "Of the pictures")
      ->check(CLI::IsMember({"en", "kr", "jp", "tw", "id", "th", "vi"}));
  // The option itself is kept, because it tells whether it was given at all, which the value alone
  // cannot.
  auto* dialogueOption =
      options.add_option("--dialogue", dialogue, "Only the dialogue of this moment and stage: 200 10101");
  auto* battleOption = options.add_option("--battle", battle.Seed, "Straight into the fight of this number");
  options.add_option("--pictures", battle.Pictures,
                     "Write pictures of the fight into this folder; no window is opened");
  options.add_option("--every", battle.Every, "Frames between two pictures");
  options.add_option("--count", battle.Count, "Pictures of the fight");
  // On a mistake, and also after --help, this macro returns from main with the exit code.
  CLI11_PARSE(options, count, arguments);
  try {
    // The settings come first, since PrepareScenario looks at "server", which may be among them.
    for (const std::string& setting : settings) engine::Settings::Set(setting);
    // Must run before the folder is set, as it derives the scenario's device from the usual one.
    if (!scenario.empty()) device = PrepareScenario(scenario, device);
    if (!device.empty()) engine::SetDataFolder(device);
    // The gallery plays on a device of its own.
    if (!gallery.empty()) return game::WriteGallery(gallery, pictures) == 0 ? 0 : 1;
    // Old files are moved only for the usual device, and before its folder is locked.
    if (device.empty()) engine::MoveOldDataFolder({engine::kPreferencesFile, engine::kDeviceKeyFile});
    // Held until the try block is left, so for as long as the preview, the fight or the game runs.
    const engine::DataFolderLock lock;
    if (*dialogueOption) return PreviewDialogue(screen, dialogue.first, dialogue.second);
    // The comma discards what ShowBattle may return and makes the exit code 0; a failure comes as
    // an exception.
    if (*battleOption) return game::ShowBattle(battle), 0;
    return Play(screen);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
