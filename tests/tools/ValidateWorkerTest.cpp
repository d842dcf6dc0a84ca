/*
 * Sets the worker against a local service that hands out encoded battles and collects the
 * verdicts. The first tests call RunCycle by hand: one call deals with one answer of the service
 * and returns how long to wait before the next, zero meaning at once. What the worker prints
 * arrives in Lines through a callback. The later tests start the real program as a process of its
 * own, and the last one runs the commands that the documentation gives.
 */
#include "tools/validation/ValidateWorker.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <sstream>
#include <thread>

#include "core/Error.h"
#include "core/Folders.h"
#include "engine/base/Files.h"
#include "protocol/CopyData.h"
#include "standin/ValidationService.h"
#include "support/Process.h"
#include "support/TempFolder.h"
#include "tools/Recorded.h"

using namespace game;
using protocol::PlayType;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

constexpr const char* kKey = "the key";

class ValidateWorkerTest : public testing::Test {
 protected:
  // Each call overwrites the same file, so a path returned earlier leads to the newest text. The
  // temporary stream closes at the end of its statement, and the text is on disk before anyone
  // reads it.
  std::string SettingsFile(const std::string& text) {
    const auto file = m_folder.Path() / "settings.txt";
    std::ofstream(file) << text;
    return file.string();
  }

  // The further lines come after those of the service, and as the last of two equal names counts,
  // a test can replace an address. The key is added last because it becomes part of the address
  // just read.
  WorkerSettings Settings(const std::string& further = "") {
    WorkerSettings settings;
    settings.Read(SettingsFile(Service.SettingsText() + further));
    settings.AddKey(kKey);
    return settings;
  }

  // The callback holds this, so the worker must not outlive the fixture. It keeps the text of a
  // line and drops its tone.
  ValidateWorker Worker(WorkerSettings settings) {
    return {FrozenTables(), std::move(settings),
            [this](ValidateWorker::Tone, std::string_view line) { Lines.emplace_back(line); }};
  }

  ValidationService Service{kKey};
  std::vector<std::string> Lines;

 private:
  TempFolder m_folder;
};

// The form in which the service hands out a battle. The encoding happens at once, so later changes
// to the battle do not reach a string already made.
std::string Sent(const protocol::ValidationLogInfo& battle) { return protocol::ToBase64Url(protocol::Encode(battle)); }

// Won or lost by the player's own taps: without them it comes out differently.
Ref<protocol::ValidationLogInfo> BattleOfManualSkills() {
  for (const auto& battle : Recorded(PlayType::Chapter)) {
    if (battle->User->SkillUseList.size() < 2) continue;
    // The skills are removed from a copy, as the battle itself is returned with them. It qualifies
    // only if the replay without them contradicts the recorded result, which proves that the
    // worker really uses the taps.
    const auto copy = protocol::CopyData(*battle);
    copy->User->SkillUseList.clear();
    if (!ReplayJudge(FrozenTables(), {}).Judge(*copy).IsValid()) return battle;
  }
  // Better no battle than one that would pass without its taps.
  throw std::runtime_error("no such battle is recorded");
}

}  // namespace

TEST_F(ValidateWorkerTest, AnswersWhetherAReportIsTrue) {
  const auto battle = BattleOfManualSkills();
  // Blanks, an ampersand, a slash and a percent sign would break an address if they went in
  // unescaped; the verdict must bring the id back unchanged.
  battle->ValidationUID = "one & the same/7%";
  Service.HandOut(Sent(*battle));
  // The same battle with the opposite claim about its winner has to be refused.
  battle->User->IsPlayerWin = !battle->User->IsPlayerWin;
  battle->ValidationUID = "2";
  Service.HandOut(Sent(*battle));
  Service.HandOut(RecordedLines(PlayType::GuildHunt)[0]);

  ValidateWorker worker = Worker(Settings());
  for (int i = 0; i < 3; ++i) EXPECT_EQ(worker.RunCycle(), TimeSpan());
  const auto hunt = Recorded(PlayType::GuildHunt)[0]->ValidationUID;
  EXPECT_THAT(Service.TakeVerdicts(),
              ElementsAre(ValidationService::Verdict{"one & the same/7%", true, false},
                          ValidationService::Verdict{"2", false, false}, ValidationService::Verdict{hunt, true, true}));
  EXPECT_THAT(Lines,
              ElementsAre("UID : one & the same/7% - [Chapter] - SUCCESS", HasSubstr("UID : 2 - [Chapter] - FAILURE"),
                          "UID : " + hunt.Str() + " - [GuildHunt] - SUCCESS"));
}

TEST_F(ValidateWorkerTest, NoTwoServicesShareAPort) {
  const std::string text = Service.SettingsText();
  // The 10 skips the host and its colon, and stoi stops at the first character after the digits.
  const int port = std::stoi(text.substr(text.find("127.0.0.1:") + 10));
  EXPECT_THROW(ValidationService(kKey, port), std::runtime_error);
}

