/*
 * Runs a game server in the foreground and lets its console order faults for coming requests. main
 * fills the settings from the command line, and Run starts the server and, when a key is given,
 * the validation service. ObeyUntilTheEnd then waits in a single poll loop for signals, console
 * lines and, with judges, a short timeout. In that loop reported battles go from the server to the
 * judges, and verdicts go to standard output. SIGINT and SIGTERM have to be blocked before the
 * server is constructed.
 */
#include <poll.h>
#include <sys/signalfd.h>
#include <unistd.h>

#include <CLI/CLI.hpp>
#include <array>
#include <csignal>
#include <iostream>
#include <map>
#include <optional>
#include <sstream>
#include <string>
#include <vector>

#include "core/Folders.h"
#include "core/Format.h"
#include "core/Numbers.h"
#include "engine/base/Files.h"
#include "standin/GameServer.h"
#include "standin/ValidationService.h"

using namespace game;

namespace {

using Kind = GameServer::Fault::Kind;

constexpr auto kAccountsFile = "accounts.data";
constexpr auto kCommands = R"(Commands, each for the next request:
  refuse NUMBER   answer with this error
  lose            break the connection before the request is handled
  drop, cut, garble, repeat
                  handle it, then lose the answer, send half of it, spoil it, or handle it twice
  forget          forget the session
  delay SECONDS   answer late
  quit)";

// "delay" has no kind of its own: it is kNone with the Delay of the fault filled in.
const std::map<std::string, Kind, std::less<>> kFaults{
    {"refuse", Kind::kRefuse}, {"lose", Kind::kLose},     {"drop", Kind::kDrop},          {"cut", Kind::kCut},
    {"garble", Kind::kGarble}, {"repeat", Kind::kRepeat}, {"forget", Kind::kDropSession}, {"delay", Kind::kNone}};

// Reads a word and perhaps a number: "delay 3" gives kNone with a Delay of three seconds. The
// result is empty for an unknown word and for a number that is needed but unreadable or negative.
// Anything after the second word is ignored.
std::optional<GameServer::Fault> ParseFault(const std::string& line) {
  std::istringstream in(line);
  std::string word;
  std::string number;
  in >> word >> number;
  const auto kind = kFaults.find(word);
  if (kind == kFaults.end()) return {};
  const auto value = ParseInt(number);
  GameServer::Fault fault{.What = kind->second};
  // The other words take no number, so "drop 5" means the same as "drop".
  if (word != "refuse" && word != "delay") return fault;
  if (!value || *value < 0) return {};
  if (word == "delay") fault.Delay = std::chrono::seconds(*value);
  if (word == "refuse") fault.Error = static_cast<protocol::RequestErrorType>(*value);
  // The cast accepts any number, so membership is tested afterwards. A number that is no
  // RequestErrorType gives no fault, and the console answers with the list of commands.
  return word == "refuse" && !protocol::IsMember(fault.Error) ? std::nullopt : std::optional(fault);
}

// Carries out one line of the console. Returns false when it asks for the end of the program.
bool Obey(GameServer& server, const std::string& line) {
  // A line without a fault, such as "help", prints the commands; an empty one does nothing.
  if (const auto fault = ParseFault(line)) {
    server.Next(*fault);
  } else if (!line.empty() && line != "quit") {
    std::cout << kCommands << std::endl;
  }
  return line != "quit";
}

// The console is read without a stream, whose buffer would hide waiting lines from poll().
class Console {
 public:
  // Returns the lines that are complete by now. Call it when poll() has found something to read.
  std::vector<std::string> ReadLines() {
    std::array<char, 4096> buffer{};
    // The result is 0 at the end of the input and -1 on an error. Both close the console.
    const ssize_t size = read(STDIN_FILENO, buffer.data(), buffer.size());
    m_isOpen = size > 0;
    // The newline at the end completes a last line that had none. If nothing was left over, it
    // makes one empty line, which Obey ignores.
    m_unfinished += m_isOpen ? std::string(buffer.data(), static_cast<std::size_t>(size)) : "\n";
    std::vector<std::string> lines;
    // A line may arrive in pieces: "drop\nqu" gives "drop" and keeps "qu", and a following "it\n"
    // then gives "quit".
    for (auto end = m_unfinished.find('\n'); end != std::string::npos; end = m_unfinished.find('\n')) {
      lines.push_back(m_unfinished.substr(0, end));
      m_unfinished.erase(0, end + 1);
    }
    return lines;
  }
  bool IsOpen() const { return m_isOpen; }

