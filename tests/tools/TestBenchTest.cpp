/*
 * Drives the test bench through its window as a person would: fields are filled, buttons tapped,
 * frames passed, and labels or the battle manager read afterwards. The fixture gives the bench its
 * own copies of the table, the log and the design data, so a test can damage a file and tap again
 * to see what the bench makes of it. Two battles are compared by the bytes of their encoded
 * reports, and a failed start by the text of one error label. Fields and toggles keep their state
 * within a test, so later battles build on earlier taps.
 */
#include "tools/testbench/TestBench.h"

#include <SDL_keycode.h>
#include <gmock/gmock.h>

#include <set>

#include "battleview/BattleViewer.h"
#include "engine/FrameLoop.h"
#include "engine/Person.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "protocol/Codec.h"
#include "support/DesignData.h"
#include "support/TempFolder.h"
#include "tools/testbench/ValidationLogFile.h"

using namespace game;
using battle::BattleManagerState;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The bench on copies of its files, which a test may change.
class Bench : public testing::Test {
 protected:
  // The data folder is set before the preferences are reopened, and the three files are copied
  // before the bench is made from their paths. The one frame at the end lets the window appear
  // before a test looks for its fields.
  Bench() {
    engine::SetDataFolder(folder.Path() / "device");
    engine::ReopenPrefs();
    const BenchFiles sample = TestBench::SampleFiles();
    std::filesystem::copy(sample.Table, files.Table);
    std::filesystem::copy(sample.Log, files.Log);
    std::filesystem::copy(sample.DesignData, files.DesignData);
    bench.emplace(files);
    person.NextFrame();
  }

  static battle::BattleManager& Manager() { return Battles().Manager(); }
  void Write(const std::string& field, const std::string& text) { person.Find(field).Get<InputField>()->SetText(text); }
  std::string TextOf(const std::string& what) const { return person.Find(what).Get<Label>()->GetText(); }
  // Changes the first occurrence only. If the text is missing, find gives npos and replace throws
  // std::out_of_range, so a test stops when the sample no longer holds what it wants to change,
  // instead of going on with an unchanged file.
  static void Replace(const std::filesystem::path& file, const std::string& text, const std::string& replacement) {
    std::string content = engine::ReadFile(file).value();
    engine::WriteFile(file, content.replace(content.find(text), text.size(), replacement));
  }
  void WriteTable(const std::string& rows) const { engine::WriteFile(files.Table, DesignData::PropertyList(rows)); }
  // Gives a column of the log another value; of two columns with one name the first counts.
  void SetInLog(const std::string& column, const std::string& value) const {
    // The value goes to the front of the first row and the name to the front of the header. With
    // the log "A,B", "1,2", setting A to 9 gives "A,A,B", "9,1,2". Since the first of two equal
    // columns counts, a later call for the same column beats an earlier one.
    Replace(files.Log, "\n", "\n" + value + ",");
    engine::WriteFile(files.Log, column + "," + engine::ReadFile(files.Log).value());
  }

  void WaitForEnd(float speed = 8) {
    person.Find("m_speedSlider").Get<Slider>()->SetValue(speed);
    person.WaitFor([] { return Manager().State == BattleManagerState::AfterBattle; }, 300);
  }
  // Fights a battle to its end and returns its report as bytes.
  std::string Report(float speed = 8) {
    person.Tap("Start a battle");
    WaitForEnd(speed);
    person.Tap("Report");
    EXPECT_TRUE(person.Sees("UIBattleReportPopup"));
    // The encoded bytes cover the whole play log, so two equal strings mean far more than the same
    // winner.
    return protocol::Encode(*Player().PlayLog);
  }
  // The ids of one side's participants, in the order of TotalCharacters. Side 1 is the left team
  // and side 2 the right one.
  static std::vector<int> Team(int side) {
    std::vector<int> ids;
    for (const auto* character : Manager().TotalCharacters) {
      if (character->Side == side && character->IsParticipant) ids.push_back(character->CharacterLogicData->ID);
    }
    return ids;
  }
  // An error label that is not to be seen gives an empty string, so a comparison with "" states
  // that the button worked.
  std::string ErrorAfter(const char* button) {
    person.Tap(button);
    return person.Sees("m_errorText") ? TextOf("m_errorText") : "";
  }

