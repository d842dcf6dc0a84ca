/*
 * Tests what the engine keeps on disk: preferences, secrets, the device's name, settings and
 * resources. Each test gets a fresh temporary folder as its data folder. Full disks, killed
 * processes and folders in place of files stand for the ways in which storage fails. The rules
 * under test are that a missing file is normal, an unreadable one throws, and a failed save leaves
 * the old state whole.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <string>
#include <thread>

#include "core/Error.h"
#include "core/Log.h"
#include "engine/base/Device.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/base/Resources.h"
#include "engine/base/SecretStore.h"
#include "engine/base/Settings.h"
#include "support/FullDisk.h"
#include "support/TempFolder.h"

using engine::Preferences;
using engine::SecretStore;

namespace {

class Storage : public testing::Test {
 protected:
  // The data folder is shared by the process and has to be set before a secret or the device's
  // name is asked for, since device.key and device.id are written there.
  void SetUp() override { engine::SetDataFolder(m_folder.Path()); }

  TempFolder m_folder;
  std::filesystem::path m_file = m_folder.Path() / "preferences";
};

TEST_F(Storage, PreferencesKeepEveryKindOfValue) {
  // The text holds a tab, a line break, a backslash before an n and an equals sign, and serves as
  // key and value, so both must survive whatever separates them in the file.
  const std::string text = "tab\there\nline \\n 한글 =";
  {
    Preferences prefs(m_file);
    prefs.SetInt("number", -5);
    prefs.SetFloat("volume", 0.1F);
    prefs.SetString(text, text);
    prefs.SetString("empty", "");
    prefs.SetInt("gone", 1);
    // No Flush follows, so the values reach the file when prefs is destroyed at the end of the
    // block.
    prefs.Remove("gone");
  }
  Preferences prefs(m_file);
  EXPECT_EQ(prefs.GetInt("number"), -5);
  EXPECT_EQ(prefs.GetFloat("volume"), 0.1F);
  EXPECT_EQ(prefs.GetString(text), text);
  // A stored empty text is a value and must not be replaced by the default.
  EXPECT_EQ(prefs.GetString("empty", "other"), "");
  EXPECT_FALSE(prefs.Has("gone"));
  EXPECT_EQ(prefs.GetInt("volume", 7), 7) << "a value of another kind reads as the default";
  prefs.Remove("volume");
  prefs.Flush();
  EXPECT_FALSE(Preferences(m_file).Has("volume"));
  prefs.RemoveAll();
  prefs.Flush();
  EXPECT_FALSE(Preferences(m_file).Has("number"));
}

TEST_F(Storage, AFullDiskLeavesTheOldPreferences) {
  Preferences prefs(m_file);
  prefs.SetString("state", "old");
  ASSERT_TRUE(prefs.Flush());
  prefs.SetString("state", "new" + std::string(10'000, 'x'));
  {
    // Writing fails only while this object lives. The end of the block lifts the limit, and the
    // second flush depends on that.
    const FullDisk disk(100);
    const auto sink = game::SetLogSink([](auto, auto) {});
    EXPECT_FALSE(prefs.Flush());
    game::SetLogSink(sink);
  }
  EXPECT_EQ(Preferences(m_file).GetString("state"), "old");
  // Nothing was set in between, so the failed flush must have left the values marked as unsaved.
  EXPECT_TRUE(prefs.Flush()) << "the next flush tries again";
  EXPECT_NE(Preferences(m_file).GetString("state"), "old");
}

TEST_F(Storage, AKillWhileSavingLeavesOneWholeState) {
  for (int round = 0; round < 10; ++round) {
    const pid_t child = fork();
    // The child never leaves its loop, so it cannot return into the test framework. Only the kill
    // ends it.
    if (child == 0) {
      Preferences prefs(m_file);
      // Each round goes on from the state that the last one left, starting at 1 when there is
      // none. The two numbers are set around 50,000 characters of padding, so a mixture of states
      // 7 and 8 would show as unequal numbers.
      for (int state = prefs.GetInt("first") + 1;; ++state) {
        prefs.SetInt("first", state);
        prefs.SetString("padding", std::string(50'000, 'x'));
        prefs.SetInt("last", state);
        prefs.Flush();
      }
    }
    while (!std::filesystem::exists(m_file)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // The added milliseconds move the kill from 20 to 29 ms after the wait, so the rounds meet
    // different moments of a save.
    std::this_thread::sleep_for(std::chrono::milliseconds(20 + round));
    kill(child, SIGKILL);
    // The child must be gone before the file is read, or it could still be writing.
    waitpid(child, nullptr, 0);
    const Preferences prefs(m_file);
    EXPECT_EQ(prefs.GetInt("first"), prefs.GetInt("last"));
  }
  EXPECT_GT(Preferences(m_file).GetInt("last"), 0);
}

TEST_F(Storage, ASecretIsReadableOnlyWithTheKeyOfThisDevice) {
  const std::string kept = SecretStore::Protect("secret-pw").value();
  EXPECT_EQ(kept.find("secret"), std::string::npos);
  // The same secret gives another text each time, so equal secrets cannot be told from what is
  // stored.
  EXPECT_NE(kept, SecretStore::Protect("secret-pw"));
  EXPECT_EQ(SecretStore::Unprotect(kept), "secret-pw");
  EXPECT_EQ(SecretStore::Unprotect(*SecretStore::Protect("")), "");

  struct stat key {};
  ASSERT_EQ(stat((m_folder.Path() / "device.key").c_str(), &key), 0);
  // The mask removes the bits for the file's type. What remains lets the owner read and write and
  // gives others nothing.
  EXPECT_EQ(key.st_mode & 0777, 0600U);

  std::string changed = kept;
  // The choice between A and B makes sure that the character really changes.
  changed[20] = changed[20] == 'A' ? 'B' : 'A';
  for (const std::string& bad : {changed, kept.substr(0, 30), std::string("v1:"), engine::ToBase64("secret-pw")}) {
    EXPECT_EQ(SecretStore::Unprotect(bad), std::nullopt) << bad;
  }
  std::filesystem::remove(m_folder.Path() / "device.key");
  // A lost key makes the secret unreadable but is no error, unlike a key that is there and cannot
  // be read.
  EXPECT_EQ(SecretStore::Unprotect(kept), std::nullopt);
}

TEST_F(Storage, AnUnreadableFileIsNotAMissingOne) {
  EXPECT_EQ(engine::ReadFile(m_file), std::nullopt);
  // The secret is made while the key is still good, so that below the key is the only obstacle to
  // reading it.
  const std::string secret = SecretStore::Protect("secret-pw").value();
  for (const char* name : {"preferences", "device.key", "device.id"}) {
    std::filesystem::remove(m_folder.Path() / name);
    // A folder under the file's name exists but cannot be read as a file, even by a user whom
    // permissions would not stop.
    std::filesystem::create_directory(m_folder.Path() / name);
  }
  EXPECT_THROW(Preferences{m_file}, game::DataError);
  EXPECT_THROW(SecretStore::Unprotect(secret), game::DataError);
  EXPECT_THROW(SecretStore::Protect("another"), game::DataError);
  EXPECT_THROW(engine::Device::UniqueId(), game::DataError);
}

TEST_F(Storage, WithoutADiskThereAreNoSecrets) {
  const FullDisk disk(0);
  const auto sink = game::SetLogSink([](auto, auto) {});
  // Without a stored key the secret could never be read again, so none is given out.
  EXPECT_EQ(SecretStore::Protect("secret-pw"), std::nullopt);
  // The name cannot be saved here, so the process itself has to remember it between the two calls.
  EXPECT_EQ(engine::Device::UniqueId(), engine::Device::UniqueId()) << "the device has a name all the same";
  game::SetLogSink(sink);
}

TEST_F(Storage, TheDeviceKeepsItsName) {
  const std::string id = engine::Device::UniqueId();
  EXPECT_EQ(id.size(), 32U);
  EXPECT_EQ(engine::Device::UniqueId(), id);
  EXPECT_EQ(engine::ReadFile(m_folder.Path() / "device.id"), id);
}

TEST_F(Storage, ARunMayReplaceASetting) {
  engine::Resources::SetFolder(m_folder.Path());
  engine::WriteFile(
      m_folder.Path() / "client.plist",
      "<plist><dict><key>address</key><string>http://a</string><key>size</key><integer>7</integer></dict></plist>");
  // Settings read earlier are dropped, so that the file just written is used. The reset at the end
  // keeps the replaced address from later tests.
  engine::Settings::Reset();
  EXPECT_EQ(engine::Settings::GetString("address"), "http://a");
  EXPECT_EQ(engine::Settings::GetInt("size"), 7);
  engine::Settings::Set("address=http://b?c=d");
  // Only the first equals sign separates name and value, so the one in the address stays.
  EXPECT_EQ(engine::Settings::GetString("address"), "http://b?c=d");
  EXPECT_EQ(engine::Settings::GetInt("address", 5), 5);
  EXPECT_EQ(engine::Settings::GetString("other", "none"), "none");
  EXPECT_THROW(engine::Settings::Set("address"), game::DataError);
  engine::Settings::Reset();
}

TEST_F(Storage, ResourcesStayInTheirFolder) {
  engine::Resources::SetFolder(m_folder.Path() / "content");
  engine::WriteFile(m_folder.Path() / "outside.txt", "outside");
  engine::WriteFile(m_folder.Path() / "content/ui/job1.png", "picture");
  engine::WriteFile(m_folder.Path() / "content/Version.txt", "1.2.10");
  EXPECT_EQ(engine::Resources::Read("Version.txt"), "1.2.10");
  // The endings are tried for the path without one: there is no job1.svg, so job1.png is found.
  EXPECT_EQ(engine::Resources::Find("ui/job1", {".svg", ".png"}), m_folder.Path() / "content/ui/job1.png");
  EXPECT_EQ(engine::Resources::Find("ui", {""}), std::nullopt) << "a folder is no resource";

  const auto sink = game::SetLogSink([](auto, auto) {});
  const std::string absolute = (m_folder.Path() / "outside.txt").string();
  // The file exists behind all three paths, so an empty result means refusal. Joining an absolute
  // path to a folder drops the folder, which is why that case needs its own check.
  for (const std::string& path : {std::string("../outside.txt"), std::string("ui/../../outside.txt"), absolute}) {
    EXPECT_EQ(engine::Resources::Read(path), std::nullopt) << path;
  }
  game::SetLogSink(sink);
}

}  // namespace
