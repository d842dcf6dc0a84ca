/*
 * Tests the screen on which an operator has battles fetched, fought again and judged, first as a
 * program of its own and then as a screen inside the test. A test hands encoded battles to the
 * validation service, lets the screen work and then reads the verdicts that came back, the log
 * lines and the pose of the mascot. The settings file ties the screen to the service and is read
 * when the screen opens and again when it is switched on, so a test writes its changes before one
 * of these steps.
 */
#include "tools/operator/OperatorScreen.h"

#include <gmock/gmock.h>

#include <cstdlib>

#include "battle/BattleTables.h"
#include "battle/PlayLogBattle.h"
#include "core/Clock.h"
#include "engine/Person.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/base/Settings.h"
#include "protocol/CopyData.h"
#include "standin/Guest.h"
#include "standin/ValidationService.h"
#include "support/LocalServer.h"
#include "support/Process.h"
#include "support/TempFolder.h"

using namespace game;
using namespace protocol;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Judged = ValidationService::Verdict;

namespace {

// The service is built with this key and the environment carries the same one, so the two have to
// match.
constexpr const char* kKey = "secret-key";

// A battle of one character against the first stage, with the report of an honest client.
ValidationLogInfo HonestBattle(const std::string& uid) {
  // The tables are loaded once and kept for all battles that the tests make.
  static const auto kData = battle::LoadBattleTables(ProjectPath("content/LogicData"));
  const auto hero = MakeRef(GameCharacterInfo{.UID = "hero", .DataID = 1, .Grade = 4, .Level = 20});
  const auto player = MakeRef<PlayLogUserInfo>();
  player->GameCharacterLogInfoList = {MakeRef(PlayLogGameCharacterInfo{.GameCharacter = hero})};
  player->Deck = {MakeRef(DeckGameCharacterInfo{.Position = 0, .UID = "hero"})};
  const auto start = MakeRef(PlayLogInfo{.Seed = 7, .Player = player, .Type = PlayType::Chapter, .Stage = 10101});
  // Fought on a copy, so that whatever the battle writes stays out of the record that is handed
  // out as the server's.
  const auto report = MakeRef(battle::PlayLogBattle(*kData, *CopyData(*start)).Fight());
  // The rules for old bundles look at this number; a minimum of 2000 in the settings puts the
  // report below it.
  report->BundleVersion = "1007";
  report->LogicVersion = "1.2.10";
  return {.ValidationUID = uid, .Server = start, .User = report};
}

// The battle comes by value, but its report is shared through a Ref, so the doubling also reaches
// the caller's object. The callers pass a fresh battle each time.
ValidationLogInfo WithMoreDamage(ValidationLogInfo battle) {
  battle.User->Player->GameCharacterLogInfoList[0]->DamageDealt *= 2;
  return battle;
}

class OperatorProgram : public testing::Test {
 protected:
  OperatorProgram() {
    setenv("VALIDATE_API_KEY", kKey, 1);
    // The members are ready before this body runs, and folder stands before settings because the
    // path is made from it.
    engine::WriteFile(settings, service.SettingsText());
  }
  void HandOut(const ValidationLogInfo& battle) { service.HandOut(ToBase64Url(Encode(battle))); }

  TempFolder folder;
  const std::filesystem::path settings = folder.Path() / "settings.txt";
  ValidationService service{kKey};
};

// The picture is the one of the gallery.
TEST_F(OperatorProgram, JudgesAllBattlesInADataFolderOfItsOwn) {
  // Of the four battles the first and last are honest, the second claims the wrong winner and the
  // third names no bundle. The third cannot be judged and still gets a true verdict, since a
  // battle that is not fought counts in the player's favour.
  ValidationLogInfo forged = HonestBattle("2");
  forged.User->IsPlayerWin = !forged.User->IsPlayerWin;
  ValidationLogInfo nameless = HonestBattle("3");
  nameless.User->BundleVersion = "";
  for (const auto& battle : {HonestBattle("1"), forged, nameless, HonestBattle("4")}) HandOut(battle);
  const auto picture = BundleFolder().parent_path() / "gallery/validate_screen.png";
  // A picture from an earlier run would make the check below pass without this run having drawn
  // one.
  std::filesystem::remove(picture);
  // The child inherits the environment, so the key from the fixture reaches it as well.
  Process program({"env", "XDG_DATA_HOME=" + folder.Path().string(), ProgramPath("validate_screen"), "--settings",
                   settings, "--picture", picture});
  EXPECT_EQ(program.WaitForResult(), 0);
  EXPECT_THAT(service.TakeVerdicts(),
              ElementsAre(Judged{"1", true}, Judged{"2", false}, Judged{"3", true}, Judged{"4", true}));
  EXPECT_TRUE(std::filesystem::exists(picture));
  EXPECT_TRUE(std::filesystem::exists(folder.Path() / "halvenor/validate_screen/preferences"));
  EXPECT_FALSE(std::filesystem::exists(folder.Path() / "halvenor/game"));
}

class Operator : public OperatorProgram {
 protected:
  Operator() {
    // The folder has to be set before the preferences are reopened, or they would be read from the
    // previous place.
    engine::SetDataFolder(folder.Path() / "device");
    engine::ReopenPrefs();
    engine::Settings::Reset();
  }
  // The engine's settings outlive a test, so a server set by one would still be there for the
  // next.
  ~Operator() override { engine::Settings::Reset(); }