  // The order of these members matters: files is built from the path of folder, and in the reverse
  // order of destruction the bench goes before the folder that holds its files.
  TempFolder folder;
  const BenchFiles files{folder.Path() / "table.xml", folder.Path() / "log.txt", folder.Path() / "design"};
  engine::Person person{TestBench::FullScreen()};
  // Optional because members are built before the constructor's body runs, and the bench may only
  // be made once that body has copied the files.
  std::optional<TestBench> bench;
};

TEST_F(Bench, TheSeedAndTheBonusesDecideTheReportAndTheSpeedDoesNot) {
  Write("m_seedField", "0");
  const std::string report = Report();
  EXPECT_EQ(Player().PlayLog->Enemy->BasicInfo->Nickname, "right side for tests");
  // Text that is no number has to count like the seed 0 of the first battle. The speed differs
  // too, 3.3 instead of 8, and still the bytes must agree.
  Write("m_seedField", "abc");
  person.Tap("m_skipCutscene");
  EXPECT_EQ(Report(3.3F), report);

  // insert tells whether the report is new, so each one must differ from all before it, not just
  // from the first. The bonuses add up, as the fields keep their 3: the second round fights with
  // both encyclopedia levels raised.
  std::set<std::string> reports{report};
  for (const char* field :
       {"leftEncyclopediaLevel", "rightEncyclopediaLevel", "leftPerkLevels[0]", "rightPerkLevels[0]"}) {
    Write(field, "3");
    EXPECT_TRUE(reports.insert(Report()).second) << field;
  }
  person.Tap("RandomSeed");
  EXPECT_TRUE(reports.insert(Report()).second);
}

TEST_F(Bench, NoReportOpensBeforeTheEndAndNoResultScreenAfterIt) {
  // The button is tapped once before there is any battle and once while one is running; the single
  // check below covers both taps.
  person.Tap("Report");
  person.Tap("Start a battle");
  person.Tap("Report");
  EXPECT_FALSE(person.Sees("UIBattleReportPopup"));
  WaitForEnd();
  // Time for a result screen to come up, if one were to follow the battle. The state must still be
  // the same afterwards.
  person.Wait(3);
  EXPECT_EQ(Manager().State, BattleManagerState::AfterBattle);
}

TEST_F(Bench, CountsTheFramesOfTheBattle) {
  EXPECT_EQ(TextOf("m_frameText"), "0");
  person.Tap("Start a battle");
  person.Wait(1);
  // Without this check a counter that stands still would pass, as "0" equals "0" in the next line.
  EXPECT_GT(Manager().Frame, 0);
  EXPECT_EQ(TextOf("m_frameText"), std::to_string(Manager().Frame));
}

TEST_F(Bench, ThePauseHasNoWayOutOfTheBattle) {
  person.Tap("Start a battle");
  person.Tap("m_pauseButton");
  // The panel has to be open first; otherwise the two buttons would be missing for the wrong
  // reason.
  EXPECT_TRUE(person.Sees("m_pausePanel"));
  EXPECT_FALSE(person.Sees("m_pausePanelReplayButton") || person.Sees("m_pausePanelExitButton"));
}

TEST_F(Bench, RerunsCountTheSeedUpAndKeepNoTablesOfEarlierBattles) {
  Write("m_currentSeed", "7");
  person.Tap("m_autoRerunAfterBattle");
  person.Tap("Start a battle");
  // Taken when the first battle has already begun, so the number includes the tables that one
  // battle needs. After three reruns it must be the same.
  const std::size_t tables = Data().KeptTableCount();
  engine::Frames().SetTimeScale(8);
  for (const int seed : {7, 8, 9}) {
    // The wait is for a change of the seed. The first change after the start has to lead to 7, the
    // next ones to 8 and 9, and the seed field has to follow.
    const int before = Manager().CurrentRandomSeed;
    person.WaitFor([before] { return Manager().CurrentRandomSeed != before; }, 60);
    EXPECT_EQ(Manager().CurrentRandomSeed, seed);
    EXPECT_EQ(TextOf("m_seedField"), std::to_string(seed));
  }
  EXPECT_EQ(Data().KeptTableCount(), tables);
}

