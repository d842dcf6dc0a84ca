/*
 * Hands recorded battles to a ValidationService and prints the verdicts that come back. It queues
 * the battles of every mode first, counts them, and then polls until as many verdicts have
 * arrived. An exception on the way goes to the error stream and gives exit code 1.
 */
#include <CLI/CLI.hpp>
#include <chrono>
#include <iostream>
#include <string>
#include <thread>

#include "core/Folders.h"
#include "standin/ValidationService.h"
#include "tools/judge/RecordedBattles.h"

using namespace game;

int main(int argc, char** argv) {
  std::string folder = ProjectPath("tests/data/battle/recorded");
  std::string key = "try";
  int port = 0;
  CLI::App app(
      "Hands recorded battles out to validate_worker and shows its verdicts: to try the worker without the real "
      "service. Prints a settings file first. Ends when every battle has its verdict. The worker needs the tables with "
      "which the battles were fought: --data tests/data/battle.");
  app.add_option("folder", folder, "the battles");
  app.add_option("--key", key, "the access key that it asks for")->capture_default_str();
  app.add_option("--port", port, "a free one, when none is given")->check(CLI::Range(0, 65535));
  CLI11_PARSE(app, argc, argv);

  try {
    ValidationService service(key, port);
    // std::endl flushes, so the settings can be read through a pipe while the program goes on
    // waiting.
    std::cout << service.SettingsText() << std::endl;
    std::size_t open = 0;
    for (const auto& [mode, battles] : ReadRecordedBattles(folder)) {
      for (const std::string& battle : battles) service.HandOut(battle);
      open += battles.size();
    }
    while (open > 0) {
      for (const auto& verdict : service.TakeVerdicts()) {
        std::cout << verdict.Line() << std::endl;
        --open;
      }
      // Keeps the polling from using a full processor core.
      std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
  return 0;
}
