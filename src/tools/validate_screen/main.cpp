/*
 * Starts the battle judge in a window or, with --picture, lets a scripted Person press its button
 * and take a picture at the end. Before either, main reads the options, locks the data folder,
 * starts the log and stores the server. An exception after the options are read is printed to the
 * error stream and gives exit code 1.
 */
#include <CLI/CLI.hpp>
#include <exception>
#include <iostream>
#include <string>

#include "engine/Person.h"
#include "engine/Screen.h"
#include "engine/base/DataFolderLock.h"
#include "engine/base/LogFile.h"
#include "engine/base/Settings.h"
#include "tools/operator/OperatorScreen.h"

using namespace game;

namespace {

constexpr const char* kHelp =
    R"(The window of validate_worker: plays reported battles again and tells the validation service whether they are true.

It reads the worker's settings file (an example is src/tools/validate_worker/validateRequestURL.txt) and judges by the
design data that this build has packed. From the environment come the service's access key, VALIDATE_API_KEY, and what
the fields of the sign-in hold at first, VALIDATE_ID and VALIDATE_PASSWORD. Judging needs no sign-in.)";

void OpenWindow(const std::string& settings) {
  engine::Screen::Create().Open({.Width = 450, .Height = 800, .HasWindow = true, .Title = "Battle judge"});
  // A local that lives until Run has returned, so the operator's screen is there for the whole
  // loop.
  const OperatorScreen screen(settings);
  engine::Screen::Instance()->Run();
}

void TakePicture(const std::string& settings, const std::string& file) {
  constexpr float kMostSeconds = 600;
  engine::Person person;
  const OperatorScreen screen(settings);
  // The tap has to wait until the sign of loading is gone.
  person.WaitFor([&] { return !person.Sees("m_loading"); }, kMostSeconds);
  person.Tap("m_validateOnButton");
  // Either of two states ends the judging: the master waits, or the start button can be seen
  // again.
  const auto isDone = [&] { return screen.Master().IsWaiting() || person.Sees("m_validateOnButton"); };
  person.WaitFor(isDone, kMostSeconds);
  person.Shot(file);
}

}  // namespace

int main(int argc, char** argv) {
  std::string settings = "validateRequestURL.txt";
  std::string server;
  std::string picture;
  CLI::App app(kHelp);
  app.add_option("--settings", settings, "the settings file")->capture_default_str();
  app.add_option("--server", server, "the game server for the sign-in, such as http://127.0.0.1:8080");
  app.add_option("--picture", picture, "open no window: judge until no battle is left, then write a picture here");
  // The macro itself returns from main after --help or a wrong option, so nothing below runs then.
  CLI11_PARSE(app, argc, argv);
  try {
    // The data folder is named after the program, so the sign-in never replaces the account of the game.
    const engine::DataFolderLock lock;
    // The lock above is held to the end of this block, and so for the whole run of either mode.
    engine::StartLog();
    engine::Settings::Set("server", server);
    picture.empty() ? OpenWindow(settings) : TakePicture(settings, picture);
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
  return 0;
}
