/*
 * Fills the string storage from texts held in memory and checks the choice of language, the markup
 * and the names and times built from the texts. With hands the texts to the loader, loads the
 * storage and returns it. The choice depends on LC_ALL and on a number in the preferences, so the
 * fixture gives each test a new folder and a fixed locale. Tests that need another locale set it
 * before they call With.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/Clock.h"
#include "core/TimeUtility.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/draw/TextLayout.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/ItemData.h"
#include "shell/StringBagStorage.h"
#include "support/TempFolder.h"

namespace game {
namespace {

// One text file for every language, unless English has its own; remembers which was asked for last.
class Texts : public LogicDataTextLoader {
 public:
  // Keys and texts go into the list unescaped, so a test's text must not hold characters that mean
  // something in XML, such as < or &.
  std::string LoadTextAsset(std::string_view name) override {
    Asked = name;
    std::string list = "<plist><dict>";
    // With no English of its own, a test gets the same texts for the chosen language and for the
    // English behind it.
    const auto& texts = name == "StringBag_en" && !English.empty() ? English : All;
    for (const auto& [key, text] : texts) list += "<key>" + key + "</key><string>" + text + "</string>";
    return list + "</dict></plist>";
  }
  List<std::string> LoadRecordSets(const TableSource&) override { return {}; }

  std::map<std::string, std::string> All;
  std::map<std::string, std::string> English;
  std::string Asked;
};

class StringBag : public testing::Test {
 protected:
  void SetUp() override {
    engine::SetDataFolder(m_folder.Path());
    // The preferences are reopened after the folder has changed, so that they come from the new
    // one.
    engine::ReopenPrefs();
    setenv("LC_ALL", "en_US.UTF-8", 1);
  }
  void TearDown() override {
    // The storage is shared by the whole program and would carry its texts into the next test.
    StringBagStorage::Destroy();
    unsetenv("LC_ALL");
  }
  // Loading happens in here, so the locale, a saved language and m_texts.English have to be set
  // before the call. The reference is good until TearDown destroys the storage.
  StringBagStorage& With(std::map<std::string, std::string> texts) {
    m_texts.All = std::move(texts);
    StringBagStorage::Create().Load(m_texts);
    return StringBagStorage::Create();
  }

  TempFolder m_folder;
  Texts m_texts;
};

TEST_F(StringBag, ChoosesTheSavedLanguageOrThatOfTheDevice) {
  struct Case {
    std::string Locale;
    int Saved;
    std::string File;
    int Current;
  };
  // A saved 0 means that nothing is saved. A saved language wins over the locale, as Japanese does
  // over ko_KR. Language 4 stays the current one although it reads the English file, and zh_CN
  // gets English while zh_TW has a file of its own.
  for (const Case& c : std::vector<Case>{{"ko_KR", 0, "StringBag_kr", 2},
                                         {"zh_CN", 0, "StringBag_en", 1},
                                         {"zh_TW", 0, "StringBag_tw", 5},
                                         {"fr_FR", 0, "StringBag_en", 1},
                                         {"ko_KR", 3, "StringBag_jp", 3},
                                         {"ko_KR", 4, "StringBag_en", 4}}) {
    // The case before has left its choice in the preferences, where it would win over the next
    // locale.
    engine::Prefs().RemoveAll();
    if (c.Saved != 0) engine::Prefs().SetInt("StringBagLanguage", c.Saved);
    setenv("LC_ALL", c.Locale.c_str(), 1);
    EXPECT_EQ(With({}).CurrentLanguage(), SupportLanguage{c.Current}) << c.Locale;
    // Asked holds the last name, so any English texts for the gaps have to be loaded before those
    // of the chosen language.
    EXPECT_EQ(m_texts.Asked, c.File);
    EXPECT_EQ(engine::Prefs().GetInt("StringBagLanguage"), c.Current);
  }
}

TEST_F(StringBag, WhatIsNotTranslatedIsEnglish) {
  setenv("LC_ALL", "ko_KR.UTF-8", 1);
  m_texts.English = {{"yes", "Yes"}, {"play", "Play"}};
  const StringBagStorage& bag = With({{"yes", "네"}});
  EXPECT_EQ(bag.GetString("yes"), "네");
  EXPECT_EQ(bag.GetString("play"), "Play");
}

TEST_F(StringBag, NoLineEndsInsideTheNameOfAHeroOrARealm) {
  setenv("LC_ALL", "th_TH.UTF-8", 1);
  With({{"ch_name_2", "โอโด เบลเวเธอร์"}, {"ui_faciton_02", "โวซิฟ"}});
  const engine::TextStyle style{.BreaksWords = false};
  for (const char* name : {"โอโด", "โวซิฟ"}) {
    // The width is 4 short of what the name needs, so a layout that found a place to break it
    // would answer two lines.
    const float tooNarrow = engine::TextLayout(name, style).Size().X - 4;
    EXPECT_EQ(engine::TextLayout(name, style, tooNarrow).LineCount(), 1) << name;
  }
}

TEST_F(StringBag, ExpandsItsMarkup) {
  const StringBagStorage& bag = With({{"color", "#lcocc8800#rcox#cc"},
                                      {"sprite", "a\\nb #spo5#spc #lpb#rp"},
                                      {"level", "Lv {0} of {1}"},
                                      {"bad", "{0"},
                                      {"mn_character_10", "Lv"}});
  // Here #lco opens the tag up to its #, #rco closes it after cc8800, and #cc ends the colour.
  EXPECT_EQ(bag.GetString("color"), "<color=#cc8800>x</color>");
  // The text holds a backslash and an n, which become a line break; #spo and #spc enclose the
  // sprite's name, #lp and #rp stand for the angle brackets.
  EXPECT_EQ(bag.GetString("sprite"), "a\nb <sprite name=\"5\"> <b>");
  EXPECT_EQ(bag.GetString("level", 3, "ten"), "Lv 3 of ten");
  // A number gets its thousands separated, while a text with the same digits stays as it is.
  EXPECT_EQ(bag.GetString("level", 1000, "1000"), "Lv 1,000 of 1000");
  // A brace that is never closed leaves the text unformatted and does not throw.
  EXPECT_EQ(bag.GetString("bad", 3), "{0");
  // Keys are case-sensitive: there is a "color" but no "Color".
  EXPECT_EQ(bag.GetString("Color"), "String Bag Key Not Found");
  EXPECT_EQ(bag.Lv(), "Lv.");
}

TEST_F(StringBag, NamesThingsByTheirNumbers) {
  const StringBagStorage& bag = With({{"ui_grade_03", "rare"},
                                      {"ui_grade_10", "legend"},
                                      {"ui_grade_16", "myth"},
                                      {"ui_faciton_02", "realm"},
                                      {"mn_character_53", "ring"},
                                      {"mn_character_32", "staff"},
                                      {"mn_facility_research_perk_05", "healer"},
                                      {"it_nomal_07", "stone"},
                                      {"mn_mission_tab_achievement", "feats"}});
  EXPECT_EQ(bag.GetGradeName(3), "rare");
  // Grades without a text of their own take that of their band: 12 is named by 10 and 20 by 16.
  EXPECT_EQ(bag.GetGradeName(12), "legend");
  EXPECT_EQ(bag.GetGradeName(20), "myth");
  // The colour is 255, 206, 241, the same that SpriteManagerTest expects for grade 16.
  EXPECT_EQ(bag.GetGradeColorText(20), "<color=#ffcef1>myth</color>");
  EXPECT_EQ(bag.GetRealmColorText(2), "<color=#F5B827>realm</color>");
  // The two methods number things differently: 4 is text 53 here and text 32 in
  // GetEquipTypeString, which turns to the research perks for 15, with 05 as the text.
  EXPECT_EQ(bag.GetEquipmentType(4), "ring");
  EXPECT_EQ(bag.GetEquipTypeString(4), "staff");
  EXPECT_EQ(bag.GetEquipTypeString(15), "healer");
  EXPECT_EQ(bag.GetItemIDString(7), "stone");
  EXPECT_EQ(bag.GetMissionTypeString(3), "feats");
  // Numbers outside of the lists, and item 8, which has no text, give an empty string and not the
  // "Not Found" of GetString.
  for (const std::string& none : {bag.GetEquipmentType(5), bag.GetEquipmentType(-1), bag.GetJobString(0),
                                  bag.GetJobString(6), bag.GetEquipTypeString(7), bag.GetItemIDString(8)}) {
    EXPECT_EQ(none, "");
  }
}

TEST_F(StringBag, TellsTheTimeInItsLargestUnit) {
  // Two sets of keys are in use, spelled "message" and "messege": the calls with flags read the
  // first and those without read the second.
  const StringBagStorage& bag = With({{"ui_message_remaintime_date", "{0}d"},
                                      {"ui_message_remaintime_hour", "{0}h"},
                                      {"ui_message_remaintime_min", "{0}m"},
                                      {"ui_message_remaintime_sec", "{0}s"},
                                      {"ui_messege_remaintime_date", "{0} days"},
                                      {"ui_messege_remaintime_hour", "{0} hours"},
                                      {"ui_message_remaintime_hour_under", "or less"}});
  // Both clocks stand still at the same moment, or 40 seconds could have become 39 by the time
  // they are read.
  Clock::Hold(DateTime::Parse("2024-01-01"));
  TimeUtility::SetServerBaseTime(DateTime::Parse("2024-01-01"));
  const auto in = [](int seconds) { return TimeUtility::ServerBaseUtcNow() + TimeSpan::FromSeconds(seconds); };
  EXPECT_EQ(bag.GetRemainTimeString(in(40), true, true), "40s");
  // The first flag lets seconds be shown. The second has to fit the direction, true for a time
  // ahead and false for one gone by.
  EXPECT_EQ(bag.GetRemainTimeString(in(40), false, true), "");
  EXPECT_EQ(bag.GetRemainTimeString(in(40), true, false), "");
  EXPECT_EQ(bag.GetRemainTimeString(in(-3 * 3600), true, false), "3h");
  // 200,000 seconds are 2 days and more than 7 hours; the rest is dropped.
  EXPECT_EQ(bag.GetRemainTimeString(in(200'000), true, true), "2d");
  // Half an hour is rounded up to one, which the second text then limits.
  EXPECT_EQ(bag.GetRemainTimeString(in(1800)), "1 hours or less");
  EXPECT_EQ(bag.GetRemainTimeString(in(200'000)), "2 days");
  Clock::Release();
}

}  // namespace
}  // namespace game
