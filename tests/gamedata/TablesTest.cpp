/*
 * Checks how design tables are parsed, replaced and queried, using tiny tables written as text in
 * the tests. Most tests build a DesignData from pairs of table name and rows, then ask the
 * storages behind it and compare the answers with numbers that can be worked out by hand. The rows
 * are often out of order or incomplete on purpose, because sorting, joining and the answers for
 * absent rows are what is being tested. One test drives LogicDataManager step by step with its own
 * loader to see what a failed load leaves behind.
 */
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "gamedata/Tables.h"
#include "support/DesignData.h"

using namespace game;

namespace {

// Builds the table just to see it fail and hands back the text of the DataError. Another type of
// exception is not caught here, so it fails the test instead of passing for a message.
std::string ErrorOf(const std::string& table, const std::string& lines) {
  try {
    DesignData({{table, lines}});
  } catch (const DataError& error) {
    return error.what();
  }
  return "";
}

TEST(Tables, NameWhatIsWrongWithThem) {
  struct Case {
    const char* Table;
    const char* Lines;
    std::vector<const char*> Words;
  };
  // The broken rows in turn: 7 and 07 are the same ID, 7a is no number, a word stands in a number
  // column, two stages follow stage 1, a whole-number constant has a fraction, StartTime is left
  // out, and the last two tables repeat a pair of columns that has to be unique although the row
  // IDs differ.
  for (const auto& [table, lines, words] :
       {Case{"ItemDataModified", "7 Name=a\n07 Name=b", {"ItemDataModified", "7"}},
        Case{"ItemDataModified", "7a Name=a", {"ItemDataModified", "7a"}},
        Case{"SkillData", "5 TotalFrame=long", {"SkillData", "5", "TotalFrame"}},
        Case{"StageInfoDataModified",
             "1 StageType=1\n2 StageType=1 ConditionStageIndex=1\n3 StageType=1 ConditionStageIndex=1",
             {"StageInfoDataModified"}},
        Case{"GameConstants", "FriendsMax=1.5", {"GameConstants", "FriendsMax"}},
        Case{"EventData", "3 BannerImage=a", {"EventData", "row 3, the column StartTime"}},
        Case{"DialogueData", "1 StartType=200 StartIndex=5\n2 StartType=200 StartIndex=5", {"DialogueData", "row 2"}},
        Case{"ItemStrengthenDataModified",
             "1 ItemGrade=1 Strengthen=2\n2 ItemGrade=1 Strengthen=2",
             {"ItemStrengthenDataModified", "2"}}}) {
    const std::string error = ErrorOf(table, lines);
    // Looks for single words, not the full sentence, so a message may be reworded as long as it
    // still names the table and the place.
    for (const char* word : words)
      EXPECT_NE(error.find(word), std::string::npos) << "\"" << error << "\" has no " << word;
  }
}

// One table of the second login is broken: those before it are new, it and those after it stay.
TEST(Tables, StayWhenTheNextLoginBreaksOff) {
  // Serves empty tables until IsBroken is set; from then on the character table throws, as if its
  // file could not be fetched.
  class Texts : public LogicDataTextLoader {
   public:
    bool IsBroken = false;
    std::string LoadTextAsset(std::string_view name) override {
      if (name == "CharacterDataModified" && IsBroken) throw DataError("no such bundle");
      return name == "GameConstants" ? DesignData::PropertyList("DailyRefreshTime=5", true) : "<plist><dict/></plist>";
    }
    List<std::string> LoadRecordSets(const TableSource& table) override { return {LoadTextAsset(table.File)}; }
  } texts;
  LogicDataManager data;
  // Runs just the step that reads the named file, so the test decides which tables come before the
  // break and which after it.
  const auto load = [&](const char* name) {
    for (const auto& step : data.LoadSteps()) {
      if (step.Source.File == name) step.Run(texts, LoadedFrom::kRecordSets);
    }
  };
  load("SkillData");
  load("CharacterDataModified");
  // Taken before the second login, to tell the old storages from whatever the manager hands out
  // later.
  const auto skills = data.SkillDataStorage();
  const auto characters = data.CharacterDataStorage();
  texts.IsBroken = true;
  load("SkillData");
  // The error has to reach the caller, and the storage from the first login must still be in place
  // afterwards.
  EXPECT_THROW(load("CharacterDataModified"), DataError);
  EXPECT_NE(data.SkillDataStorage(), skills);
  EXPECT_EQ(skills->SkillDataDict().Size(), 0u) << "rows of an earlier login stay readable";
  EXPECT_EQ(data.CharacterDataStorage(), characters);
  // This table was never loaded, so using it throws instead of passing for an empty one.
  EXPECT_THROW(data.ItemDataStorage()->Size(), AbsentError);
}

TEST(StatRules, AddUpBaseStatsAndTheirPower) {
  const DesignData data({{"StatusDataModified", "1 HPConst=10.0 HPCoef=2.0 AtkSpeed=1.5"},
                         {"CharacterLevelDataModified", "1 HP=100.0"},
                         {"CharacterStrengthenDataModified", "3 GradeStatCoefficient=1.5"},
                         {"GameConstants", "HPCombat=0.1 AttSpdCombat=100.0"}});
  EXPECT_EQ(data->GetCharacterBaseStat(StatType::HP, 1, 1, 3), 345);
  // HP gives 345 * 0.1 = 34.5. The other 50 comes from attack speed, the only other stat with a
  // weight here.
  EXPECT_EQ(data->CalculateCharacterBaseCombatPower(1, 1, 3), 84.5F);
  // Level 2 has no row in the level table, and that is an error rather than a power of 0.
  EXPECT_THROW(data->CalculateCharacterBaseCombatPower(1, 2, 3), AbsentError);
}

TEST(CharacterLevelTable, KnowsWhatLevelsCost) {
  // The rows are shuffled on purpose: costs have to be added up by level, not by place in the
  // file.
  const DesignData data({{"CharacterLevelDataModified", R"(
      3 ExpConsume=30 CoinConsume=300
      1 ExpConsume=10 CoinConsume=100
      2 ExpConsume=20 CoinConsume=200 PillConsume=1 LevelUpSkillSlot=1
    )"}});
  const auto levels = data->CharacterLevelDataStorage();
  int exp = 0;
  int coin = 0;
  int pill = 0;
  // Going from 1 to 3 pays rows 1 and 2 but not row 3: exp 10 + 20, coins 100 + 200, one pill. One
  // coin is missing, so the answer is false, yet the totals are still filled in for the caller.
  EXPECT_FALSE(levels->EnoughLevelUpConsume(1, 3, 30, 299, 1, exp, coin, pill));
  EXPECT_EQ((std::vector{exp, coin, pill}), (std::vector{30, 300, 1}));
  // With the full cost in hand the answer is the level reached, 3. One coin less gives 0, not some
  // level in between.
  EXPECT_EQ(levels->GetSkillLevelAbleConsume(1, 2, 30, 300, 1), 3);
  EXPECT_EQ(levels->GetSkillLevelAbleConsume(1, 2, 30, 299, 1), 0);
}

TEST(StageTable, LeadsFromStageToStage) {
  const DesignData data({{"StageInfoDataModified", R"(
      10101 StageType=1 ChapterNumber=1
      10102 StageType=1 ChapterNumber=1 ConditionStageIndex=10101 MonsterID_25=7
    )"}});
  const auto stages = data->StageInfoDataStorage();
  // 0 asks for the start of the chain, the stage without a condition. From there
  // ConditionStageIndex links a stage to the one before it, and 0 comes back at the end.
  EXPECT_EQ(stages->GetNextStageID(0), 10101);
  EXPECT_EQ(stages->GetNextStageID(10102), 0);
  // Five steps ahead would run past the end, so the last stage is returned.
  EXPECT_EQ(stages->GetStageIDModify(10101, 5), 10102);
  EXPECT_EQ(stages->GetChapterMaxStage(9), 0);
  // Columns count from 1 and the array from 0, so MonsterID_25 lands at index 24.
  EXPECT_EQ(stages->GetStageInfoData(10102)->MonsterIDs[24], 7);
}

TEST(StageMonsterTable, KnowsThePowerOfAllWhoHaveACharacter) {
  const DesignData data({{"StageMonsterDataModified", "7 Level=1 Grade=3\n8 CharacterID=1 Level=1 Grade=3"},
                         {"StatusDataModified", "1 HPConst=10.0 HPCoef=2.0 AtkSpeed=1.5"},
                         {"CharacterLevelDataModified", "1 HP=100.0"},
                         {"CharacterStrengthenDataModified", "3 GradeStatCoefficient=1.5"},
                         {"GameConstants", "HPCombat=0.1 AttSpdCombat=100.0"}});
  // Row 7 names no character, so there are no stats to work out a power from, and the lookup gives
  // an empty row.
  EXPECT_FALSE(data->StageMonsterDataStorage()->GetStageMonsterData(7));
  EXPECT_EQ(data->StageMonsterDataStorage()->GetStageMonsterData(8)->CombatPower, 84) << "84.5, to the even side";
}

TEST(PassTable, PutsTheTiersInOrderAndTheRepeatedOneAside) {
  // Tier 13 has a repeat value. It is left out of the ordered list and is found in its own
  // dictionary under the pass ID, 1, not under its tier ID.
  const DesignData data({{"PassData", "12 passID=1\n10 passID=1\n13 passID=1 repeat=5\n11 passID=1"}});
  std::vector<int> tiers;
  for (const auto tier : data->PassDataStorage()->GetPassDataList(1)) tiers.push_back(tier->ID);
  EXPECT_EQ(tiers, (std::vector{10, 11, 12}));
  EXPECT_EQ(data->PassDataStorage()->RepeatPassDict().At(1)->ID, 13);
}

TEST(PackageTable, JoinsBothFilesAndSharesTheRate) {
  // Row IDs 1 and 2 occur in both files and must not push each other out, since rows are joined by
  // PackageID.
  const DesignData data({{"PackageData", "1 PackageID=5 Rate=1\n2 PackageID=5 Rate=3"},
                         {"RewardData", "1 PackageID=5 Rate=4\n2 PackageID=6 Rate=2\n3 PackageID=7"}});
  const auto rates = [&](int package) {
    std::vector<float> found;
    for (const auto row : data->PackageDataStorage()->GetPackageDataList(package)) found.push_back(row->realRate);
    return found;
  };
  // The weights 1, 3 and 4 add up to 8, so the shares are 1/8, 3/8 and 4/8 in percent, with the
  // rows of PackageData in front.
  EXPECT_EQ(rates(5), (std::vector{12.5F, 37.5F, 50.0F}));
  EXPECT_EQ(rates(6), (std::vector{100.0F}));
  // The sum of the weights is 0 here, so the share must be 0 and not the result of a division by
  // zero.
  EXPECT_EQ(rates(7), (std::vector{0.0F})) << "no weight at all";
  EXPECT_TRUE(rates(8).empty());
}

TEST(GuildHuntRewardTable, FindsTheStepOfADamage) {
  const DesignData data({{"GuildHuntReward", R"(
      7 GuildHuntID=1 RequiredDamage=500
      3 GuildHuntID=1 RequiredDamage=100
      5 GuildHuntID=1 RequiredDamage=300
    )"}});
  const auto steps = data->GuildHuntRewardDataStorage();
  // A step covers damage up to and including its RequiredDamage: 300 still belongs to row 5, 301
  // to row 7. Beyond the last step the answer stays at row 7, with row 5 before it.
  for (const auto& [damage, before, current] : {std::tuple{50, 0, 3}, {300, 3, 5}, {301, 5, 7}, {9999, 5, 7}}) {
    Row<GuildHuntRewardData> previous;
    Row<GuildHuntRewardData> step;
    steps->CalculateGuildHuntRewardData(1, damage, previous, step);
    EXPECT_EQ(step->ID, current) << damage;
    // The first step has none before it, so previous stays empty, written as 0 in the list above.
    EXPECT_EQ(previous ? previous->ID : 0, before) << damage;
  }
  // The index counts from 0 in order of damage, so row 7 is last although the file has it first.
  EXPECT_EQ(steps->GetIndexOf(steps->GetGuildHuntRewardData(7)), 2);
}

TEST(ContentLimitTable, LocksUntilItsStageIsCleared) {
  const DesignData data({{"ContentLimitData", "1 ConditionValue=10105\n2 ConditionValue=-1\n3 ConditionValue=9"},
                         {"StageInfoDataModified", "10105 StageType=1"}});
  std::vector<std::string> toasts;
  // The text keeps a {0} after its key, which shows in the toasts whether a stage name was filled
  // in.
  ContentLimitDataStorage::SetServices({.LastClearedStage = [] { return 10104; },
                                        .GetString = [](const std::string& key) { return key + " {0}"; },
                                        .GetStageName = [](const StageInfoData&) { return "the pass"; },
                                        .ShowToast = [&](const std::string& text) { toasts.push_back(text); }});
  const auto isLocked = [&](int content, int cleared) {
    return data->ContentLimitDataStorage()->IsLimitCondition(static_cast<ContentLimitDataType>(content), cleared, true);
  };
  EXPECT_TRUE(isLocked(1, 0));
  EXPECT_FALSE(isLocked(1, 10105));
  // A condition of -1 stays locked however far the player has come.
  EXPECT_TRUE(isLocked(2, 99999));
  EXPECT_TRUE(isLocked(3, 1)) << "by a stage that there is not";
  EXPECT_TRUE(isLocked(4, 99999)) << "without a row";
  // Four of the five calls are locked but just two of them show a toast, and only content 1 has a
  // stage whose name can be filled in.
  EXPECT_EQ(toasts, (std::vector<std::string>{"content_limit_toast_01 the pass", "ui_main_29 {0}"}));
  // The services are static and hold a reference to the local toasts, so they have to be dropped
  // before it goes out of scope.
  ContentLimitDataStorage::SetServices({});
}

TEST(ItemTable, FindsTheSamePieceForAnotherClass) {
  const DesignData data({{"ItemDataModified", "10204 EquipType=4"}});
  const ItemData& item = *data->ItemDataStorage()->GetItemData(10204);
  // The class takes the place of the last digit: 10204 for class 2 is 10202.
  EXPECT_EQ(ItemDataStorage::GetEquipmentData(item, 2), 10202);
  EXPECT_EQ(ItemDataStorage::GetEquipmentData(item, 4), 10204);
}

}  // namespace
