/*
 * Proves that an archive opens only when it is whole, and that a cache downloads it once, repairs
 * it when its file is damaged and keeps nothing from a failed download. The fixture serves one
 * archive at /items from a local server, and Fetch polls a request until it is done. TakeRequests
 * also empties the server's record, so a count covers just the requests since the call before it.
 */
#include "engine/base/Bundle.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <string>
#include <vector>

#include "core/Log.h"
#include "engine/base/Archive.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "support/LocalServer.h"
#include "support/TempFolder.h"

using engine::Bundle;
using engine::BundleCache;
using engine::BundleRequest;

namespace {

const game::TimeSpan kFrame{game::TimeSpan::kTicksPerSecond / 100};

class Bundles : public testing::Test {
 protected:
  void SetUp() override {
    // The sink is shared by the whole process, so the one returned here has to be put back in
    // TearDown.
    m_sink = game::SetLogSink([](auto, auto) {});
    m_server.On("/items", m_bytes);
  }
  void TearDown() override { game::SetLogSink(m_sink); }

  BundleRequest Fetch(const std::string& hash) {
    // Taken as a path, this name would lead out of the folder bundles into m_folder. Files
    // searches all of m_folder and would count a file there too.
    BundleRequest request(m_cache, m_server.Url("/items"), "../items", hash);
    while (!request.IsDone()) engine::PollHttp(kFrame);
    return request;
  }
  // The files of the cache, wherever they lie in it.
  std::vector<std::filesystem::path> Files() const {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(m_folder.Path())) {
      if (entry.is_regular_file()) files.push_back(entry.path());
    }
    return files;
  }

  // Members are built in this order: m_hash needs m_bytes, and m_cache needs m_folder. Zebra
  // stands before Ant so that a sorted archive would fail the test of the order.
  std::string m_bytes = engine::MakeArchive({{"Zebra", "last letter first"}, {"Ant", std::string(100'000, 'a')}});
  std::string m_hash = engine::HashOf(m_bytes);
  TempFolder m_folder;
  BundleCache m_cache{m_folder.Path() / "bundles"};
  LocalServer m_server;
  game::LogSink m_sink;
};

TEST_F(Bundles, GiveTheirFilesInOrderAndThoseOutliveThem) {
  auto bundle = Bundle::Open(m_bytes);
  ASSERT_TRUE(bundle);
  EXPECT_EQ(bundle->Assets().EntryAt(0).first, "Zebra");
  EXPECT_EQ(bundle->Assets().EntryAt(1).first, "Ant");
  EXPECT_FALSE(bundle->Find("ant"));
  // The asset is held while the bundle is let go, so its text must not be a mere view into the
  // bundle.
  const engine::Asset taken = bundle->Find("Zebra");
  bundle = nullptr;
  EXPECT_EQ(*taken, "last letter first");
}

TEST_F(Bundles, DamageIsFoundWhereverItLies) {
  // The cuts leave nothing, ten bytes, half, and all but the last byte.
  for (const std::size_t size : {std::size_t{0}, std::size_t{10}, m_bytes.size() / 2, m_bytes.size() - 1}) {
    EXPECT_FALSE(Bundle::Open(m_bytes.substr(0, size))) << size;
  }
  std::string flipped = m_bytes;
  // Flipping the lowest bit turns the l into an m and keeps the length, so only a check of the
  // contents can notice it. The text has to stand uncompressed in the archive, or find would give
  // no valid index.
  flipped[flipped.find("last letter")] ^= 1;
  EXPECT_FALSE(Bundle::Open(flipped));
}

TEST_F(Bundles, AreDownloadedOnce) {
  EXPECT_FALSE(m_cache.Has("../items", m_hash));
  EXPECT_TRUE(Fetch(m_hash).Result());
  EXPECT_TRUE(m_cache.Has("../items", m_hash));
  EXPECT_EQ(m_server.TakeRequests().size(), 1U);
  EXPECT_EQ(*Fetch(m_hash).Result()->Find("Zebra"), "last letter first");
  EXPECT_EQ(m_server.TakeRequests().size(), 0U);

  const std::string newer = engine::MakeArchive({{"Zebra", "new"}});
  m_server.On("/items", newer);
  // The name stays the same and only the hash differs, so this download replaces the first file
  // instead of joining it.
  EXPECT_EQ(*Fetch(engine::HashOf(newer)).Result()->Find("Zebra"), "new");
  EXPECT_FALSE(m_cache.Has("../items", m_hash)) << "the old version makes room";
  EXPECT_EQ(Files().size(), 1U);
}

TEST_F(Bundles, MayBeLargerThanOtherAnswers) {
  // This is one byte over the limit of a plain request. A complaint about the hash, not the size,
  // shows that the limit did not apply.
  m_server.On("/items", std::string(engine::HttpRequest::kLargestAnswer + 1, 'x'));
  EXPECT_EQ(Fetch(m_hash).Error(), "the download has another hash than the list says") << "it came whole";
}

TEST_F(Bundles, ADamagedFileOfTheCacheIsDownloadedAfresh) {
  Fetch(m_hash);
  const auto file = Files().at(0);
  const std::string whole = *engine::ReadFile(file);
  // The damaged files are an empty one, the first half, and one of the full length with another
  // first byte.
  for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() / 2), "x" + whole.substr(1)}) {
    engine::WriteFile(file, damaged);
    // Earlier requests are dropped, so the count below belongs to the next fetch alone.
    m_server.TakeRequests();
    EXPECT_TRUE(Fetch(m_hash).Result());
    EXPECT_EQ(m_server.TakeRequests().size(), 1U);
    EXPECT_EQ(engine::ReadFile(file), whole);
  }
}

TEST_F(Bundles, ABadDownloadIsAnErrorAndIsNotKept) {
  const std::string noArchive = "<html>please sign in</html>";
  // Each case has one thing wrong: the hash asked for, the content behind a matching hash, the
  // status, or the length that arrives.
  const std::vector<std::pair<Answer, std::string>> cases = {
      {{.Body = m_bytes}, "another hash"},
      {{.Body = noArchive}, engine::HashOf(noArchive)},
      {{.Body = m_bytes, .Status = 503}, m_hash},
      {{.Body = m_bytes, .What = Answer::Fault::kHalf}, m_hash},
  };
  for (const auto& [answer, hash] : cases) {
    m_server.On("/items", answer);
    BundleRequest request = Fetch(hash);
    EXPECT_NE(request.Error(), "") << hash;
    EXPECT_FALSE(request.Result());
    EXPECT_TRUE(Files().empty());
  }
}

}  // namespace
