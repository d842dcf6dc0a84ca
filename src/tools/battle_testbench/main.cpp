/*
 * Runs battles on a test bench, either in a window or by tapping through them itself and saving
 * five pictures. main starts from the sample files, lets the options replace them, and chooses the
 * way by whether a picture folder was given. An exception from either way ends in the same
 * handler, which prints its text and returns 1.
 */
#include <CLI/CLI.hpp>
#include <exception>
#include <filesystem>
#include <iostream>

#include "battleview/BattleViewer.h"
#include "engine/Person.h"
#include "engine/base/LogFile.h"
#include "tools/testbench/TestBench.h"

using namespace game;

namespace {

constexpr const char* kHelp =
    R"(Stages any battle and shows it: the teams of a test table, random teams, a guild hunt's boss, or a logged battle.

It talks to no server. The table and the log are read anew for each battle, and so are the design data's skills,
characters, buffs, passives and texts; a change of any other table needs a build.)";

void OpenWindow(const BenchFiles& files) {
  engine::Screen::Create().Open({.Width = 1050, .Height = 800, .HasWindow = true, .Title = "Battle test bench"});
  // The bench is a named local so that it lives until Run returns.
  const TestBench bench(files);
  engine::Screen::Instance()->Run();
}

void Watch(engine::Person& person, const char* button, const std::filesystem::path& picture) {
  constexpr float kSeconds = 9;
  person.Tap(button);
  person.Wait(kSeconds);
  person.Shot(picture);
  // An error shown on the screen becomes an exception, so the run ends with exit code 1. The
  // picture is taken first and shows the failed state.
  if (person.Sees("m_errorText")) throw DataError(person.Find("m_errorText").Get<Label>()->GetText());
}

void TakePictures(const BenchFiles& files, const std::filesystem::path& folder) {
  constexpr float kLongestBattle = 200;
  engine::Person person(TestBench::FullScreen());
  const TestBench bench(files);
  person.NextFrame();
  Watch(person, "Start a battle", folder / "table.png");
  // The report belongs to a finished battle, and the 9 seconds in Watch may end before that, so
  // this waits for the state itself, with kLongestBattle as the limit.
  person.WaitFor([] { return Battles().Manager().State == battle::BattleManagerState::AfterBattle; }, kLongestBattle);
  Watch(person, "Report", folder / "report.png");
  person.Tap("m_bossBattleTestToggle");
  Watch(person, "Start a battle", folder / "boss.png");
  person.Tap("m_allRandomCharacterMode");
  Watch(person, "Start a battle", folder / "random.png");
  Watch(person, "Replay the log", folder / "replay.png");
}

}  // namespace

int main(int argc, char** argv) {
  // Filled before the options are declared, because capture_default_str puts the values of that
  // moment into the help text.
  BenchFiles files = TestBench::SampleFiles();
  std::filesystem::path pictures;
  CLI::App app(kHelp);
  app.add_option("--table", files.Table, "the test table")->capture_default_str();
  app.add_option("--log", files.Log, "the logged battle")->capture_default_str();
  app.add_option("--design", files.DesignData, "folder of the design data that is reloaded")->capture_default_str();
  app.add_option("--pictures", pictures, "open no window: write a picture of each kind of battle into this folder");
  CLI11_PARSE(app, argc, argv);
  try {
    engine::StartLog();
    pictures.empty() ? OpenWindow(files) : TakePictures(files, pictures);
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
  return 0;
}
