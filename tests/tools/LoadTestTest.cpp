/*
 * Runs load_test as a child process against a game server that lives in the test, and checks what
 * the program prints, its exit code and what reached the server. Faults are queued at the server
 * before the program starts, because they are used up request by request. The output is a pipe, so
 * a test reads it to the end before it waits for the exit code; otherwise a program that prints a
 * lot would stand still and the wait with it.
 */
#include <gmock/gmock.h>

#include <set>

#include "core/Records.h"
#include "engine/base/Files.h"
#include "protocol/Battle.h"
#include "protocol/core/MessageType.h"
#include "standin/Guest.h"
#include "standin/server/Account.h"
#include "support/Process.h"
#include "support/TempFolder.h"

using namespace game;
using namespace protocol;
using testing::ElementsAre;
using testing::StartsWith;
using Fault = GameServer::Fault;

namespace {

// load_test as a program of its own.
class LoadTest : public testing::Test {
 protected:
  // env sets the variable for the child alone, so its data lands in the temporary folder. Process
  // can be neither copied nor moved; the return works because the object is built directly in the
  // caller's variable.
  Process Start(const GameServer& target, int runs) const {
    return Process({"env", "XDG_DATA_HOME=" + folder.Path().string(), ProgramPath("load_test"), "--url",
                    target.Url("/game"), "--runs", std::to_string(runs)},
                   Process::Output::kCaptured);
  }
  // Everything that it prints up to its end, but for its progress.
  static std::vector<std::string> LinesOf(const Process& program) {
    std::vector<std::string> lines;
    // ReadLine gives an empty string at the end of the output and for a blank line as well, so the
    // reading stops at either.
    for (std::string line; !(line = program.ReadLine()).empty();) {
      if (line.starts_with("run ") || std::isdigit(line[0])) lines.push_back(line);
    }
    return lines;
  }

  TempFolder folder;
  GameServer server{SampleGame()};
};

TEST_F(LoadTest, EachRunLeavesANewAccountWithOneCharacterInItsDeck) {
  Process program = Start(server, 2);
  EXPECT_THAT(LinesOf(program), ElementsAre(StartsWith("2 runs, 0 failures, ")));
  EXPECT_EQ(program.WaitForResult(), 0);

  std::vector<int> messages;
  std::set<std::string> ids;
  for (const auto& exchange : server.TakeExchanges()) {
    messages.push_back(static_cast<int>(exchange.Message));
    if (exchange.Message != MessageType::kUserJoinRequest) continue;
    const auto join = Decode<UserJoinRequestMessage>(exchange.Payload);
    EXPECT_EQ(join->Version, "1.1.1.165");
    ids.insert(join->Id);
  }
  // Four requests for each run in the same order, and the second run begins after the first has
  // ended.
  EXPECT_THAT(messages, ElementsAre(101, 103, 901, 4001, 101, 103, 901, 4001));
  EXPECT_EQ(ids.size(), 2U);
  for (const std::string& id : ids) {
    EXPECT_TRUE(server.Change(id, [](server::Account& account) {
      // ASSERT_EQ below leaves this lambda when the deck has another size, so deck[0] is not
      // touched on an empty deck.
      const auto deck = FindBy(account.Player->DeckList, &DeckInfo::Type, DeckType::Chapter)->Deck;
      ASSERT_EQ(deck.size(), 1U);
      EXPECT_EQ(deck[0]->Position, 0);
      EXPECT_EQ(deck[0]->UID, account.Player->CharacterInfos[0]->UID);
    }));
  }
}

// In the game each of these errors would open a popup or renew the session.
TEST_F(LoadTest, NamesEachFailureAndGoesOn) {
  // The queue plays out request by request. Run 1 loses its join. One answer passes the join of
  // run 2 and its login is refused; two pass for run 3 before its deck save is refused; three pass
  // for run 4 before its session is dropped. Run 5 finds the queue empty and succeeds.
  server.Next({.What = Fault::Kind::kLose});
  server.Next({});
  server.Next({.What = Fault::Kind::kRefuse, .Error = RequestErrorType::kUserBanned});
  server.Next({}, 2);
  server.Next({.What = Fault::Kind::kRefuse, .Error = RequestErrorType::kDeckInvalid});
  server.Next({}, 3);
  server.Next({.What = Fault::Kind::kDropSession});
  Process program = Start(server, 5);
  EXPECT_THAT(LinesOf(program),
              ElementsAre("run 1 failed at join: kNetworkError", "run 2 failed at login: kUserBanned",
                          "run 3 failed at deck save: kDeckInvalid",
                          "run 4 failed at arena information: kSessionExpired", StartsWith("5 runs, 4 failures, ")));
  // One failed run is enough for exit code 1, even though the last run went well.
  EXPECT_EQ(program.WaitForResult(), 1);
}

TEST_F(LoadTest, ALoginWithoutCharactersIsAFailure) {
  GameServer::Settings settings = SampleGame();
  const auto design = folder.Path() / "design";
  // exchange puts the new path into the settings and returns the old one, so the files are copied
  // from the original design folder and the change below stays in the copy.
  std::filesystem::copy(std::exchange(settings.DesignData, design), design);
  engine::WriteFile(design / "StartMaterials.xml", "<plist><dict/></plist>");
  const GameServer stingy(settings);
  Process program = Start(stingy, 1);
  EXPECT_THAT(LinesOf(program),
              ElementsAre("run 1 failed at login: the account has no character", StartsWith("1 runs, 1 failures, ")));
}

TEST_F(LoadTest, AnInterruptEndsItAfterTheRunAtHand) {
  server.Next({.What = Fault::Kind::kLose});
  // So many runs that the program is still at work when the interrupt comes.
  Process program = Start(server, 45'000);
  // Once the program has ended, ReadLine returns empty strings at once, so asking for the result
  // is what ends this loop if the awaited line does not come.
  while (!program.ReadLine().starts_with("run 1 failed") && !program.Result()) {
  }
  program.Interrupt();
  EXPECT_THAT(LinesOf(program), ElementsAre(testing::HasSubstr(" runs, 1 failures, ")));
  EXPECT_EQ(program.WaitForResult(), 1);
  const auto exchanges = server.TakeExchanges();
  // The last message seen is the one that closes a run, which shows that the interrupt did not cut
  // a run in half.
  EXPECT_TRUE(exchanges.empty() || exchanges.back().Message == MessageType::kArenaInfoRequest);
}

}  // namespace
