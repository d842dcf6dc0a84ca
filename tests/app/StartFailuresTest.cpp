/*
 * Breaks one thing at a time on the way into the game, such as the status file, a download, the
 * disk or the server's answers, and checks that the player sees a fitting message. A fault is
 * prepared before the step that meets it: a file is laid out for the server, or server.Next queues
 * what happens to the coming requests, in order. Then the fault is mended or used up, and the test
 * goes on to the terms or the main scene. Where the game is closed, the way out is checked
 * instead.
 */
#include <sys/resource.h>

#include <csignal>

#include "app/GameTest.h"
#include "battleview/EffectManager.h"
#include "engine/base/Archive.h"
#include "engine/base/Encoding.h"
#include "net/api/HalvenorNetworkManager.h"
#include "shell/StringBagStorage.h"

// Whatever goes wrong on the way in, the player is told, and can go on once it is mended.
namespace {

using game::GameServer;
using Fault = GameServer::Fault;
using Kind = Fault::Kind;
using protocol::RequestErrorType;

constexpr auto kNoAnswer = "The server did not answer. Shall we try again?";

class StartFailures : public GameTest {
 protected:
  // Waits for the message, presses Back and looks again: a message that Back could close would
  // leave the player on a dead screen.
  void ExpectMessage(const std::string& text) {
    person->WaitFor(text, 60);
    person->Wait(0.5f);
    person->Back();  // leads nowhere
    person->Wait(0.5f);
    EXPECT_TRUE(person->Sees(text));
  }
  // Ends at the terms, so it suits only a device on which nobody has agreed to them yet.
  void TryAgain() {
    person->Tap(kTryAgain);
    person->WaitFor("UITermPopup", 60);
  }
};

TEST_F(StartFailures, WithoutAServer) {
  // An address on this machine at which nothing is expected to listen, so the connection fails at
  // once. The real address is put back before the second try.
  engine::Settings::Set("server", "http://127.0.0.1:1/");
  Start();
  ExpectMessage(kNoAnswer);
  Look("no-server");
  engine::Settings::Set("server", server.Url("/"));
  TryAgain();
}

TEST_F(StartFailures, APageOfTheNetworkInPlaceOfTheStatus) {
  Publish("networkconfig_aos.xml", "<html><body>Please sign in to the hotel's network.</body></html>");
  Start();
  ExpectMessage(kNoAnswer);
  PublishStatus();
  TryAgain();
}

TEST_F(StartFailures, WithoutABrowser) {
  // Copied into a string of its own, because setenv may change the text that getenv points to.
  const std::string path = std::getenv("PATH");
  setenv("PATH", device.Path().c_str(), 1);
  // With no opener set and a PATH that leads only to the device's data folder, no program is found
  // for an address.
  engine::SetUrlOpener({});
  constexpr auto kNotOpened = "It could not be opened: no browser or mail app answered.";

  Start();
  person->WaitFor("UITermPopup", 30);
  person->Wait(0.5f);
  person->Tap("Read");
  person->WaitFor(kNotOpened);
  person->Wait(0.5f);
  Look("no-browser-terms");
  EXPECT_FALSE(person->Sees("serviceMark")) << "nobody has read them";

  // Raises the required version above the client's own: 1.2.10 is older than 1.3.0, so the start
  // ends at the message about the store.
  PublishStatus("<string>1.0.0<", "<string>1.3.0<");
  Start();
  const std::string update = "A newer version of the game is waiting for you in the store.";
  ExpectMessage(update);
  person->Tap("To the store");
  person->WaitFor(kNotOpened);
  person->Wait(0.5f);
  Look("no-browser-store");
  // The failed trip to the store leads back to the update message, and the game quits only after
  // OK.
  EXPECT_TRUE(person->Sees(update));
  EXPECT_FALSE(engine::Screen::Instance()->Quits());
  person->Tap(kOk);
  person->Wait(0.5f);
  EXPECT_TRUE(engine::Screen::Instance()->Quits());
  // The environment belongs to the whole process, so later tests would otherwise inherit the
  // changed PATH.
  setenv("PATH", path.c_str(), 1);
}

// One state of the status file and what the player should meet in it. Text is replaced by
// Replacement before the start.
struct Closed {
  std::string Name;
  std::string Text;  // in the status file
  std::string Replacement;
  std::string Message;
  std::string Button;
  std::string Opens;  // in the browser, on the way out: the end of the address
};

// GoogleTest finds this by its name and the type of its argument, and prints the case's name
// instead of its bytes.
void PrintTo(const Closed& closed, std::ostream* out) { *out << closed.Name; }

class StartWhenClosed : public StartFailures, public ::testing::WithParamInterface<Closed> {};

TEST_P(StartWhenClosed, EndsInAMessageAndTheWayOut) {
  const Closed& closed = GetParam();
  PublishStatus(closed.Text, closed.Replacement);
  Start();
  ExpectMessage(closed.Message);
  Look("closed-" + closed.Name);
  // The status has to be judged before the download begins, so a closed game leaves no bundles
  // folder behind.
  EXPECT_FALSE(std::filesystem::exists(device.Path() / "bundles")) << "nothing is downloaded";
  person->Tap(closed.Button);
  person->Wait(0.5f);
  EXPECT_TRUE(engine::Screen::Instance()->Quits());
  EXPECT_THAT(opened, ::testing::EndsWith(closed.Opens));
  // Every text ends with an empty one, so EndsWith alone would pass for a page that should not
  // have opened. This line catches that.
  EXPECT_EQ(opened.empty(), closed.Opens.empty());
}

// The client is 1.2.10. With its entry renamed from 1.0.0 to 1.3.0 there is no status for it or an
// older version, hence "Unknown error"; with a required version of 1.3.0 the entry is found, but
// the client is too old. The replacement of MaintenanceForAll ends with the text it replaces, so
// it adds a status in front of the server entry and takes nothing away.
INSTANTIATE_TEST_SUITE_P(States, StartWhenClosed,
                         ::testing::Values(Closed{"Maintenance", "<integer>1<", "<integer>2<", "Maintenance Mode.",
                                                  "Latest news", "/pages/news.html"},
                                           Closed{"MaintenanceForAll", "<key>server</key>",
                                                  "<key>status</key><dict><key>state</key><integer>2</integer>"
                                                  "<key>notice</key><string/><key>minClientVersion</key><string>1.0.0"
                                                  "</string><key>maxServer</key><integer>0</integer>"
                                                  "<key>recommendServer</key><integer>0</integer></dict>"
                                                  "<key>server</key>",
                                                  "Maintenance Mode.", "Latest news", "/pages/news.html"},
                                           Closed{"Closed", "<integer>1<", "<integer>3<", "Server Closed.", kOk, ""},
                                           Closed{"NoState", "<integer>1<", "<integer>0<", "Unknown error", kOk, ""},
                                           Closed{"NothingForThisClient", "<key>1.0.0<", "<key>1.3.0<", "Unknown error",
                                                  kOk, ""},
                                           Closed{"TooOldAClient", "<string>1.0.0<", "<string>1.3.0<",
                                                  "A newer version of the game is waiting for you in the store.",
                                                  "To the store", "https://halvenor.example/store"}));

TEST_F(StartFailures, ADownloadThatIsBroken) {
  // Half a file is laid where the server's files are. Once it is removed, the same download
  // succeeds.
  const auto broken = files.Path() / "AssetBundle_1010/Android/skilldata";
  engine::WriteFile(broken, "half a file");
  Start();
  ExpectMessage(kNoAnswer);
  std::filesystem::remove(broken);
  TryAgain();
}

TEST_F(StartFailures, DesignDataThatCannotBeRead) {
  const auto folder = files.Path() / "AssetBundle_1010/Android";
  const std::string bundle = engine::MakeArchive({{"GameConstants", "<plist><dict/></plist>"}});
  engine::WriteFile(folder / "logicdata", bundle);
  // The manifest carries the hash of this very bundle, so the download agrees with it. The failure
  // is left to the reading of the empty GameConstants.
  engine::WriteFile(
      folder / "Android",
      engine::MakeArchive({{"AssetBundleManifest", "<plist><dict><key>logicdata</key><string>" +
                                                       engine::HashOf(bundle) + "</string></dict></plist>"}}));
  Start();
  ExpectMessage(kNoAnswer);
  // Both the bundle and its manifest go. Either one left alone would no longer fit the other
  // files.
  std::filesystem::remove_all(folder);
  TryAgain();
}

TEST_F(StartFailures, ADamagedCache) {
  Start();
  person->WaitFor("UITermPopup", 30);
  for (const auto& file : std::filesystem::recursive_directory_iterator(device.Path() / "bundles")) {
    // Leaves 100 bytes in each cached file; a shorter one is filled up with zeros. The next start
    // must recover without asking the player, so no message is expected before the terms.
    if (file.is_regular_file()) std::filesystem::resize_file(file, 100);
  }
  Start();
  person->WaitFor("UITermPopup", 30);
}

// No file may grow beyond this.
void LimitFiles(rlim_t size) {
  // Writing beyond the limit raises SIGXFSZ, which ends the process by default. Ignored, it lets
  // the write fail with an error that the game can report.
  std::signal(SIGXFSZ, SIG_IGN);
  // Lowers only the soft limit. If the hard one were lowered too, an ordinary process could not
  // raise it again, and the test could not mend the disk.
  const rlimit limit{size, RLIM_INFINITY};
  setrlimit(RLIMIT_FSIZE, &limit);
}

TEST_F(StartFailures, AFullDisk) {
  LimitFiles(1024);
  Start();
  ExpectMessage("This device has no room left to remember your game.\nFree some space, then try again.");
  LimitFiles(RLIM_INFINITY);
  TryAgain();
}

TEST_F(StartFailures, ALoginThatIsRefused) {
  Start();
  AgreeToTerms();
  MakeGuest();
  // Two refusals for the two rounds of the loop: each round logs in once and answers with another
  // button.
  server.Next({.What = Kind::kRefuse, .Error = RequestErrorType::kUserBanned}, 2);
  // Held weakly, so that the test does not keep the effect alive itself. At the end the reference
  // must be empty.
  const engine::Weak<game::EffectController> effect = *game::Effects().ShowEffect(game::EffectType::Damage);
  for (const char* button : {"Ask for help", "Start afresh"}) {
    person->Tap("m_touchFirstLoginScreen");
    person->WaitFor(button);
    person->Wait(0.5f);
    Look("refused");
    person->Tap(button);
    person->Wait(0.5f);
  }
  EXPECT_THAT(opened, ::testing::StartsWith("mailto:"));
  ReachMainScene();
  EXPECT_FALSE(effect) << "the device has forgotten its language, and the effect holds a text";
}

TEST_F(StartFailures, AnAccountThatIsRefusedInTheMiddle) {
  Start();
  AgreeToTerms();
  MakeGuest();
  // An empty fault lets a request through. Five pass and the sixth is refused, so the refusal
  // comes after the login itself has succeeded.
  server.Next({}, 5);  // the login, the dispatches, the character shop and the lists of friends
  server.Next({.What = Kind::kRefuse, .Error = RequestErrorType::kUserBanned});
  person->Tap("m_touchFirstLoginScreen");
  person->WaitFor("Ask for help", 30);
  person->Wait(0.5f);
  person->Tap("Ask for help");
  // The refusal is used up by now, so the same account gets in at the next try.
  TapToBegin();
  WaitForMainScene();
}

TEST_F(StartFailures, AServerThatStopsAnsweringInTheMiddle) {
  Start();
  AgreeToTerms();
  MakeGuest();
  server.Next({});  // the login itself
  server.Next({.What = Kind::kDrop});
  person->Tap("m_touchFirstLoginScreen");
  person->WaitFor(kTryAgain, 60);
  person->Wait(0.5f);
  Look("lost-on-the-way");
  person->Tap(kTryAgain);
  WaitForMainScene();
}

TEST_F(StartFailures, AServerThatStaysAwayInTheMiddle) {
  Start();
  AgreeToTerms();
  MakeGuest();
  server.Next({});  // the login itself
  // Three faults are queued. The popup is answered twice with another try; then a different
  // message comes, whose OK leads back to the login screen.
  server.Next({.What = Kind::kLose}, 3);
  person->Tap("m_touchFirstLoginScreen");
  for (int i = 0; i < 2; ++i) {
    person->WaitFor(kTryAgain, 60);
    person->Wait(0.5f);
    person->Tap(kTryAgain);
    person->Wait(0.5f);
  }
  person->WaitFor(game::Texts().GetString("error_message_network2"), 60);
  person->Wait(0.5f);
  person->Tap(kOk);
  // The account is still known to the device, so the screen is m_touchScreen and not the one for a
  // first login.
  person->WaitFor("m_touchScreen", 60);
  person->Wait(0.5f);
  person->Tap("m_touchScreen");
  WaitForMainScene();
}

TEST_F(StartFailures, ASignInThatFailsAfterTheServerHasClosed) {
  Start();
  ReachMainScene();
  engine::Settings::Set("standin.sign-in", "");
  Tap("m_buttonOption");
  Tap("m_buttonAccount");
  person->Tap("Google");
  // The server closes while the sign-in still waits for its outcome. The outcome is tapped only
  // once the closing message is up, and must not stop OK from ending the game.
  PublishStatus("<integer>1<", "<integer>3<");
  game::Api().ToLogin();
  person->WaitFor("Server Closed.", 30);
  person->Wait(0.5f);
  person->Tap("It does not answer");
  person->Wait(0.5f);
  person->Tap(kOk);
  person->Wait(0.5f);
  EXPECT_TRUE(engine::Screen::Instance()->Quits());
}

// While no screen is there to ask whether to try again.
TEST_F(StartFailures, ARequestThatIsLostBetweenTwoScenes) {
  Start();
  ReachMainScene();
  game::Api().ToLogin();
  // Queued after ToLogin, so that the lost request is the one sent while the scenes change. The
  // game must still reach the main scene.
  server.Next({.What = Kind::kLose});
  game::Api().GetPostData([] {});
  TapToBegin();
  WaitForMainScene();
}

}  // namespace
