/*
 * Fetches the list of bundles from one of two mirrors and loads each listed bundle from the cache
 * or the mirror. CheckNewVersion or an earlier search must have filled m_manifest before Download
 * does anything. Each attempt of Download starts with a new m_walk, asks for the sizes, then loads
 * the bundles in the order of the list. LoadBundle leaves an error in m_walk.Error, where LoadAll
 * and Download look for it; after an error the list is fetched again and the attempt repeated.
 */
#include "shell/AssetBundleDownLoader.h"

#include <deque>
#include <utility>
#include <vector>

#include "core/Format.h"
#include "core/Log.h"
#include "core/Numbers.h"
#include "core/PList.h"
#include "engine/FrameLoop.h"
#include "engine/base/Files.h"
#include "engine/base/Resources.h"
#include "shell/FreshUrl.h"

namespace game {
namespace {

using engine::NextFrame;

// Serves twice: as the limit for one mirror's list, and as the limit for all size requests
// together.
constexpr float kMirrorSeconds = 10;
// Seconds to wait after an error, so that a device without a network does not ask in every frame.
constexpr float kPause = 1;
constexpr int kPatience = 2;  // failures before the player is asked
// How many bundles are loaded at the same time, so that a distant server is not waited for once for each of them.
constexpr std::size_t kAtOnce = 6;

}  // namespace

AssetBundleDownLoader::AssetBundleDownLoader() : m_cache(engine::DataFolder() / "bundles") {}

void AssetBundleDownLoader::SetURL(const std::string& url, const std::string& url2) {
  m_firsturl = url + GetPlatformName() + "/";
  m_secondurl = url2 + GetPlatformName() + "/";
  m_url = m_firsturl;
}

// The callback gets true when at least one name and hash pair is missing from the cache, so a
// changed hash counts as new. An empty list gives false.
engine::Task AssetBundleDownLoader::CheckNewVersion(std::function<void(bool)> result) {
  co_await FindManifest();
  bool isNew = false;
  for (const auto& [name, hash] : *m_manifest) isNew = isNew || !m_cache.Has(name, hash);
  result(isNew);
}

// Returns only with a list in m_manifest. The mirror that gave it stays in m_url, so the bundles
// are then loaded from the same place.
engine::Task AssetBundleDownLoader::FindManifest() {
  m_manifest.reset();
  while (true) {
    co_await FetchManifest();
    if (m_manifest) co_return;
    m_url = m_url == m_firsturl ? m_secondurl : m_firsturl;
  }
}

engine::Task AssetBundleDownLoader::FetchManifest() {
  engine::BundleRequest request(FreshUrl(m_url + GetPlatformName()));
  float left = kMirrorSeconds;
  while (!request.IsDone()) {
    left -= engine::Frames().RealSeconds();
    if (left < 0) {
      // No further pause here, since the time limit has already been waited out.
      co_await OnFailure(0);
      co_return;
    }
    co_await NextFrame();
  }
  std::string error = request.Error();
  if (error.empty()) {
    // C++ does not allow co_await in a catch handler, so the text is copied out and the failure is
    // handled below.
    try {
      m_manifest = ReadManifest(*request.Result());
      co_return;
    } catch (const std::exception& unreadable) {
      error = unreadable.what();
    }
  }
  LogWarning("a mirror gives no list of bundles: " + error);
  co_await OnFailure(kPause);
}

engine::Task AssetBundleDownLoader::OnFailure(float pause) {
  if (pause > 0) co_await engine::Seconds(pause, engine::TimeKind::kReal);
  // With a patience of 2 the player is asked after failures 2, 4, 6 and so on. The count runs
  // across both mirrors and all attempts until Download succeeds.
  if (++m_failures % kPatience == 0 && m_trouble) co_await m_trouble();
}

AssetBundleDownLoader::Manifest AssetBundleDownLoader::ReadManifest(const engine::Bundle& bundle) {
  Manifest manifest;
  const PList listed = PList::FromText(*bundle.Find("AssetBundleManifest"));
  for (const auto& [name, hash] : listed) manifest.Add(name, hash.AsText());
  return manifest;
}

engine::Task AssetBundleDownLoader::Download(Progress progress) {
  if (!m_manifest) co_return;
  while (true) {
    // A new Walk clears the sizes, counters and error of the last attempt. Without it the old
    // error would end LoadAll after its first bundle.
    m_walk = Walk{.Tell = progress};
    co_await AskSizes();
    if (m_gauge) m_gauge->Show();
    co_await LoadAll();
    if (m_walk.Error.empty()) break;
    LogWarning("a bundle does not come, all are loaded again: " + m_walk.Error);
    co_await OnFailure(kPause);
    // The list is about to be replaced, so bundles loaded by the old one must not stay beside
    // those of the new one.
    UnloadAllBundles();
    co_await FindManifest();  // new content may have replaced the old while the bundles were loaded
  }
  m_failures = 0;
  if (m_gauge) m_gauge->Hide();
}

// Sends all size requests at once and then waits for them in turn. A name in Sizes also marks a
// bundle that must be downloaded, so an entry is made even when the size is unknown.
engine::Task AssetBundleDownLoader::AskSizes() {
  std::vector<std::pair<std::string, engine::HttpRequest>> asked;
  for (const auto& [name, hash] : *m_manifest) {
    if (!m_cache.Has(name, hash)) asked.emplace_back(name, engine::HttpRequest::Head(m_url + name));
  }
  float left = kMirrorSeconds;  // the download does not need them
  for (const auto& [name, request] : asked) {
    // The time left is shared: if the first request uses 7 of the 10 seconds, 3 remain for all the
    // others.
    for (; !request.IsDone() && left > 0; left -= engine::Frames().RealSeconds()) co_await NextFrame();
    const auto size = request.Error().empty() ? request.ContentLength() : -1;
    m_walk.Sizes.Set(name, static_cast<float>(size));
    if (size > 0) m_walk.TotalSize += static_cast<float>(size);
  }
}

// Keeps up to six requests running but finishes them in the order of the list. The front of the
// queue always belongs to bundle i: with 8 bundles, 0 to 5 are asked first, and 6 follows once 0
// is done and removed.
engine::Task AssetBundleDownLoader::LoadAll() {
  std::deque<engine::BundleRequest> requests;
  std::size_t asked = 0;
  for (std::size_t i = 0; i < m_manifest->Size(); ++i) {
    for (; asked < m_manifest->Size() && requests.size() < kAtOnce; ++asked) {
      const auto& [name, hash] = m_manifest->EntryAt(asked);
      requests.emplace_back(m_cache, m_url + name, name, hash);
    }
    // Counts bundles, not bytes: for the third of four bundles it is 2 / 4 = 0.5.
    m_walk.Share = static_cast<float>(i) / static_cast<float>(m_manifest->Size());
    co_await LoadBundle(m_manifest->EntryAt(i).first, requests.front());
    if (!m_walk.Error.empty()) co_return;
    requests.pop_front();
  }
}

// The name is taken by value so that the coroutine owns it while it waits. The request is a
// reference into LoadAll's queue, which does not change until this task ends.
engine::Task AssetBundleDownLoader::LoadBundle(std::string name, engine::BundleRequest& request) {
  const float* newSize = m_walk.Sizes.Find(name);
  AssetBundleDownLoadProgressInfo info{.current = m_walk.Loaded,
                                       .total = static_cast<int>(m_walk.Sizes.Size()),
                                       .currentSize = newSize ? *newSize : 0,
                                       .isNewVersion = newSize != nullptr};
  // Added before the load begins, so the gauge's text already includes the present bundle.
  if (info.currentSize > 0) m_walk.RunningSize += info.currentSize;
  ShowGauge();
  Tell(info);
  while (!request.IsDone()) {
    co_await NextFrame();
    info.currentProgress = request.Progress();
    Tell(info);
  }
  m_walk.Error = request.Error();
  if (!m_walk.Error.empty()) co_return;
  m_bundles.Set(name, request.Result());
  // Bundles from the cache are left out, to match the total, which is the number of entries in
  // Sizes.
  if (info.isNewVersion) ++m_walk.Loaded;
  info.current = m_walk.Loaded;
  info.currentProgress = 1;
  Tell(info);
}

void AssetBundleDownLoader::Tell(const AssetBundleDownLoadProgressInfo& info) const {
  if (m_walk.Tell) m_walk.Tell(info);
}

void AssetBundleDownLoader::ShowGauge() const {
  if (!m_gauge) return;
  constexpr float kKilobyte = 1024;
  // With a share of 0.5, 1536 running bytes and 3072 in total the text is "50% 1.5 / 3.0KB".
  m_gauge->SetValue(m_walk.Share, Format("{0:F0}% {1:F1} / {2:F1}KB", m_walk.Share * 100,
                                         m_walk.RunningSize / kKilobyte, m_walk.TotalSize / kKilobyte));
}

engine::Asset AssetBundleDownLoader::GetAsset(std::string_view bundle, std::string_view asset) const {
  const auto* loaded = m_bundles.Find(bundle);
  return loaded ? (*loaded)->Find(asset) : nullptr;
}

List<engine::Asset> AssetBundleDownLoader::GetAssets(std::string_view bundle) const {
  List<engine::Asset> assets;
  if (const auto* loaded = m_bundles.Find(bundle)) {
    for (const auto& [name, asset] : (*loaded)->Assets()) assets.push_back(asset);
  }
  return assets;
}

void AssetBundleDownLoader::ClearLoadedBundles() {
  UnloadAllBundles();
  m_manifest.reset();
}

// A missing version file gives just "localversion_"; a bundle that is not in the list gives an
// empty text.
std::string AssetBundleDownLoader::GetBundleVersion(std::string_view bundle) const {
  if (!m_manifest) return Format("localversion_{0}", Trim(engine::Resources::Read("Version.txt").value_or("")));
  const std::string* hash = m_manifest->Find(bundle);
  return hash ? *hash : std::string();
}

}  // namespace game