 private:
  std::string m_unfinished;
  bool m_isOpen = true;
};

// Prints whichever verdicts are there by now; they need not belong to the battles handed out in
// the same call.
void PassOnReports(GameServer& server, ValidationService& judges) {
  for (const auto& exchange : server.TakeExchanges()) {
    for (const std::string& battle : exchange.Battles) judges.HandOut(battle);
  }
  for (const auto& verdict : judges.TakeVerdicts()) std::cout << "Battle " << verdict.Line() << std::endl;
}

// Carries out commands until a signal or one of them ends the program, which may have no console.
void ObeyUntilTheEnd(GameServer& server, ValidationService* judges, const sigset_t& ends) {
  constexpr int kPassOnPause = 200;  // milliseconds
  Console console;
  // Blocked signals stay pending, and signalfd turns that into something poll can wait for beside
  // the console.
  pollfd events[] = {{.fd = signalfd(-1, &ends, 0), .events = POLLIN}, {.fd = STDIN_FILENO, .events = POLLIN}};
  // Without judges the wait has no limit. With them poll returns at least about five times a
  // second, so that verdicts appear while nobody types. The signal is not read, since its arrival
  // alone ends the loop.
  while (poll(events, 2, judges ? kPassOnPause : -1) >= 0 && events[0].revents == 0) {
    if (judges) PassOnReports(server, *judges);
    if (events[1].revents == 0) continue;
    for (const std::string& line : console.ReadLines()) {
      if (!Obey(server, line)) return;
    }
    // poll skips a negative descriptor and sets its revents to 0. An ended input would otherwise
    // count as ready at once, and the loop would spin.
    if (!console.IsOpen()) events[1].fd = -1;
  }
}

int Run(const GameServer::Settings& settings, const std::string& judgesKey) {
  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  // New threads inherit this mask. A thread without it could receive the signal, whose default
  // action ends the process before the loop can return.
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // the server's threads take this over

  GameServer server(settings);
  std::cout << Format(
                   "The game server answers at {0}\nAccounts: {1}\nCtrl+C ends it; \"help\" tells what can go wrong.",
                   server.Url("/"), settings.Accounts.string())
            << std::endl;
  std::optional<ValidationService> judges;
  if (!judgesKey.empty()) {
    std::cout << "\nSettings for validate_worker:\n" << judges.emplace(judgesKey).SettingsText() << std::flush;
  }
  ObeyUntilTheEnd(server, judges ? &*judges : nullptr, ends);
  return 0;
}

}  // namespace

int main(int argc, char** argv) {
  const std::string content = ProjectPath("content");
  GameServer::Settings settings{.Port = 8080,
                                .DesignData = content + "/LogicData",
                                .Accounts = engine::DataFolder() / kAccountsFile,
                                .Files = {BundleFolder(), content + "/server"}};
  std::string judgesKey;
  CLI::App app("The game server on this machine: accounts, battles, rewards, and the files that the game downloads.");
  app.add_option("--port", settings.Port, "0: any free one")->check(CLI::Range(0, 65535))->capture_default_str();
  app.add_option("--accounts", settings.Accounts, "the file that keeps all players")->capture_default_str();
  app.add_option("--design", settings.DesignData, "folder of the design data")->capture_default_str();
  app.add_option("--files", settings.Files, "folders of the files to download")->capture_default_str();
  app.add_option("--scenario", settings.Scenario, "property list of what new players own in addition");
  // The exclamation mark makes this a negative flag: giving it stores false.
  app.add_flag("!--no-simulated-players", settings.AddsSimulatedPlayers, "do not add the server's own players");
  app.add_flag("--developer", settings.IsForDevelopers, "let every client grant itself items and characters");
  app.add_option("--judge", judgesKey, "hand reported battles to validate_worker, which has to know this key");
  app.footer(kCommands);
  // Returns from main after a wrong option or a request for help, before a server is made.
  CLI11_PARSE(app, argc, argv);
  try {
    // Old data matters just for the default store; a path given by the user leaves it where it is.
    if (app.count("--accounts") == 0) engine::MoveOldDataFolder({kAccountsFile});
    return Run(settings, judgesKey);
  } catch (const std::exception& error) {
    std::cerr << "The game server cannot start: " << error.what() << std::endl;
    return 1;
  }
}
