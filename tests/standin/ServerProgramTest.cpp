/*
 * Runs the game server as a process of its own and checks what it does with several lines typed at
 * once and with kills at random moments. Start leaves the choice of port to the system, UrlOf
 * blocks until the server has printed its address, and a Guest then plays against it. The account
 * file lies in the fixture's folder and outlives each process, so the next start shows which
 * answered changes were really stored.
 */
#include <gmock/gmock.h>

#include <chrono>
#include <cstdlib>
#include <random>
#include <thread>

#include "core/Numbers.h"
#include "standin/Guest.h"
#include "support/Process.h"
#include "support/TempFolder.h"

using namespace game;
using namespace protocol;

namespace {

// game_server as a program of its own.
class ServerProgram : public testing::Test {
 protected:
  Process Start() const {
    return Process({ProgramPath("game_server"), "--port", "0", "--no-simulated-players", "--accounts",
                    Folder.Path() / "accounts.data"},
                   Process::Output::kCaptured);
  }
  // Waits until the server says where it answers.
  static std::string UrlOf(const Process& server) {
    // The address runs from "http" to the end of the line and "game" is appended to it, so nothing
    // may follow it there.
    const std::string line = server.ReadLine();
    if (line.find("http") == std::string::npos) throw DataError("the server has not started: " + line);
    return line.substr(line.find("http")) + "game";
  }

  TempFolder Folder;
};

TEST_F(ServerProgram, ObeysAllLinesThatArriveTogether) {
  Process server = Start();
  server.Type("drop\ndelay 0\nquit\n");
  EXPECT_EQ(server.WaitForResult(), 0);
}

// One player counts up in an option, and now and then a new one joins.
class KilledServer : public ServerProgram {
 protected:
  void PlayUntilItFails(const std::string& url, Guest& player) {
    // Count rises only after a good answer. If the request for 8 fails, Count stays 7 and the file
    // may hold 7 or 8.
    while (player.Ask(OptionSettingRequest{{MakeRef(OptionInfo{OptionType::None, Count + 1})}}) == Guest::kGood) {
      if (++Count % 5 != 0) continue;
      const std::string id = "guest" + std::to_string(Count);
      if (Guest(url).Ask(UserJoinRequestMessage{.Id = id, .Password = "secret"}) == Guest::kGood) Joined.push_back(id);
    }
  }
  void ExpectNothingLost(const std::string& url, Guest& player) {
    for (const std::string& id : std::exchange(Joined, {})) Guest(url, id).Login();
    const auto options = player.Login()->OptionInfos;
    const int stored = options.empty() ? 0 : options[0]->Setting;
    EXPECT_THAT(stored, testing::AnyOf(Count, Count + 1)) << "only the request without an answer may be either way";
    // The next round counts on from what the server has, or its range would be one off.
    Count = stored;
  }
  void SleepAtMost(int milliseconds) {
    std::this_thread::sleep_for(std::chrono::microseconds(m_random() % (milliseconds * 1000)));
  }

  int Count = 0;
  std::vector<std::string> Joined;

 private:
  std::minstd_rand m_random{std::random_device()()};
};

// KILLS=1000 in the environment makes a long run of it.
TEST_F(KilledServer, HasEveryAnsweredChangeAfterItsRestart) {
  const char* wish = std::getenv("KILLS");
  const int kills = ParseInt(wish ? wish : "").value_or(20);
  // The round after the last kill only checks: 20 kills take 21 rounds.
  for (int round = 0; round <= kills && !HasFailure(); ++round) {
    if (round % 4 == 0) {
      const Process killedWhileItStarts = Start();
      SleepAtMost(100);
    }
    const Process server = Start();
    const std::string url = UrlOf(server);
    Guest player(url);
    if (round == 0) player.Join();
    ExpectNothingLost(url, player);
    if (round == kills) break;
    // Declared last, so it is joined before the player and the server that it uses are gone.
    const std::jthread killer([&] {
      SleepAtMost(50);
      server.Kill();
    });
    PlayUntilItFails(url, player);
  }
  EXPECT_GT(Count, 0);
  std::cout << Count << " changes outlived " << kills << " kills\n";
}

}  // namespace
