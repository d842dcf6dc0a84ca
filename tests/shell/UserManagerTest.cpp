/*
 * Exercises UserManager through the preferences it reads and writes, in a temporary folder for
 * each test. A test changes the account, options or tutorials, then drops the manager and creates
 * a new one, so that what it finds afterwards has come from the disk. Other tests first write a
 * raw value into the preferences and check how the manager reads it.
 */
#include "shell/UserManager.h"

#include <gtest/gtest.h>

#include <string>

#include "core/Clock.h"
#include "core/TimeUtility.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "shell/BinaryUtil.h"
#include "support/TempFolder.h"

namespace game {
namespace {

// The data folder is set before the preferences are reopened, or they would still be those of the
// folder before. TearDown destroys the manager, which would otherwise carry its state into the
// next test.
class Users : public testing::Test {
 protected:
  void SetUp() override {
    engine::SetDataFolder(m_folder.Path());
    engine::ReopenPrefs();
  }
  void TearDown() override {
    UserManager::Destroy();
    engine::ReopenPrefs();
  }
  // As a new start of the game finds it.
  UserManager& Restarted() {
    // Both the manager and the open preferences go, so nothing is left in memory. A caller goes on
    // with the returned reference and no longer uses the one it had.
    UserManager::Destroy();
    engine::ReopenPrefs();
    return UserManager::Create();
  }

