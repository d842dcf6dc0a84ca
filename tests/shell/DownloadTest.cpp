/*
 * Runs the bundle downloader against a local server that plays two mirrors, with a temporary
 * folder for its data. Publish packs a bundle, puts it on the first mirror and renews the manifest
 * there; List copies the manifest as it stands to a mirror. Run starts a task on a node and steps
 * frames until it ends, so a test can go on as if the download were a plain call. What came of it
 * is read from the loader, the gauge's texts and the server's list of requests.
 */
#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

#include "core/Format.h"
#include "core/Log.h"
#include "engine/FrameLoop.h"
#include "engine/base/Archive.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Http.h"
#include "shell/AssetBundleDownLoader.h"
#include "support/LocalServer.h"
#include "support/TempFolder.h"

namespace game {
namespace {

// Records what the loader tells the player. The bare number is ignored, as the tests compare the
// texts.
class Gauge : public LoadingGauge {
 public:
  void Show() override { IsShown = true; }
  void Hide() override { IsShown = false; }
  void SetValue(float, const std::string& text) override { Texts.push_back(text); }

  bool IsShown = false;
  std::vector<std::string> Texts;
};

class Download : public testing::Test {
 protected:
  void SetUp() override {
    m_sink = SetLogSink([](auto, auto) {});
    engine::SetDataFolder(m_folder.Path());
    Loader().SetURL(m_server.Url("/1/"), m_server.Url("/2/"));
    Loader().SetGauge(&m_gauge);
  }
  // The node carries the tasks that Run started, so it goes before the loader they call into. The
  // log sink comes back last and keeps the teardown quiet.
  void TearDown() override {
    m_node.Destroy();
    AssetBundleDownLoader::Destroy();
    SetLogSink(m_sink);
  }
  static AssetBundleDownLoader& Loader() { return AssetBundleDownLoader::Create(); }

  // Puts a bundle with one file on the first mirror and lists it.
  std::string Publish(const std::string& name, const std::string& content) {
    const std::string bytes = engine::MakeArchive({{"text", content}});
    m_server.On("/1/Android/" + name, bytes);
    // The hash is that of the packed archive, not of the content. Publishing a name twice leaves
    // two entries in the list.
    m_list += "<key>" + name + "</key><string>" + engine::HashOf(bytes) + "</string>";
    List("/1/");
    return bytes;
  }
  // The manifest is an archive too, with m_list as it is now. A mirror listed before a later
  // Publish does not learn of the new bundle, except the first one, which Publish renews.
  void List(const std::string& mirror) {
    m_server.On(mirror + "Android/Android",
                engine::MakeArchive({{"AssetBundleManifest", "<plist><dict>" + m_list + "</dict></plist>"}}));
  }

  // Steps frames until the task has ended; answers how long that took in frame time.
  float Run(engine::Task task) {
    constexpr float kFrame = 0.05f;
    const engine::TaskHandle handle = m_node.Start(std::move(task));
    float seconds = 0;
    // The limit of 100 seconds of frame time turns a task that hangs into a failed expectation.
    for (; handle.IsRunning() && seconds < 100; seconds += kFrame) {
      // This is 5 ms for the server against the 50 ms that a frame counts.
      engine::PollHttp({TimeSpan::kTicksPerSecond / 200});  // or frame time runs far ahead of the server's
      engine::Frames().Step(kFrame);
    }
    EXPECT_FALSE(handle.IsRunning());
    return seconds;
  }
  bool HasNew() {
    bool isNew = false;
    int answers = 0;
    Run(Loader().CheckNewVersion([&](bool result) {
      isNew = result;
      ++answers;
    }));
    // A callback that is never called, or called twice, fails here.
    EXPECT_EQ(answers, 1);
    return isNew;
  }

