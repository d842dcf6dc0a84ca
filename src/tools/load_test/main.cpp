/*
 * Sends guests to a server one after the other and reports the throughput. main sets up the
 * network client that the runs share, and RunAll makes a new LoadRun for each guest and adds its
 * counts to Totals. Interrupts are looked at between runs, so a run that has begun is finished.
 * The last line is printed after an interrupt too.
 */
#include <CLI/CLI.hpp>
#include <exception>
#include <iostream>
#include <string>

#include "core/Clock.h"
#include "core/Format.h"
#include "net/client/NetworkConfig.h"
#include "net/client/NetworkManager.h"
#include "tools/Interrupt.h"
#include "tools/load_test/LoadRun.h"

using namespace game;

namespace {

constexpr const char* kHelp =
    R"(Puts a game server under load. In each run a new guest joins, logs in, saves a deck and asks about the arena.

Every run leaves an account behind, so give the server a store of its own:
  game_server --no-simulated-players --accounts /tmp/load/accounts.data

An interrupt ends the test after the run at hand. The program ends with 1 when a run has failed.)";

constexpr TimeSpan kProgressPause = TimeSpan::FromSeconds(5);

// The clock starts when the object is made, so make it right before the first run.
struct Totals {
  TimeSpan Start = Clock::Monotonic();
  int Runs = 0;
  int Failures = 0;
  std::int64_t Requests = 0;

  std::string Line() const {
    const double seconds = (Clock::Monotonic() - Start).Seconds();
    // 300 requests in 2 seconds give 150 a second; the test keeps a span of zero from dividing.
    return Format("{0} runs, {1} failures, {2:F1} seconds, {3:F0} requests a second", Runs, Failures, seconds,
                  seconds > 0 ? static_cast<double>(Requests) / seconds : 0.0);
  }
};

Totals RunAll(int runs) {
  Totals totals;
  TimeSpan lastProgress = totals.Start;
  while (totals.Runs < runs && !Interrupt::HasCome()) {
    LoadRun run;
    run.Run();
    ++totals.Runs;
    totals.Requests += run.Requests();
    // A failure is counted and printed, but the next guest still comes.
    if (!run.Failure().empty()) {
      ++totals.Failures;
      std::cout << Format("run {0} failed at {1}", totals.Runs, run.Failure()) << std::endl;
    }
    // The time is checked after a run, so progress lines are at least five seconds apart, and
    // further when a run takes long.
    if (Clock::Monotonic() - lastProgress < kProgressPause) continue;
    lastProgress = Clock::Monotonic();
    std::cout << "so far: " << totals.Line() << std::endl;
  }
  return totals;
}

}  // namespace

int main(int argc, char** argv) {
  std::string url = "http://127.0.0.1:8080/game";
  int runs = 45'000;
  CLI::App app(kHelp);
  app.add_option("--url", url, "where the server takes requests")->capture_default_str();
  app.add_option("--runs", runs, "how many guests come")->capture_default_str()->check(CLI::PositiveNumber);
  CLI11_PARSE(app, argc, argv);

  Interrupt::Listen();
  try {
    // The configuration is filled in before the client is created and the first request goes out.
    NetworkConfig::ClientVersion = LoadRun::kClientVersion;
    NetworkConfig::RequestUrl = url;
    NetworkManager::Create().RunWithoutPlayer();
    const Totals totals = RunAll(runs);
    std::cout << totals.Line() << std::endl;
    return totals.Failures == 0 ? 0 : 1;
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
