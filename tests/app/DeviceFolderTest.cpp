/*
 * Starts the real program as a separate process and checks how it treats the user's data folder
 * before it gives up. Home takes the place of the user's data directory through an environment
 * variable, and Device is the folder the game uses inside it. Each test lays out files, lets the
 * program run to its end, and then looks at what is left on disk.
 */
#include <gmock/gmock.h>

#include "core/Folders.h"
#include "engine/base/DataFolderLock.h"
#include "support/Process.h"
#include "support/TempFolder.h"

namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

// The real program, for a user whose data folder is the test's.
class DeviceFolder : public testing::Test {
 protected:
  // Answers what the game said as it refused to start. Where the folder is in order, the missing display stops it.
  std::string WhyItDoesNotStart(const fs::path& game = game::ProgramPath("game")) const {
    Process program({"env", "XDG_DATA_HOME=" + Home.Path().string(), "SDL_VIDEODRIVER=none", game, "--set",
                     "server=http://127.0.0.1:1/"},
                    Process::Output::kCaptured);
    const std::string reason = program.ReadLine();
    // Waits for the process to end, so it no longer holds or changes the folder when the test
    // looks at it.
    EXPECT_EQ(program.WaitForResult(), 1) << reason;
    return reason;
  }

  // Device is built from Home, and members are initialised in the order of declaration, so Home
  // has to stay first.
  TempFolder Home;
  fs::path Device = Home.Path() / "halvenor/game";
};

TEST_F(DeviceFolder, WithAnUnreadableFileIsLeftAlone) {
  for (const char* name : {"preferences", "device.key", "device.id"}) {
    // Each round starts from an empty folder, so the broken link of the last round cannot be the
    // one reported.
    fs::remove_all(Device);
    fs::create_directories(Device);
    fs::create_symlink(name, Device / name);  // a link to itself cannot be read, not even by root
    EXPECT_THAT(WhyItDoesNotStart(), HasSubstr("cannot read " + (Device / name).string()));
    EXPECT_TRUE(fs::is_symlink(Device / name));
    // Besides the link, only the lock may be there: the game must not have written new files next
    // to one it could not read.
    EXPECT_THAT(std::vector<fs::path>(fs::directory_iterator(Device), {}),
                testing::UnorderedElementsAre(Device / name, Device / "device.lock"));
  }
}

TEST_F(DeviceFolder, BelongsToOneGameWhichTidiesItUp) {
  const fs::path unfinished = Device / "bundles/a/b.unfinished-a1B2c3";
  {
    engine::SetDataFolder(Device);
    // Held until the end of this block. While it is, the program must refuse to start and must
    // leave the unfinished file alone, as its writer may still be at work; the next run gets the
    // lock and tidies up.
    const engine::DataFolderLock firstGame;
    engine::WriteFile(unfinished, "being written");
    engine::WriteFile(Device / "preferences.backup", "the user's own");
    EXPECT_THAT(WhyItDoesNotStart(), HasSubstr("another game is running"));
    EXPECT_TRUE(fs::exists(unfinished));
  }
  WhyItDoesNotStart();
  EXPECT_FALSE(fs::exists(unfinished));
  EXPECT_TRUE(fs::exists(Device / "preferences.backup"));
}

TEST_F(DeviceFolder, IsTheSameWhenALinkStartsTheGame) {
  const fs::path link = Home.Path() / "halvenor.link";
  fs::create_symlink(game::ProgramPath("game"), link);
  WhyItDoesNotStart(link);
  EXPECT_TRUE(fs::exists(Device));
}

TEST_F(DeviceFolder, OfTheOldNameIsMovedOnceIfItIsOurs) {
  const fs::path old = Home.Path() / "game";
  engine::WriteFile(old / "preferences", "first");
  WhyItDoesNotStart();
  // A file called preferences does not prove that the folder is the game's, so it stays; with
  // device.key added below, the same folder is moved.
  EXPECT_TRUE(fs::exists(old)) << "another program's";

  // The run above has made the new folder, and the old one is moved only while there is none.
  fs::remove_all(Device);
  engine::WriteFile(old / "device.key", "key");
  WhyItDoesNotStart();
  EXPECT_FALSE(fs::exists(old));

  for (const char* name : {"preferences", "device.key"}) engine::WriteFile(old / name, "second");
  WhyItDoesNotStart();
  // The new folder exists by now, so the old one that turned up again must not replace its
  // contents.
  EXPECT_EQ(engine::ReadFile(Device / "preferences"), "first");
}

}  // namespace