TEST_F(ValidateWorkerTest, WaitsAfterWhatIsNoBattle) {
  ValidateWorker worker = Worker(Settings());
  EXPECT_EQ(worker.RunCycle(), ValidateWorker::WaitTimeWhenEmpty);
  // An answer that is no battle is treated like an empty one: a wait, and no line printed.
  Service.HandOut("Unknown Error");
  EXPECT_EQ(worker.RunCycle(), ValidateWorker::WaitTimeWhenEmpty);
  EXPECT_THAT(Lines, IsEmpty());

  Service.HandOut(RecordedLines(PlayType::Chapter)[0]);
  EXPECT_EQ(worker.RunCycle(), TimeSpan()) << "goes on";
}

TEST_F(ValidateWorkerTest, GoesOnAtOnceAfterABattleThatItCannotJudge) {
  const auto battle = Recorded(PlayType::Chapter)[0];
  battle->ValidationUID = "of a newer client";
  battle->Server->Stage = 987654;
  const std::string unknownStage = Sent(*battle);
  // Has an id and an empty server part, but no user part to replay.
  const std::string half = Sent({.ValidationUID = "half", .Server = MakeRef<protocol::PlayLogInfo>()});
  // The first 99 characters of a real line, so the encoded battle breaks off in the middle.
  const std::string cut = RecordedLines(PlayType::Chapter)[0].substr(0, 99);
  ValidateWorker worker = Worker(Settings());
  for (const std::string& battleWithoutVerdict : {unknownStage, half, cut, std::string("<html>")}) {
    Service.HandOut(battleWithoutVerdict);
    EXPECT_EQ(worker.RunCycle(), TimeSpan());
  }
  EXPECT_EQ(Lines.size(), 4u);
  EXPECT_THAT(Lines[0], HasSubstr("UID : of a newer client - "));
  EXPECT_THAT(Lines[3], HasSubstr("http://127.0.0.1:")) << "an answer without any battle names who gave it";
  // The same battle a second time leads to a wait. Without it, a service that keeps offering a
  // battle without a verdict would have the worker ask again without pause.
  Service.HandOut(unknownStage);
  EXPECT_EQ(worker.RunCycle(), ValidateWorker::WaitTimeWhenEmpty) << "handed out again";
  EXPECT_THAT(Service.TakeVerdicts(), IsEmpty());
}

TEST_F(ValidateWorkerTest, KeepsTheKeyOutOfItsLines) {
  WorkerSettings settings = Settings();
  // The line may show the address up to the question mark. The query after it carries the key and
  // must stay out.
  settings.RequestURL = "http://127.0.0.1:1/nobody?apiKey=secret";
  EXPECT_EQ(Worker(settings).RunCycle(), ValidateWorker::WaitTimeWhenEmpty);
  EXPECT_THAT(Lines, ElementsAre(testing::AllOf(HasSubstr("http://127.0.0.1:1/nobody: "), Not(HasSubstr("secret")))));
}

TEST_F(ValidateWorkerTest, ReadsItsSettings) {
  // Unknown names and lines without a comma are passed over, blanks around a value are cut, and
  // the later epsilon wins. Only the first comma divides a line, so list=1,2 stays whole, and the
  // carriage return at the end is dropped.
  const WorkerSettings settings = Settings(
      "unknown,1\nno comma\nminBundle,120\nminLevel, 90 \noverDamage,5\nminVersion,1.4.0\nepsilon,0.1\nepsilon,0.3\n"
      "requestURL,http://x/a?list=1,2\r\n");
  // The address already has a query, so the key is joined with an ampersand, and its blank becomes
  // %20.
  EXPECT_EQ(settings.RequestURL, "http://x/a?list=1,2&apiKey=the%20key");
  EXPECT_EQ(settings.Rules.MinBundle, 120);
  EXPECT_EQ(settings.Rules.MinLevel, 90);
  EXPECT_EQ(settings.Rules.OverDamage, 5);
  // 1.4.0 becomes 1 * 10000 + 4 * 100 + 0.
  EXPECT_EQ(settings.Rules.MinVersion, 10400);
  EXPECT_EQ(settings.Rules.Epsilon, 0.3);
  // The settings file that lies beside the program has to be readable too, with its placeholders
  // left as they are.
  WorkerSettings example;
  example.Read(ProjectPath("src/tools/validate_worker/validateRequestURL.txt"));
  EXPECT_THAT(example.RespondURL, HasSubstr("type={2}"));
  EXPECT_EQ(example.Rules.OverDamage, 100'000'000);
  for (const char* wrong : {"minBundle,", "minLevel,many", "epsilon,0.1x", "minVersion,new"}) {
    EXPECT_THROW(Settings(wrong), DataError) << wrong;
  }
}