TEST_F(Bench, OfTwoRowsWithOneIndexTheFirstCounts) {
  // Row 1 names no character and leaves the slot free, row 2 takes it, and row 3 comes too late
  // for the same slot. Row 4 has the same index but Team=7, which puts it on the right side, where
  // slot 3 is still free. The one weapon of row 2 shows that its equipment came along.
  WriteTable(R"(
      1 Index=3 CharacterID=0
      2 Index=3 CharacterID=2 Level=5 Grade=2 WeaponID=10101
      3 Index=3 CharacterID=4 Level=5 Grade=2
      4 Index=3 Team=7 CharacterID=6 Level=5 Grade=2)");
  person.Tap("Start a battle");
  EXPECT_THAT(Team(1), ElementsAre(2));
  EXPECT_THAT(Team(2), ElementsAre(6));
  EXPECT_EQ(Manager().BattleLogger->LeftParticipants[3]->EquipItemInfos.size(), 1U);
}

TEST_F(Bench, RandomIdsAreThoseOfTheTable) {
  std::set<int> ids;
  // With even draws, the chance that one of the ten ids stays out is about 10 * 0.9^3000,
  // practically zero. The set sorts the ids and drops repeats, so the list below is exact in both
  // directions: none missing and none foreign.
  for (int draw = 0; draw < 3000; ++draw) ids.insert(GetRandomIndex(130));
  EXPECT_THAT(ids, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 54, 101));
}

TEST_F(Bench, TheBossHasItsGaugeAndRandomTeamsAfterItAreNoBosses) {
  person.Tap("m_bossBattleTestToggle");
  person.Tap("Start a battle");
  EXPECT_EQ(Team(1).size(), 5U);
  EXPECT_TRUE(Team(2).size() == 1 && Manager().TotalCharacters.back()->IsBossType);
  person.WaitFor([this] { return TextOf("m_currentGaugeText") != "0"; }, 30);

  // The boss toggle is not tapped again, so the random teams have to win over it.
  person.Tap("m_allRandomCharacterMode");
  Write("m_mustCharacterID", "12");
  person.Tap("Start a battle");
  EXPECT_FALSE(person.Sees("m_currentGaugeText"));
  // Both teams need five characters, with the named one exactly once: it must be put in, and must
  // not be drawn a second time.
  for (const int side : {1, 2}) EXPECT_THAT(Team(side), AllOf(testing::SizeIs(5), testing::Contains(12).Times(1)));
  for (const auto* character : Manager().TotalCharacters) EXPECT_FALSE(character->IsBossType);
}

TEST_F(Bench, TheKey1FillsTheRageOfTheNamedCharacter) {
  Write("m_mustCharacterID", "2");
  person.Tap("m_useManualSkillAuto");
  person.Tap("Start a battle");
  // Key 2 comes first and must do nothing, although the named character has the id 2. Key 1 then
  // fills that character, which stands second in the list, so the key follows the id in the field
  // and not the position.
  person.PressKey(SDLK_2);
  EXPECT_EQ(Manager().TotalCharacters[1]->CurrentRage(), 0);
  person.PressKey(SDLK_1);
  EXPECT_EQ(Manager().TotalCharacters[0]->CurrentRage(), 0);
  EXPECT_EQ(Manager().TotalCharacters[1]->CurrentRage(), 1000);
}

