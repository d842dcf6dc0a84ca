/*
 * Runs a ValidateWorker until an interrupt comes. After the options, main sets up the signals,
 * loads the battle tables and the settings, and then alternates between one cycle of the worker
 * and the wait which that cycle asks for. SIGHUP only raises a flag that the loop looks at between
 * cycles, so the settings do not change while a battle is judged.
 */
#include <signal.h>
#include <unistd.h>

#include <CLI/CLI.hpp>
#include <chrono>
#include <exception>
#include <iostream>
#include <string>
#include <thread>

#include "battle/BattleTables.h"
#include "core/Format.h"
#include "core/Numbers.h"
#include "engine/base/Resources.h"
#include "tools/Interrupt.h"
#include "tools/validation/ValidateWorker.h"

using namespace game;

namespace {

constexpr const char* kHelp =
    R"(Plays reported battles again and tells the validation service whether the reports are true.

It runs until it is interrupted: once ends it after the battle at hand, twice at once. SIGHUP reads the settings again;
after a mistake in them it prints a red line and goes on with those in force.
Several workers may run side by side. Addresses and limits stand in the settings file; the sources have an example,
src/tools/validate_worker/validateRequestURL.txt. The service's access key comes from VALIDATE_API_KEY.

A line for each battle that was played again: "UID : 17 - [Chapter] - SUCCESS". The program ends with 0 when it was
interrupted, and with 1 when it cannot start.)";

// A signal handler may write just a few kinds of objects, and this is one of them; the reading of
// the file is left to the loop.
volatile sig_atomic_t s_isOutdated = 0;

void Listen() {
  Interrupt::Listen();
  // The braces zero the flags and the mask, which sigaction would otherwise read uninitialised.
  struct sigaction refresh {};
  refresh.sa_handler = [](int) { s_isOutdated = 1; };
  sigaction(SIGHUP, &refresh, nullptr);
}

// Sleeps in slices of 50 ms, so an interrupt is noticed soon and not only after the whole span. A
// span of zero returns at once. SIGHUP does not shorten the wait.
void Wait(TimeSpan span) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(span.Seconds());
  while (!Interrupt::HasCome() && std::chrono::steady_clock::now() < end) {
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
  }
}

void Print(ValidateWorker::Tone tone, std::string_view line) {
  static const bool isTerminal = isatty(STDOUT_FILENO) == 1;
  // The tone's value is the index, so the order must be that of the members of Tone. Colours go to
  // a terminal alone, which keeps files and pipes free of control codes.
  static constexpr std::string_view kColours[]{"\x1b[32m", "\x1b[31m", "\x1b[33m", "\x1b[35m"};
  if (isTerminal) {
    std::cout << kColours[static_cast<int>(tone)] << line << "\x1b[0m" << std::endl;
  } else {
    std::cout << line << std::endl;
  }
}

}  // namespace

int main(int argc, char** argv) {
  WorkerSettings settings;
  std::string file = "validateRequestURL.txt";
  std::string folder;
  CLI::App app(kHelp);
  app.add_option("--settings", file, "the settings file")->capture_default_str();
  app.add_option("--data", folder, "folder of the design data; that of the program, when none is given");
  app.add_flag("--detail", settings.Rules.CheckDetail, "compare damage and HP too, not the winner alone");
  app.add_flag("--pvp", settings.Rules.IncludeArena, "play arena battles again as well");
  app.add_flag("--hunt-hack", settings.Rules.CheckHunt, "refuse guild hunts that cannot be");
  app.add_flag("--hunt-detail", settings.Rules.CheckHuntDetail,
               "with --hunt-hack: compare damage and HP of the others");
  CLI11_PARSE(app, argc, argv);

  // Done before the loading, so that an interrupt during it keeps the loop from starting.
  Listen();
  try {
    if (folder.empty()) folder = (engine::Resources::Folder() / "LogicData").string();
    const auto data = battle::LoadBattleTables(folder);
    settings = ReadSettings(settings, file);
    // Without a version file the line is left out and the worker runs all the same.
    if (const auto version = engine::Resources::Read("Version.txt")) {
      std::cout << Format("Version : {0}", Trim(*version)) << std::endl;
    }

    ValidateWorker worker(*data, settings, Print);
    while (!Interrupt::HasCome()) {
      if (s_isOutdated) {
        // Cleared before the reading, so a SIGHUP that arrives meanwhile leads to another one.
        s_isOutdated = 0;
        worker.RefreshSettings(file);
      }
      Wait(worker.RunCycle());
    }
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
  return 0;
}