  TempFolder m_folder;
  LocalServer m_server;
  Gauge m_gauge;
  std::string m_list;
  engine::Node& m_node = engine::Frames().Root().AddChild("Downloader");
  LogSink m_sink;
};

TEST_F(Download, BringsWhatIsListedAndOnlyOnce) {
  Publish("a", "first");
  Publish("b", "second");
  EXPECT_TRUE(HasNew());
  Run(Loader().Download());
  EXPECT_EQ(*Loader().GetAsset("a", "text"), "first");
  EXPECT_EQ(*Loader().GetAssets("b").at(0), "second");
  EXPECT_FALSE(Loader().GetAsset("c", "text"));
  EXPECT_FALSE(Loader().GetAsset("a", "other"));
  EXPECT_FALSE(m_gauge.IsShown);

  // This empties the memory but not the folder, so the second download needs no request at all.
  Loader().ClearLoadedBundles();
  EXPECT_FALSE(Loader().IsLoaded("a"));
  EXPECT_FALSE(HasNew());
  m_server.TakeRequests();
  m_gauge.Texts.clear();
  Run(Loader().Download());
  EXPECT_TRUE(m_server.TakeRequests().empty());
  // Nothing is fetched, hence the zero sizes; the percentage still counts bundles, 0 and then 1 of
  // 2.
  EXPECT_EQ(m_gauge.Texts, (std::vector<std::string>{"0% 0.0 / 0.0KB", "50% 0.0 / 0.0KB"}));
  EXPECT_EQ(*Loader().GetAsset("b", "text"), "second");
}

TEST_F(Download, ShowsItsProgress) {
  Publish("a", "1");
  Publish("b", "2");
  Publish("c", "3");
  HasNew();
  Run(Loader().Download());
  // From now on only the second is new.
  const std::string before = m_list;
  m_list.clear();
  Publish("a", "1");
  // The list holds just the entry of the first bundle now, so its length is where the second one
  // begins.
  const std::size_t start = m_list.size();
  Publish("b", std::string(5000, 'n') + "ew");
  const std::string changed = m_list.substr(start);
  m_list = before;
  // The new entry takes the place of the old one in the full list. This works because both have
  // the same length: the same name and a hash of fixed size.
  m_list.replace(start, changed.size(), changed);
  List("/1/");

  Loader().ClearLoadedBundles();
  EXPECT_TRUE(HasNew());
  m_gauge.Texts.clear();
  std::vector<AssetBundleDownLoadProgressInfo> told;
  Run(Loader().Download([&](const auto& info) { told.push_back(info); }));
  const float size = told.at(2).currentSize;
  const std::string shown = Format("{0:F1}", size / 1024);
  // The percentage counts all three bundles, 1 of 3 being 33%, while the sizes and the total below
  // count the new one alone.
  EXPECT_EQ(m_gauge.Texts, (std::vector<std::string>{"0% 0.0 / " + shown + "KB", "33% " + shown + " / " + shown + "KB",
                                                     "67% " + shown + " / " + shown + "KB"}));
  EXPECT_EQ(told.front().total, 1);
  EXPECT_EQ(told.front().current, 0);
  EXPECT_EQ(told.back().current, 1);
  EXPECT_EQ(told.back().currentProgress, 1);
}

TEST_F(Download, AsksTheOtherMirrorWhenOneFails) {
  Publish("a", "first");
  List("/2/");
  // A silent mirror, an error status, a body that is no archive and an archive without a manifest.
  // The number is the least time in seconds until the other mirror has answered, with 5 more
  // allowed.
  const std::vector<std::pair<Answer, float>> cases = {{{.What = Answer::Fault::kSilent}, 10},
                                                       {{.Status = 500}, 1},
                                                       {{.Body = "<html>"}, 1},
                                                       {{.Body = engine::MakeArchive({{"other", "file"}})}, 1}};
  for (const auto& [answer, seconds] : cases) {
    m_server.On("/1/Android/Android", answer);
    // Setting the addresses again makes each case begin at the first mirror, since the one before
    // ended at the second.
    Loader().SetURL(m_server.Url("/1/"), m_server.Url("/2/"));
    const float took = Run(Loader().CheckNewVersion([](bool) {}));
    EXPECT_GE(took, seconds);
    EXPECT_LT(took, seconds + 5);
    EXPECT_EQ(m_server.TakeRequests(), (std::vector<std::string>{"GET /1/Android/Android", "GET /2/Android/Android"}));
  }
}

TEST_F(Download, StartsAgainUntilEveryBundleHasCome) {
  Publish("a", "first");
  const std::string whole = Publish("b", "second");
  HasNew();
  // The second bundle breaks off until the callback below puts the whole one back, so one round
  // cannot be enough.
  m_server.On("/1/Android/b", {.Body = whole, .What = Answer::Fault::kHalf});
  Run(Loader().Download([&](const auto& info) {
    // The second round has begun: the first bundle comes from the cache.
    if (!info.isNewVersion) m_server.On("/1/Android/b", whole);
  }));
  EXPECT_EQ(*Loader().GetAsset("a", "text"), "first");
  EXPECT_EQ(*Loader().GetAsset("b", "text"), "second");
}

// The player hears of it soon, and goes on at the mirror that still answers.
TEST_F(Download, AMirrorThatFallsSilentIsLeft) {
  Publish("a", "first");
  const std::string bytes = Publish("b", "second");
  // The second mirror lists both bundles but is given the second alone, so the first one has to
  // come from the mirror that later falls silent.
  List("/2/");
  m_server.On("/2/Android/b", bytes);
  HasNew();
  m_server.On("/1/Android/Android", {.What = Answer::Fault::kSilent});
  m_server.On("/1/Android/b", {.What = Answer::Fault::kSilent});
  engine::HttpRequest::SetPatience(TimeSpan::FromSeconds(1));
  EXPECT_LT(Run(Loader().Download()), 60);
  // The patience is shared by all requests and outlives the test; the test of the mirrors counts
  // on these 10 seconds.
  engine::HttpRequest::SetPatience(TimeSpan::FromSeconds(10));
  EXPECT_EQ(*Loader().GetAsset("b", "text"), "second");
}

}  // namespace
}  // namespace game