TEST_F(Bench, TheSampleLogEndsAsRecordedAndTheNextBattleHasNoneOfItsSkills) {
  const std::string report = Report();
  // Read with the bench's own parser from the same file, so the expected seed and skills follow
  // the log when it is recorded anew.
  const auto log = ParseValidationLogInfoCSV(files.Log).User;
  person.Tap("Replay the log");
  EXPECT_EQ(TextOf("m_seedField"), std::to_string(log->Seed));
  WaitForEnd();
  const char* hint = "after a change of the design data, ReportedBattleTest.cpp records the log anew";
  EXPECT_EQ(Manager().WinSide, 1) << hint;
  // Keeps the next comparison from passing with zero skills on both sides.
  EXPECT_THAT(log->SkillUseList, testing::Not(testing::IsEmpty()));
  EXPECT_EQ(Manager().BattleLogger->ManualSkillUseActualFrameList.size(), log->SkillUseList.size()) << hint;

  // The replay has left its own seed in the field. With 1 the first report must come again byte
  // for byte, which it would not if skills of the log were still waiting.
  Write("m_seedField", "1");
  EXPECT_EQ(Report(), report);
}

TEST_F(Bench, ALoggedArenaBattleUsesItsSkillsByItselfAndALoggedHuntHasTheGauge) {
  person.Tap("m_useManualSkillAuto");
  SetInLog("User.Type", "6");
  EXPECT_EQ(ErrorAfter("Replay the log"), "");
  // For type 6 the skills recorded in the log are not handed to the manager; the battle triggers
  // them by itself.
  EXPECT_TRUE(Manager().UseManualSkillAuto && Manager().ManualSkillLogData.empty());
  WaitForEnd();

  // This column lands in front of the 6 set above, so 8 is the type that is read.
  SetInLog("User.Type", "8");
  SetInLog("User.TypeID", "1");
  person.Tap("Replay the log");
  EXPECT_TRUE(person.Sees("m_currentGaugeText"));
}

TEST_F(Bench, AChangedCharacterAndTextCountInTheNextBattleAndADamagedTableChangesNothing) {
  const auto characters = files.DesignData / "CharacterDataModified.xml";
  // Fetches the storage anew at each call, so that it shows the tables in force after a reload.
  const auto rageMax = [] { return Data().CharacterDataStorage()->GetCharacterData(1)->RageMax; };
  person.Tap("Start a battle");
  Replace(characters, "<key>RageMax</key><integer>100<", "<key>RageMax</key><integer>77<");
  Replace(files.DesignData / "StringBag_en.xml", ">Tamsin Peel<", ">Tamsin Rind<");
  person.Tap("Start a battle");
  EXPECT_EQ(Manager().TotalCharacters[0]->MaxRage, 77);
  EXPECT_TRUE(person.Sees("Tamsin Rind"));

  // One file gets a good change and another a bad row. The reload has to be all or nothing: the 55
  // must not arrive while PassiveData is refused, so 77 stays.
  Replace(characters, ">77<", ">55<");
  Replace(files.DesignData / "PassiveData.xml", "<dict>", "<dict><key>oops</key><dict/>");
  EXPECT_THAT(ErrorAfter("Start a battle"), AllOf(HasSubstr("PassiveData"), HasSubstr("row oops")));
  EXPECT_EQ(rageMax(), 77);

  // The files are still damaged, yet the start succeeds: after this tap they are not read at the
  // start, and the battle uses the tables already loaded.
  person.Tap("m_autoReloadAtStart");
  EXPECT_EQ(ErrorAfter("Start a battle"), "");
  EXPECT_EQ(rageMax(), 77);
}

TEST_F(Bench, DamagedTextsAreOneLineThatNamesTheirFile) {
  // The closing tag no longer matches its opening one, so the file is not well-formed XML.
  Replace(files.DesignData / "StringBag_en.xml", "Tamsin Peel</string>", "Tamsin Peel</strong>");
  EXPECT_THAT(ErrorAfter("Start a battle"), HasSubstr("StringBag_en: "));
}