TEST_F(ValidateWorkerTest, ARefreshBuildsOnTheSettingsInForce) {
  ValidateWorker worker = Worker(Settings());
  // The first refresh sets a bundle that no recorded battle is expected to reach, and the second
  // must leave it alone. The last two each contain an error, so their minBundle,0 must not count
  // either. The battle then fails on the bundle, and it can be fetched at all because the
  // addresses of the start are still in force.
  worker.RefreshSettings(SettingsFile("minBundle,999999\n"));
  worker.RefreshSettings(SettingsFile("epsilon,0.1\n"));
  worker.RefreshSettings(SettingsFile("minBundle,0\nminLevel,many\n"));
  worker.RefreshSettings(SettingsFile("minBundle,0\nrequestURL,\n"));
  Service.HandOut(RecordedLines(PlayType::Chapter)[0]);
  worker.RunCycle();
  EXPECT_THAT(Lines, ElementsAre(HasSubstr("settings.txt:2: no whole number"), HasSubstr("must name a requestURL"),
                                 HasSubstr("< Min bundle")));
}

// The program itself, as an operator runs it.
class ValidateWorkerProgram : public ValidateWorkerTest {
 protected:
  // The file is written before the fork. The key is set after it, so it enters the environment of
  // the child only.
  pid_t Start(const std::string& settings) {
    const std::string file = SettingsFile(settings);
    const pid_t program = fork();
    if (program != 0) return program;
    setenv("VALIDATE_API_KEY", kKey, 1);
    const auto worker = ProgramPath("validate_worker");
    const auto data = ProjectPath("tests/data/battle");
    execl(worker.c_str(), worker.c_str(), "--data", data.c_str(), "--settings", file.c_str(), nullptr);
    // Reached only if execl fails. _exit ends the child at once, without running the test
    // program's own cleanup a second time.
    _exit(127);
  }
  // Waits for the end of the program. A death by signal gives the negative signal number, for
  // example -9 for SIGKILL, and cannot be taken for an exit code.
  static int ExitCode(pid_t program) {
    int status = 0;
    waitpid(program, &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : -WTERMSIG(status);
  }
};

TEST_F(ValidateWorkerProgram, JudgesUntilItIsInterrupted) {
  Service.HandOut(RecordedLines(PlayType::Chapter)[0]);
  Service.HandOut(RecordedLines(PlayType::Bounty)[0]);
  const pid_t program = Start(Service.SettingsText());
  std::size_t verdicts = 0;
  // At most 3000 rounds of 10 ms, about 30 seconds. The sizes are added up because the two
  // verdicts may arrive in different rounds.
  for (int i = 0; i < 3000 && verdicts < 2; ++i) {
    verdicts += Service.TakeVerdicts().size();
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  EXPECT_EQ(verdicts, 2u);
  kill(program, SIGINT);
  // Zero means that the program caught the interrupt and ended by itself; killed by it, it would
  // give -2.
  EXPECT_EQ(ExitCode(program), 0);
}

// The 1 comes from the program itself; if it could not be started, the code would be 127.
TEST_F(ValidateWorkerProgram, DoesNotStartWithoutAddresses) { EXPECT_EQ(ExitCode(Start("minBundle,1\n")), 1); }

// The two lines that docs/battle.md gives for two terminals, in a folder that looks like the project's.
TEST(ValidateWorkerPage, ItsLinesJudgeTheRecordedBattles) {
  const std::string page = engine::ReadFile(ProjectPath("docs/battle.md")).value();
  // The 6 is the length of the fence line with its line break. The first two lines after it are
  // the commands of the service and the worker, in that order.
  std::istringstream block(page.substr(page.find("```sh\n") + 6));
  std::string serviceLine;
  std::string workerLine;
  std::getline(block, serviceLine);
  std::getline(block, workerLine);

  // The links make the relative paths of the page work here, while what the commands write to
  // build stays in the temporary folder.
  const TempFolder project;
  std::filesystem::create_directories(project.Path() / "build/dev");
  std::filesystem::create_directory_symlink(ProgramPath("."), project.Path() / "build/dev/bin");
  std::filesystem::create_directory_symlink(ProjectPath("tests"), project.Path() / "tests");
  // env -C changes the folder for the command alone, and timeout ends it after 120 seconds if it
  // hangs.
  const auto typed = [&](const std::string& line) -> std::vector<std::string> {
    return {"env", "-C", project.Path(), "timeout", "120", "bash", "-c", line};
  };
  const auto printed = [&] { return engine::TryReadFile(project.Path() / "build/judge.txt").value_or(""); };

  Process service(typed(serviceLine));
  while (printed().empty() && !service.Result()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
  // Started only when the service has printed something or has already ended, so the worker does
  // not ask before anyone listens.
  Process worker(typed(workerLine));
  EXPECT_EQ(service.WaitForResult(), 0);
  EXPECT_THAT(printed(), AllOf(HasSubstr(": true"), Not(HasSubstr(": false"))));
  // The service ends by itself, but the worker would go on asking until it is interrupted.
  worker.Interrupt();
  worker.WaitForResult();
}