  // The screen is built here and not with the fixture, so a test can change or remove the settings
  // file first.
  void Open() {
    screen.emplace(settings);
    person.NextFrame();
  }
  // Lets the screen work until it waits for further battles, then aborts that waiting so that the
  // next call finds it switched off. The battles have to be handed out before.
  void JudgeAll() {
    person.Tap("Switch on");
    person.WaitFor([this] { return screen->Master().IsWaiting(); }, 60);
    person.Tap("Abort");
  }
  std::vector<std::string> Lines() const {
    std::vector<std::string> lines;
    for (const auto& line : person.Find("m_log").Get<OperatorLog>()->Lines()) lines.push_back(line->GetText());
    return lines;
  }
  // There must be at least one line, as back() on an empty list is undefined.
  Color LastColor() const { return person.Find("m_log").Get<OperatorLog>()->Lines().back()->Tint(); }
  std::string Pose() const { return person.Find("m_mascot").Get<Animator>()->Current(); }

  engine::Person person;
  // Declared after person, so the screen is destroyed first.
  std::optional<OperatorScreen> screen;
};

TEST_F(Operator, TheSwitchesDecideAndOnlyABattleThatWasFoughtChangesTheMarks) {
  Open();
  EXPECT_FALSE(person.Sees("m_resultSuccess") || person.Sees("m_resultFailure"));
  // The damage is doubled but the winner is right, and without the detail check the winner alone
  // decides, so this passes.
  HandOut(WithMoreDamage(HonestBattle("1")));
  JudgeAll();
  EXPECT_TRUE(person.Sees("m_resultSuccess"));

  // From here on the damage counts too, and the same kind of change turns into a failure with a
  // red line.
  person.Tap("m_detailCheck");
  HandOut(WithMoreDamage(HonestBattle("2")));
  JudgeAll();
  EXPECT_EQ(LastColor(), (Color{255, 0, 0, 255}));

  // The file now holds just this line, yet battle 3 still arrives, so values read earlier stay in
  // force. Its bundle 1007 is below 2000, so it is not fought: the line is yellow, the mark of
  // battle 2 stays and the verdict is true.
  engine::WriteFile(settings, "minBundle,2000");  // Switching on reads it.
  HandOut(HonestBattle("3"));
  JudgeAll();
  EXPECT_EQ(LastColor(), (Color{255, 235, 4, 255}));
  EXPECT_TRUE(person.Sees("m_resultFailure") && !person.Sees("m_resultSuccess"));
  EXPECT_THAT(Lines(), ElementsAre("UID : 1 - [Chapter] - SUCCESS", HasSubstr("FAILURE"), "UID : 3 - < Min bundle"));
  EXPECT_THAT(service.TakeVerdicts(), ElementsAre(Judged{"1", true}, Judged{"2", false}, Judged{"3", true}));
}

TEST_F(Operator, SwitchedOffDuringACycleItStillSendsTheVerdict) {
  LocalServer slow;
  // The pause keeps the first cycle under way while the switch is tapped three times.
  slow.On("/next", Answer{.Body = ToBase64Url(Encode(HonestBattle("1"))), .Pause = std::chrono::milliseconds(500)});
  // The added line takes the place of the address that the service's own text gives, so the
  // request goes to the slow server.
  engine::WriteFile(settings, service.SettingsText() + "\nrequestURL," + slow.Url("/next"));
  Open();
  person.Tap("Switch on");
  EXPECT_EQ(Pose(), "SubSkill3");
  person.Tap("Switch off");
  // This tap has no effect, because the screen cannot be switched on again before the running
  // cycle has ended.
  person.Tap("Switch on");
  EXPECT_FALSE(person.Sees("Switch off")) << "the cycle has not ended";

  person.WaitFor([this] { return Pose() == "Victory"; }, 30);
  person.WaitFor([this] { return Pose() == "Idle"; });
  EXPECT_THAT(service.TakeVerdicts(), ElementsAre(Judged{"1", true}));
  // A single request shows that the switched-off screen finished its cycle and did not begin
  // another.
  EXPECT_EQ(slow.TakeRequests().size(), 1U);
  person.Tap("Switch on");
  EXPECT_TRUE(person.Sees("Switch off"));
}

TEST_F(Operator, ASilentServiceCanBeAbortedOrEndsInARedLineWithoutTheKey) {
  LocalServer silent;
  silent.On("/next", Answer{.What = Answer::Fault::kSilent});
  engine::WriteFile(settings, service.SettingsText() + "\nrequestURL," + silent.Url("/next"));
  Open();
  person.Tap("Switch on");
  person.Tap("Abort");
  // An aborted request leaves no line behind, even after some time has passed.
  person.Wait(20);
  EXPECT_THAT(Lines(), IsEmpty());
  EXPECT_EQ(Pose(), "SubSkill3");

  person.Tap("Switch on");
  // Moves the clock past the time limit, so the test need not wait for it.
  Clock::Advance(TimeSpan::FromSeconds(15));
  person.Wait(1);
  // ElementsAre compares the whole line, so the key cannot be hidden in it.
  EXPECT_THAT(Lines(), ElementsAre(silent.Url("/next") + ": no answer in time"));
  EXPECT_EQ(Pose(), "Freezing");
  person.Wait(10);
  EXPECT_EQ(Pose(), "SubSkill3");
}

TEST_F(Operator, StaysOffUntilItHasSettings) {
  std::filesystem::remove(settings);
  Open();
  person.Tap("Switch on");
  // One line comes from opening the screen and the other from trying to switch it on.
  EXPECT_THAT(Lines(), ElementsAre(HasSubstr("cannot read"), HasSubstr("cannot read")));
  person.Tap("Clear");
  engine::WriteFile(settings, service.SettingsText());
  person.Tap("Refresh settings");
  EXPECT_THAT(Lines(), IsEmpty());
  // Once the settings have been read, a missing file no longer keeps the screen off, as it goes on
  // with what it knows.
  std::filesystem::remove(settings);
  person.Tap("Switch on");
  EXPECT_TRUE(person.Sees("Switch off"));
}

TEST_F(Operator, TheLogShowsErrorsInRedAndEmptiesItselfAfter101Lines) {
  Open();
  LogWarning("only a warning");
  for (int line = 1; line <= 101; ++line) LogError("error " + std::to_string(line));
  person.NextFrame();
  // The warning is not among them: the 101 errors alone make up the count, and the next one
  // empties the list before it is added.
  EXPECT_EQ(Lines().size(), 101U);
  EXPECT_EQ(LastColor(), (Color{255, 0, 0, 255}));
  EXPECT_NO_THROW(person.Tap("error 101")) << "the list has scrolled to its end";
  LogError("the next one");
  person.NextFrame();
  EXPECT_THAT(Lines(), ElementsAre("the next one"));
}

TEST_F(Operator, SignsInWithTheAccountOfTheEnvironment) {
  GameServer::Settings withFiles = SampleGame();
  withFiles.Files = {BundleFolder(), ProjectPath("content/server")};
  const GameServer server(withFiles);
  // The account has to exist before the screen can sign in with it.
  Guest(server, "operator").Join();
  // Both variables are set before Open, so the screen finds them from its start.
  setenv("VALIDATE_ID", "operator", 1);
  setenv("VALIDATE_PASSWORD", "secret", 1);
  engine::Settings::Set("server", server.Url(""));  // as people type it, without a slash at its end
  Open();
  person.WaitFor([this] { return !person.Sees("m_loading"); }, 60);
  EXPECT_THAT(person.Find("m_versionText").Get<Label>()->GetText(), testing::MatchesRegex("Version : [0-9]+\\.1010"));
  // The password stands there masked, and its plain text is nowhere to be seen.
  EXPECT_TRUE(person.Sees("******") && !person.Sees("secret"));
  person.Tap("Sign in");
  person.WaitFor([] { return Player().IsLoggedIn; }, 30);
  EXPECT_EQ(Player().TempCharacterInfos.size(), 5U);
  EXPECT_THAT(Lines(), IsEmpty());
}

// The fixture has reset the settings, so no server is known and the one line names the option that
// sets it.
TEST_F(Operator, WithoutAGameServerTheSignInSaysSo) {
  Open();
  person.Tap("Sign in");
  EXPECT_THAT(Lines(), ElementsAre(HasSubstr("--server")));
}

}  // namespace
