/*
 * Checks the game's real tables against each other and against limits in the code, so that a slip
 * in editing fails here and not in play. Some tests read the raw property lists, where a missing
 * column can be noticed; others load everything through LogicDataManager and see what the game
 * sees. The tables of links, prices and sources near the tests are the rules, and the loops below
 * them apply these to each row. Most failures name the row or item to look at, and EXPECT lets a
 * run gather many of them at once.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <pugixml.hpp>
#include <regex>
#include <set>
#include <string>
#include <vector>

#include "core/Folders.h"
#include "core/Numbers.h"
#include "core/PList.h"
#include "gamedata/ShopRules.h"
#include "gamedata/Stats.h"
#include "gamedata/TextFileDataLoader.h"
#include "gamedata/tables/ChapterInfoData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/MileageData.h"
#include "gamedata/tables/SkillData.h"
#include "gamedata/tables/StageInfoData.h"
#include "model/Nickname.h"

using namespace game;

// What the game is played with: content/LogicData/. These tests hold the tables together while people edit them.

namespace {

const std::string kFolder = ProjectPath("content/LogicData/");

// Reads the file anew at each call. A test that looks up rows inside a loop therefore keeps the
// result in a variable.
PList File(const std::string& name) { return PList::FromFile(kFolder + name + ".xml"); }

// A column and the table whose rows it names; "" is the string bag, "packages" what both package tables hold. A column
// that ends in # stands for all its numbered ones: Buff# for Buff1, Buff2 ...
struct Link {
  const char* Table;
  std::vector<std::string> Columns;
  const char* Target;
};

// A new column that names rows of another table needs an entry here, or its ids go unchecked. A
// column name that matches nothing is passed over in silence, so spelling matters. A column may
// have two entries when its ids must exist in two tables, as CharacterID of
// StageMonsterDataModified does.
const std::vector<Link> kLinks{
    {"CharacterDataModified", {"Name"}, ""},
    {"CharacterDataModified", {"SkillList"}, "SkillData"},
    {"CharacterStrengthenDataModified", {"NextGrade"}, "CharacterStrengthenDataModified"},
    {"CharacterStrengthenDataModified", {"LevelLimit"}, "CharacterLevelDataModified"},
    {"CharacterEncExpData", {"RewardPackageID"}, "packages"},
    {"SkillData", {"SkillName", "SkillDesc"}, ""},
    {"SkillData", {"Buff#"}, "BuffData"},
    {"SkillData", {"Passive#"}, "PassiveData"},
    {"SkillData", {"SkillObj"}, "CharacterDataModified"},
    {"PassiveData", {"Buff#"}, "BuffData"},
    {"BuffData", {"Name"}, ""},
    {"SynergyData", {"BuffType"}, "BuffData"},
    {"EncyclopediaData", {"Buff#"}, "BuffData"},
    {"ItemDataModified", {"Name", "Desc"}, ""},
    {"ItemDataModified", {"BuffID#"}, "BuffData"},
    {"ItemDataModified", {"ItemStatusID#"}, "ItemStatusDataModified"},
    {"ItemStrengthenDataModified", {"MaterialID#"}, "ItemDataModified"},
    {"PackageData", {"PackageName"}, ""},
    {"PackageData", {"ReceiveID"}, "CharacterDataModified"},
    {"RewardData", {"ReceiveID"}, "ItemDataModified"},
    {"StageMonsterDataModified", {"CharacterID"}, "CharacterDataModified"},
    {"StageMonsterDataModified", {"CharacterID"}, "StatusDataModified"},
    {"StageMonsterDataModified", {"Level"}, "CharacterLevelDataModified"},
    {"StageMonsterDataModified", {"Grade"}, "CharacterStrengthenDataModified"},
    {"StageMonsterDataModified",
     {"WeaponID", "ArmorID", "GlovesID", "BootsID", "Accessory1ID", "Accessory2ID"},
     "ItemDataModified"},
    {"StageInfoDataModified", {"MonsterID_#", "FixCharacterID_#"}, "StageMonsterDataModified"},
    {"StageInfoDataModified", {"ConditionStageIndex"}, "StageInfoDataModified"},
    {"StageInfoDataModified", {"ClearRewardIndex", "ClearRewardIndex#"}, "packages"},
    {"ChapterInfoData", {"Title"}, ""},
    {"SubCampaignChapterData", {"StageList", "LimitStage"}, "StageInfoDataModified"},
    {"SubCampaignChapterData", {"StarCollectReward"}, "packages"},
    {"BountyData", {"LevelStages"}, "StageInfoDataModified"},
    {"BountyData", {"RewardDisplay"}, "ItemDataModified"},
    {"InstanceStageData", {"DungeonIndex"}, "InstanceDungeonData"},
    {"InstanceStageData", {"ClearReward"}, "packages"},
    {"InstanceStageData", {"CharacterArrange#"}, "CharacterDataModified"},
    {"InstanceItemData", {"BuffIndex"}, "BuffData"},
    {"InstanceItemData", {"Desc"}, ""},
    {"ArenaNormalRewardData", {"DailyRewardPackageID", "SeasonRewardPackageID"}, "packages"},
    {"GuildHuntData", {"StageInfoDataID"}, "StageInfoDataModified"},
    {"GuildHuntReward", {"GuildHuntID"}, "GuildHuntData"},
    {"GuildHuntReward", {"ResultRewardPackageID"}, "packages"},
    {"AutoBattleDataModified", {"MonsterID"}, "StageMonsterDataModified"},
    {"AutoBattleRewardData", {"ConditionIndex"}, "StageInfoDataModified"},
    {"AutoBattleRewardData", {"PackageIndex"}, "packages"},
    {"AutoBattleQuickPriceData", {"PriceIndex"}, "ItemDataModified"},
    {"AccountLevelData", {"RewardIPackageID"}, "packages"},
    {"MissionData", {"Title"}, ""},
    {"MissionData", {"RewardIndex"}, "ItemDataModified"},
    {"MissionProgressRewardData", {"PackageIndex"}, "packages"},
    {"AttendanceData", {"PackageIndex", "BonusPackageIndex"}, "packages"},
    {"PassData", {"freeItemID#", "premiumItemID#"}, "ItemDataModified"},
    {"MileageData", {"PackageID"}, "packages"},
    {"CharacterShopData", {"Package"}, "packages"},
    {"CharacterShopData", {"CurrencyID", "SubCurrencyID"}, "ItemDataModified"},
    {"CharacterShopData", {"PickupCharacterID"}, "CharacterDataModified"},
    {"ShopInfoData", {"Name", "Title", "Subtile", "Desc#"}, ""},
    {"ShopInfoData", {"RefreshCurrencyID"}, "ItemDataModified"},
    {"DialogueData", {"PortraitLeftName", "PortraitRightName", "SpeechText"}, ""},
    {"DialogueData", {"NextDialogue"}, "DialogueData"},
    {"TutorialData", {"TextID"}, ""},
    {"TutorialData", {"NextTutorial"}, "TutorialData"},
    {"DispatchData", {"Title", "Description"}, ""},
    {"DispatchData", {"RewardIndex"}, "ItemDataModified"},
    {"FacilityLevelData", {"FeeIndex#"}, "ItemDataModified"},
    {"FacilityFarmData", {"PerkTitle", "PerkDesc"}, ""},
    {"FacilityFarmData", {"AddRewardType", "LevelupItemIndex#"}, "ItemDataModified"},
    {"FacilityIndustryData", {"PerkTitle", "PerkDesc"}, ""},
    {"FacilityIndustryData", {"LevelupItemIndex#"}, "ItemDataModified"},
    {"FacilityResearchData", {"PerkTitle", "PerkDesc"}, ""},
    {"FacilityResearchData", {"LevelupItemIndex#"}, "ItemDataModified"},
    {"FacilityResearchData", {"BuffIndex#"}, "BuffData"},
    {"ContentLimitData", {"ConditionValue"}, "StageInfoDataModified"},
};

// Gives all names that a link to this table may use. These are the row keys, except for packages,
// where the PackageID column counts: a package can be spread over several rows, and the row's own
// key is not its id.
std::set<std::string> Keys(const std::string& table) {
  std::set<std::string> keys;
  if (table != "packages") {
    for (const auto& [key, value] : File(table.empty() ? "StringBag_en" : table)) keys.insert(key);
    return keys;
  }
  for (const char* packages : {"PackageData", "RewardData"}) {
    for (const auto& [id, row] : File(packages)) keys.insert(row.AsDict().At("PackageID").AsText());
  }
  return keys;
}

bool IsNamed(const std::string& column, const std::string& name) {
  // "Buff#" fits Buff1 and Buff12, but neither Buff, which has no digit, nor BuffValue1, where
  // letters follow the stem. This is why ClearRewardIndex is listed both with and without the
  // sign.
  if (!name.ends_with('#')) return column == name;
  const std::string stem = name.substr(0, name.size() - 1);
  return column.starts_with(stem) && column.size() > stem.size() &&
         std::all_of(column.begin() + static_cast<std::ptrdiff_t>(stem.size()), column.end(),
                     [](char digit) { return digit >= '0' && digit <= '9'; });
}

// What a column names: one thing, or a list of them.
std::vector<std::string> Entries(const PValue& value) {
  // Numbers become text here, so that 7 in a column matches the key "7". Whatever is neither text
  // nor an integer is read as a list.
  if (value.IsText() || value.IsInteger()) return {value.AsText()};
  std::vector<std::string> entries;
  for (const PValue& entry : value.AsList()) entries.push_back(entry.AsText());
  return entries;
}

TEST(SampleData, EveryIdAndTextKeyLeadsSomewhere) {
  for (const auto& [table, names, target] : kLinks) {
    // Read once for each link, outside the loop over the rows, since Keys goes to the files again
    // at each call.
    const std::set<std::string> known = Keys(target);
    for (const auto& [id, row] : File(table)) {
      for (const auto& [column, value] : row.AsDict()) {
        // The capture gives the structured binding a name of its own, because not all compilers
        // can capture a binding directly.
        const auto isThis = [&column = column](const std::string& name) { return IsNamed(column, name); };
        if (std::none_of(names.begin(), names.end(), isThis)) continue;
        for (const std::string& entry : Entries(value)) {
          // 0 and -1 say that the column names nothing, so they need no row in the target table.
          const bool isNothing = entry == "0" || entry == "-1";
          EXPECT_TRUE(isNothing || known.contains(entry)) << table << " " << id << ": " << column << " " << entry;
        }
      }
    }
  }
}

// Of two equal keys a property list keeps the later one, so a copied row that keeps its id replaces the other.
void ExpectEachKeyOnce(pugi::xml_node dict, const std::string& place) {
  // The set belongs to one dict, so two rows may have the same columns. The XML is read directly
  // because a PList has already dropped the first of two equal keys.
  std::set<std::string> known;
  for (const pugi::xml_node key : dict.children("key")) {
    const std::string name = key.child_value();
    if (!known.insert(name).second) ADD_FAILURE() << place << ": " << name << " stands there twice";
    // Where no dict comes after the key, pugixml returns an empty node, whose children are empty
    // too, and the recursion ends. The place grows on the way down, so a message gives the file,
    // then the row, then the column.
    ExpectEachKeyOnce(key.next_sibling("dict"), place + ' ' + name);
  }
}

TEST(SampleData, EveryRowAndColumnStandsThereOnce) {
  // Goes through the folder itself and not through kLinks, so a new table is covered without an
  // entry anywhere.
  for (const auto& file : std::filesystem::directory_iterator(kFolder)) {
    pugi::xml_document document;
    document.load_file(file.path().c_str());
    ExpectEachKeyOnce(document.child("plist").child("dict"), file.path().stem());
  }
}

// Without one of these a character has no stats, and battles leave it out.
TEST(SampleData, WhoeverFightsHasStats) {
  const std::set<std::string> stats = Keys("StatusDataModified");
  for (const auto& [id, row] : File("CharacterDataModified")) {
    // Characters with a "hide" other than 0 count as things that do not fight, and need no row of
    // stats.
    const bool isThing = row.AsDict().GetValue<std::int32_t>("hide") != 0;
    EXPECT_TRUE(isThing || stats.contains(id)) << "StatusDataModified has no row " << id << " for the character";
  }
  for (const auto& [id, row] : File("StageMonsterDataModified")) {
    // The test of the links looks at columns that are there and cannot notice a missing one, so
    // these two are asked for by name.
    for (const char* column : {"Level", "Grade"}) {
      EXPECT_TRUE(row.AsDict().Find(column)) << "StageMonsterDataModified, row " << id << " has no " << column;
    }
  }
}

TEST(SampleData, EveryStatHasANameAndEveryBuffKnowsItsStat) {
  const std::set<std::string> texts = Keys("");
  for (const StatInfo& info : kStats) {
    // None stands for no stat at all, so it needs no text.
    const bool isNone = info.Stat == StatType::None;
    EXPECT_TRUE(isNone || texts.contains(std::string(info.Name))) << "stat " << static_cast<int>(info.Stat);
  }
  for (const auto& [id, row] : File("BuffData")) {
    const PList& buff = row.AsDict();
    const auto stat = buff.GetValue<std::int32_t>("StatType");
    // kCount is one past the last stat, so a value equal to it is already too high.
    EXPECT_LT(stat, static_cast<std::int32_t>(StatType::kCount)) << "BuffData, row " << id;
  }
}

TEST(SampleData, TheCampaignLeadsThroughAllStagesOfAllChapters) {
  LogicDataManager data;
  TextFileDataLoader loader(kFolder);
  data.LoadLogicData(loader);

  // Follows the campaign as a player does: the stage after 0 is the first, and 0 as the next one
  // means the end.
  std::vector<int> road;
  for (int stage = data.StageInfoDataStorage()->GetNextStageID(0); stage != 0;
       stage = data.StageInfoDataStorage()->GetNextStageID(stage)) {
    road.push_back(stage);
  }
  std::vector<int> stages;
  for (const auto& [chapter, row] : data.ChapterInfoDataStorage()->ChapterDataDict()) {
    // Builds the same road from the number of stages in each chapter. Chapter 3 with 5 stages
    // gives 10301 to 10305.
    for (int stage = 1; stage <= row.StageNumber; ++stage) stages.push_back(10000 + chapter * 100 + stage);
  }
  // The comparison covers order as well as content, so a stage left out, visited twice or out of
  // turn fails.
  EXPECT_EQ(road, stages);
  const GameConstantsData& constants = data.GameConstantsDataStorage()->GameConstantsData();
  EXPECT_EQ(road.back(), constants.CampaignStageLimit);
  // Takes the chapter out of the stage number: 10305 / 100 is 103, and 103 % 100 is 3.
  EXPECT_EQ(road.back() / 100 % 100, constants.LastChapter);
}

// Gates that no code reads: the farewell house has gate 34, friends and adverts are open from the start, packages are
// sold by the passes' screen, and there is no chat.
const std::set<std::string> kGatesWithoutScreen{"13", "22", "26", "27", "29"};

TEST(SampleData, EveryGateOpensWithinTheCampaign) {
  const PList gates = File("ContentLimitData");
  const auto lastStage = File("GameConstants").GetValue<std::int32_t>("CampaignStageLimit");
  // The gates are numbered from 1 and kSideMenu is the last one tested. A gate added behind it in
  // the enum needs a new end for this loop.
  for (int gate = 1; gate <= static_cast<int>(ContentLimitDataType::kSideMenu); ++gate) {
    const std::string id = std::to_string(gate);
    if (kGatesWithoutScreen.contains(id)) continue;
    // ASSERT and not EXPECT, because the next line reads the row.
    ASSERT_TRUE(gates.Find(id)) << "gate " << gate << " is missing, which closes it for everybody";
    const auto stage = gates.At(id).AsDict().GetValue<std::int32_t>("ConditionValue");
    // 0 names no stage and is allowed. A stage behind the campaign's last one could not be
    // reached, and the gate would stay shut.
    EXPECT_TRUE(stage >= 0 && stage <= lastStage) << "gate " << gate;
  }
}

TEST(SampleData, EverySkillThatScreensListHasANameAndAPicture) {
  for (const auto& [id, row] : File("SkillData")) {
    // A Slot column marks the skills that screens list; the others may go without a name or
    // picture. Here the columns must exist, while the test of the links checks that the name and
    // description lead to texts.
    if (!row.AsDict().Find("Slot")) continue;
    for (const char* column : {"SkillName", "SkillDesc", "SkillIcon"}) {
      EXPECT_TRUE(row.AsDict().Find(column)) << id << " has no " << column;
    }
  }
}

TEST(SampleData, EachMainSkillHasAnEffectOfItsOwn) {
  LogicDataManager data;
  TextFileDataLoader loader(kFolder);
  data.LoadLogicData(loader);
  std::map<std::int32_t, std::string> skills;  // by effect
  for (const auto& [id, skill] : data.SkillDataStorage()->SkillDataDict()) {
    if (skill.SkillKind != SkillKind::Manual) continue;
    EXPECT_NE(skill.SkillEffect, 0) << id;
    // try_emplace keeps the first name stored for an effect and returns it. If effect 5 came first
    // with skill A, a later row of A passes and a row of B fails, so rows of one skill may share
    // an effect.
    EXPECT_EQ(skills.try_emplace(skill.SkillEffect, skill.SkillName).first->second, skill.SkillName);
  }
}

TEST(SampleData, EveryRandomNicknameIsShortEnough) {
  const PList lists = File("NicknameList");
  // Cutting a name to the longest length allowed leaves it unchanged exactly when it fits.
  const auto expectToFit = [](const std::string& name) { EXPECT_EQ(SafeSubString(name, 0, kLongestNickname), name); };
  for (const auto& [place, name] : lists.At("Suffix_en").AsDict()) expectToFit(name.AsText());
  // Prefixes and suffixes are joined in all combinations, so 3 of one and 4 of the other make 12
  // names. One long suffix can therefore fail together with some prefixes and pass with the rest.
  for (const auto& [place, prefix] : lists.At("Prefix").AsDict()) {
    for (const auto& [end, suffix] : lists.At("Suffix").AsDict()) expectToFit(prefix.AsText() + suffix.AsText());
  }
}

// --- What things cost, and where it comes from

using Columns = std::vector<std::pair<const char*, std::vector<std::string>>>;

// The items that a price names in the tables.
const Columns kPrices{
    {"ShopGoodsData", {"PriceType"}},
    {"ShopInfoData", {"RefreshCurrencyID"}},
    {"CharacterShopData", {"CurrencyID", "SubCurrencyID"}},
    {"AutoBattleQuickPriceData", {"PriceIndex"}},
    {"FacilityLevelData", {"FeeIndex#"}},
    {"FacilityFarmData", {"LevelupItemIndex#"}},
    {"FacilityIndustryData", {"LevelupItemIndex#"}},
    {"FacilityResearchData", {"LevelupItemIndex#"}},
    {"ItemStrengthenDataModified", {"MaterialID#"}},
};
// Those of prices whose item is not named in a table: hero levels and the level-sync centre, the arenas, and all that
// is paid with chimes.
const std::set<std::string> kOtherPrices{"1", "4", "5", "13", "21", "29", "45"};

// Columns that name items directly. Of the passes the free column alone counts, so an item found
// just among the premium ones is not taken as earned.
const Columns kEarnedItems{
    {"MissionData", {"RewardIndex"}},
    {"DispatchData", {"RewardIndex"}},
    {"PassData", {"freeItemID#"}},
};
// These columns hold package ids, not items. EarnedItems looks up in RewardData what the packages
// contain.
const Columns kEarnedPackages{
    {"StageInfoDataModified", {"ClearRewardIndex", "ClearRewardIndex#"}},
    {"SubCampaignChapterData", {"StarCollectReward"}},
    {"InstanceStageData", {"ClearReward"}},
    {"ArenaInfoData", {"MatchWinRewardPackageID", "MatchDefeatRewardPackageID"}},
    {"ArenaNormalRewardData", {"DailyRewardPackageID", "SeasonRewardPackageID"}},
    {"GuildHuntReward", {"ResultRewardPackageID"}},
    {"AutoBattleRewardData", {"PackageIndex"}},
    {"AccountLevelData", {"RewardIPackageID"}},
    {"MissionProgressRewardData", {"PackageIndex"}},
    {"AttendanceData", {"PackageIndex", "BonusPackageIndex"}},
    {"CharacterEncExpData", {"RewardPackageID"}},
};
// What the rules give: stamps for letters, hearts from friends, farewell letters for heroes who leave.
const std::set<std::string> kEarnedByRules{"7", "14", "28"};

// Adds to the set without clearing it, so a caller can start from items of its own and collect
// several tables into one set. Columns are matched as in the test of the links, numbered ones
// included.
void Collect(const Columns& columns, std::set<std::string>& found) {
  for (const auto& [table, names] : columns) {
    for (const auto& [id, row] : File(table)) {
      for (const auto& [column, value] : row.AsDict()) {
        const auto isThis = [&column = column](const std::string& name) { return IsNamed(column, name); };
        if (std::none_of(names.begin(), names.end(), isThis)) continue;
        for (const std::string& entry : Entries(value)) found.insert(entry);
      }
    }
  }
}

// Gathers the items in widening steps: what the rules give, what tables name directly, what earned
// packages hold, and last what the shop sells for any of these. The order matters, since the shop
// step builds on all that was found before.
std::set<std::string> EarnedItems() {
  std::set<std::string> earned = kEarnedByRules;
  Collect(kEarnedItems, earned);
  std::set<std::string> packages;
  Collect(kEarnedPackages, packages);
  // The stage's own id is counted as a package too, so rows of RewardData filed under a stage
  // number are earned by that stage.
  for (const auto& [stage, row] : File("StageInfoDataModified")) packages.insert(stage);
  for (const auto& [id, row] : File("RewardData")) {
    if (packages.contains(row.AsDict().At("PackageID").AsText())) earned.insert(row.AsDict().At("ReceiveID").AsText());
  }
  // Goods whose own price can be earned.
  const PList goods = File("ShopGoodsData");
  // Repeats until a round adds nothing, because an item may be bought with another that is sold
  // further down. If row 1 sells item 9 for 8 and row 2 sells 8 for an earned item, the first
  // round adds 8, the second 9, and the third ends the loop. The set starts with the items of the
  // rules, so its size differs from 0 and the first round takes place.
  for (std::size_t before = 0; before != earned.size();) {
    before = earned.size();
    for (const auto& [id, row] : goods) {
      if (earned.contains(row.AsDict().At("PriceType").AsText())) earned.insert(row.AsDict().At("ItemID").AsText());
    }
  }
  return earned;
}

TEST(SampleData, WhateverAPriceAsksForCanBeEarned) {
  std::set<std::string> asked = kOtherPrices;
  Collect(kPrices, asked);
  const std::set<std::string> earned = EarnedItems();
  const PList everything = PList::FromFile(ProjectPath("content/scenarios/everything.plist"));
  for (const std::string& item : asked) {
    // 0 as a currency means that no item is asked for.
    if (item == "0") continue;
    EXPECT_TRUE(earned.contains(item)) << "item " << item;
    // The scenario that is meant to hold everything must list the item as well, so a new currency
    // has to be entered there too.
    EXPECT_TRUE(everything.At("Items").AsDict().Find(item)) << "item " << item << " of the scenario with everything";
  }
}

TEST(SampleData, NoPriceIsHigherThanWhatAPlayerCanHold) {
  LogicDataManager data;
  TextFileDataLoader loader(kFolder);
  data.LoadLogicData(loader);
  const GameConstantsData& constants = data.GameConstantsDataStorage()->GameConstantsData();
  const std::map<int, int> purses{{ItemID::FriendPoint, constants.FriendsLifeHoldMax},
                                  {ItemID::Mileage, constants.MileageMax}};
  const auto expectPayable = [&purses](int item, int price) {
    // An item without a purse here has no limit in this test and passes at any price.
    EXPECT_TRUE(!purses.contains(item) || price <= purses.at(item)) << price << " of item " << item;
  };
  for (const auto& [id, shop] : data.CharacterShopDataStorage()->CharacterShopDataDict()) {
    // Asks the shop rules for the price of ten draws, so it is the amount the code works out that
    // is compared and not a raw column.
    const Cost ten = PriceOfDraws(shop, kTenDraws, protocol::CharacterShopBuyType::Currency);
    expectPayable(ten.ItemID, ten.Amount);
  }
  // A tier above MileageMax could not be reached, since the points stop growing at that limit.
  for (const auto& [id, tier] : data.MileageDataStorage()->MileageDataDict())
    expectPayable(ItemID::Mileage, tier.Point);
  for (const auto& [id, row] : File("ShopGoodsData")) {
    expectPayable(row.AsDict().GetValue<std::int32_t>("PriceType"), row.AsDict().GetValue<std::int32_t>("Price"));
  }
}

// What the code fills in, such as {0}, and the tags of colours and pictures. An order of words may differ.
std::multiset<std::string> PlacesAndTags(const std::string& text) {
  // Finds {0}, opening and closing tags such as <size=99> and </size>, and the listed words after
  // #. A letter, digit or underscore must follow the bracket, so "a < b" holds no tag. The
  // expression is static because building it for each text would be slow.
  static const std::regex part(R"(\{[^}]*\}|</?\w+[^>]*>|#(lco|rco|cc|lp|rp|spo|spc))");
  // A multiset counts repeats but forgets the order: "{0} of {1}" equals "{1}: {0}", while a text
  // that uses {0} twice does not equal one that uses it once.
  std::multiset<std::string> parts;
  for (std::sregex_iterator found(text.begin(), text.end(), part), end; found != end; ++found) {
    parts.insert(found->str());
  }
  return parts;
}

TEST(SampleData, EachTranslationHasThePlacesAndTagsOfTheEnglishText) {
  const PList english = File("StringBag_en");
  for (const char* language : {"kr", "jp", "tw", "id", "th", "vi"}) {
    // Goes through the translated texts, so an English text without a translation passes here,
    // while a translated key unknown in English fails.
    for (const auto& [key, text] : File(std::string("StringBag_") + language)) {
      const PValue* original = english.Find(key);
      // ASSERT ends the whole test at the first unknown key, since the next line reads the English
      // text through this pointer.
      ASSERT_TRUE(original) << language << " has a text that nothing asks for: " << key;
      EXPECT_EQ(PlacesAndTags(text.AsText()), PlacesAndTags(original->AsText())) << language << " " << key;
    }
  }
}

}  // namespace