TEST_F(Bench, ABadTableOrHuntIsOneLineInTheWindow) {
  // The first word of a row is its key, which the error repeats. An absent Grade counts as 0, as
  // the third case shows. In the last case both rows lack one, and only the first is reported.
  const std::pair<std::string, std::string> cases[] = {
      {"4 Index=5 CharacterID=1 Grade=2", "row 4, the slot 5 is outside"},
      {"4 CharacterID=999 Grade=2", "row 4, CharacterDataModified has no character 999"},
      {"4 CharacterID=1", "row 4, CharacterStrengthenDataModified has no grade 0"},
      {"4 CharacterID=1 Grade=2 Level=9999", "row 4, CharacterLevelDataModified has no level 9999"},
      {"4 CharacterID=1 Grade=2 BootsID=4", "row 4, ItemDataModified has no equipment 4"},
      {"4 CharacterID=1 Level=high", "row 4, Level: "},
      {"first CharacterID=1\nsecond CharacterID=1", "row first, "},
  };
  for (const auto& [rows, error] : cases) {
    WriteTable(rows);
    EXPECT_THAT(ErrorAfter("Start a battle"), AllOf(HasSubstr("table.xml: " + error), testing::Not(HasSubstr("\n"))));
  }
  engine::WriteFile(files.Table, "<plist><dict>");
  EXPECT_THAT(ErrorAfter("Start a battle"), HasSubstr("table.xml: "));
  std::filesystem::remove(files.Table);
  EXPECT_THAT(ErrorAfter("Start a battle"), HasSubstr("table.xml"));

  // The table is sound again, so the hunt number is all that can fail. With the boss toggle still
  // on, 99 is refused and 1 accepted.
  WriteTable("1 CharacterID=1 Grade=2");
  person.Tap("m_bossBattleTestToggle");
  Write("m_bossBattleInputField", "99");
  EXPECT_EQ(ErrorAfter("Start a battle"), "GuildHuntData has no hunt 99");
  Write("m_bossBattleInputField", "1");
  EXPECT_EQ(ErrorAfter("Start a battle"), "");
}

TEST_F(Bench, ABadLogIsOneLineThatNamesTheColumn) {
  const std::string sample = engine::ReadFile(files.Log).value();
  const std::pair<std::string, std::string> cases[] = {
      {"User.Seed", "lucky"},
      {"User.Type", "7"},
      {"User.Player.Deck.1.Position", "5"},
      {"User.Enemy.GameCharacterLogInfoList.0.GameCharacter.DataID", "999"},
      {"User.Player.EquipmentList.0.DataID", "999"},
      {"User.SkillUseList.0.Frame", "1.5"},
  };
  for (const auto& [column, value] : cases) {
    // Starts from the untouched sample. Otherwise the bad column of the previous case would still
    // be in the file and could be the one reported.
    engine::WriteFile(files.Log, sample);
    SetInLog(column, value);
    EXPECT_THAT(ErrorAfter("Replay the log"), HasSubstr("log.txt: column " + column));
  }
  engine::WriteFile(files.Log, "User.Seed\n1\n");
  EXPECT_EQ(ErrorAfter("Replay the log"), "log.txt: the column User.Type is missing");
  std::filesystem::remove(files.Log);
  EXPECT_THAT(ErrorAfter("Replay the log"), HasSubstr("log.txt"));
}

TEST_F(Bench, ALogIsReadUpToFiveCharactersAndTwentyPiecesOfEquipment) {
  // The lists count from 0, so the index 5 makes a sixth character.
  SetInLog("User.Player.GameCharacterLogInfoList.5.GameCharacter.UID", "sixth");
  for (int i = 0; i < 21; ++i) {
    const std::string piece = Format("User.Player.EquipmentList.{0}.", i);
    // The five fields are set for the indexes 0 to 20, 21 pieces in all. If a piece were
    // incomplete, the count of 20 could come from that and not from the limit.
    for (const char* field : {"UID", "EquipedCharacterUID", "Grade", "Strengthen"}) SetInLog(piece + field, "2");
    SetInLog(piece + "DataID", "10101");
  }
  const auto player = ParseValidationLogInfoCSV(files.Log).User->Player;
  EXPECT_EQ(player->GameCharacterLogInfoList.size(), 5U);
  EXPECT_EQ(player->EquipmentList.size(), 20U);
}

}  // namespace