  TempFolder m_folder;
};

TEST_F(Users, TheAccountIsKeptAndNeverReadable) {
  UserManager& user = UserManager::Create();
  EXPECT_EQ(user.User(), UserProperty());
  user.SaveUserInfo("a", "secret-pw");
  user.SaveUserUID("77");
  EXPECT_EQ(Restarted().User(), (UserProperty{"a", "secret-pw", "77"}));

  const std::string stored = engine::Prefs().GetString("UserProperty");
  EXPECT_EQ(engine::ReadFile(m_folder.Path() / "preferences")->find("secret-pw"), std::string::npos);
  // Base64 alone would hide the password from a search of the file, so the value is decoded too.
  // The three characters cut off are the mark v1: in front of it.
  EXPECT_EQ(engine::FromBase64(stored.substr(3))->find("secret-pw"), std::string::npos);
}

TEST_F(Users, AnAccountInThePlainFormIsReadAndRewritten) {
  const std::string plain = engine::ToBase64(BinaryUtil<UserProperty>::Serialize({"a", "secret-pw", "77"}));
  engine::Prefs().SetString("UserProperty", plain);
  EXPECT_EQ(UserManager::Create().User().userPW, "secret-pw");
  // Creating the manager was enough to replace the unmarked value by a marked one.
  EXPECT_EQ(engine::Prefs().GetString("UserProperty").substr(0, 3), "v1:");
  EXPECT_EQ(Restarted().User().userPW, "secret-pw");
}

TEST_F(Users, WhatCannotBeReadCountsAsMissing) {
  struct Other {
    Text userID;
  };
  const std::string whole = BinaryUtil<UserProperty>::Serialize({"a", "b", "c"});
  // Nothing at all, garbage, a record one byte short, and a whole record with one field instead of
  // three. All are stored as valid Base64, so it is the record that cannot be read.
  for (const std::string& bytes : {std::string(), std::string("\xff\x01garbage"), whole.substr(0, whole.size() - 1),
                                   BinaryUtil<Other>::Serialize({"a"})}) {
    EXPECT_FALSE(BinaryUtil<UserProperty>::Deserialize(bytes)) << bytes;
    engine::Prefs().SetString("UserProperty", engine::ToBase64(bytes));
    EXPECT_EQ(Restarted().User(), UserProperty());
  }
  engine::Prefs().SetString("UserSeenTutorialIDs", "no list");
  EXPECT_TRUE(Restarted().SeenTutorialList().empty());
}

TEST_F(Users, OptionsStartAtTheirDefaultsAndAreStoredOnlyWhenChanged) {
  UserManager& user = UserManager::Create();
  std::string shown;
  // The position in the text is the option's number: only 1 and 8 start switched off.
  for (int option = 0; option <= 8; ++option) shown += user.GetOptionActive(OptionType{option}) ? '1' : '0';
  EXPECT_EQ(shown, "101111110");

  user.SetOptionActive(OptionType::CombatText, true);
  EXPECT_FALSE(engine::Prefs().Has("OptionEnum_CombatText"));
  user.SetOptionActive(OptionType::NotiReward, false);
  // A key that is not there would give the 9, so 0 proves that it was written.
  EXPECT_EQ(engine::Prefs().GetInt("OptionEnum_NotiReward", 9), 0);
  EXPECT_FALSE(Restarted().GetOptionActive(OptionType::NotiReward));
}

TEST_F(Users, AResetForgetsEverythingButTheDevice) {
  UserManager& user = UserManager::Create();
  user.SaveUserInfo("a", "b");
  user.SetIngamePlatformLogin(4);
  user.SaveSeenTutorial(3);
  user.SetOptionActive(OptionType::CombatHP, false);
  engine::Prefs().SetFloat("BGMVolume", 0.5f);
  user.ResetUserData();
  EXPECT_EQ(user.User(), UserProperty());
  EXPECT_TRUE(user.SeenTutorialList().empty());
  EXPECT_EQ(user.LoadPlatformType(), 0);
  EXPECT_FALSE(engine::Prefs().Has("TermAgree"));
  EXPECT_FALSE(engine::Prefs().Has("BGMVolume"));
  EXPECT_TRUE(user.GetOptionActive(OptionType::CombatHP));
  // What is switched off again after a reset is off at the next start, too.
  user.SetOptionActive(OptionType::CombatHP, false);
  EXPECT_FALSE(Restarted().GetOptionActive(OptionType::CombatHP));
}

TEST_F(Users, ARecoveredAccountTakesThePlaceOfTheOld) {
  UserManager& user = UserManager::Create();
  user.SaveUserInfo("old", "old-pw");
  user.SaveUserRecoverInfo("new", "new-pw");
  EXPECT_TRUE(user.IsRecoverID());
  user.OverwriteIDandPW(user.RecoverID(), user.RecoverPW());
  EXPECT_FALSE(user.IsRecoverID());
  EXPECT_EQ(Restarted().User(), (UserProperty{"new", "new-pw", {}}));
}

TEST_F(Users, SeenTutorialsKeepTheirOrderAndRepeats) {
  for (const int id : {5, 3, 5}) UserManager::Create().SaveSeenTutorial(id);
  EXPECT_EQ(Restarted().SeenTutorialList(), (List<std::int32_t>{5, 3, 5}));
}

TEST_F(Users, DailyKeysCountInServerTime) {
  Clock::Hold(DateTime::Parse("2020-01-01"));
  TimeUtility::SetServerBaseTime(DateTime::Parse("2024-03-05 23:59:30"));
  UserManager& user = UserManager::Create();
  user.SetDailyKeyAvailableTime("next");
  // Seconds since 1970 at the server's next midnight, half a minute after its 23:59:30. The held
  // clock stands in 2020 and must not show through.
  EXPECT_EQ(engine::Prefs().GetString("next"), "1709683200");
  EXPECT_EQ(user.GetDailyKeyAvailableTime("next").ToString(), "2024-03-06 00:00:00");
  user.SetDailyKeyTime("now");
  EXPECT_EQ(user.GetDailyKeyTime("now").ToString(), "2024-03-05 23:59:30");
  engine::Prefs().SetString("huge", "99999999999999999");
  // A key that is not there and a number of seconds beyond any usable date both give the server's
  // time less two days, here 3 March.
  for (const std::string key : {"missing", "huge"}) {
    EXPECT_EQ(user.GetDailyKeyTime(key).ToString(), "2024-03-03 23:59:30") << key;
  }
  Clock::Release();
}

}  // namespace
}  // namespace game
