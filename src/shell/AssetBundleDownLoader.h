#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "core/Singleton.h"
#include "engine/Task.h"
#include "engine/base/Bundle.h"
#include "shell/LoadingGauge.h"

namespace game {

struct AssetBundleDownLoadProgressInfo {
  int current = 0;            // bundles downloaded so far
  int total = 0;              // bundles to download
  float currentProgress = 0;  // of this bundle, 0 to 1
  float currentSize = 0;      // of this bundle in bytes; 0 when the cache has it, -1 when the server does not say
  bool isNewVersion = false;  // this bundle is not in the cache
};

// Brings the game's content: a list of bundles with their hashes from one of two mirrors, then every bundle, from the
// cache or from the mirror. All of them stay in memory until the next login.
//
//   loader.SetURL(first, second);
//   co_await loader.CheckNewVersion([](bool isNew) { ... });
//   co_await loader.Download();
class AssetBundleDownLoader : public TMonoSingleton<AssetBundleDownLoader> {
 public:
  AssetBundleDownLoader();

  using Progress = std::function<void(const AssetBundleDownLoadProgressInfo&)>;

  // Base addresses; both end with "/".
  void SetURL(const std::string& url, const std::string& url2);
  // The gauge that shows the progress, or nullptr. It must live as long as it is set.
  void SetGauge(LoadingGauge* gauge) { m_gauge = gauge; }

  // What to wait for after every second failure of a load, a question to the player for example. Without it the loader
  // goes on by itself, as it does after all others.
  void SetTrouble(std::function<engine::Task()> trouble) { m_trouble = std::move(trouble); }

  // Asks the mirrors in turn until one gives the list; then tells whether a listed bundle has to be downloaded.
  engine::Task CheckNewVersion(std::function<void(bool)> result);
  // Ends when every listed bundle is loaded. A failure starts all over again, from what the cache kept.
  engine::Task Download(Progress progress = nullptr);

  // Empty when the bundle is not loaded or has no such file.
  engine::Asset GetAsset(std::string_view bundle, std::string_view asset) const;
  // All files of a bundle, in its order; none when it is not loaded.
  List<engine::Asset> GetAssets(std::string_view bundle) const;
  bool IsLoaded(std::string_view bundle) const { return m_bundles.Contains(bundle); }

  // Files that were taken from the bundle stay valid.
  void UnloadBundle(std::string_view bundle) { m_bundles.Remove(bundle); }
  void UnloadAllBundles() { m_bundles.Clear(); }
  // Drops all bundles and the list of them.
  void ClearLoadedBundles();

  // The bundle's hash; before there is a list, a name made of the client's version.
  std::string GetBundleVersion(std::string_view bundle) const;
  // Folder of this device's bundles below a mirror's address; the list itself has the same name.
  static std::string GetPlatformName() { return "Android"; }

 private:
  using Manifest = OrderedMap<std::string, std::string>;  // bundle name to hash

  // One attempt to load all listed bundles.
  struct Walk {
    Progress Tell;
    OrderedMap<std::string, float> Sizes;  // of the bundles to download; -1 is unknown
    float TotalSize = 0;
    float RunningSize = 0;
    float Share = 0;  // the share of all bundles that was loaded before the present one
    int Loaded = 0;
    std::string Error;
  };

  // Asks the mirrors in turn until one gives the list.
  engine::Task FindManifest();
  // Leaves the list empty when this mirror gives none.
  engine::Task FetchManifest();
  static Manifest ReadManifest(const engine::Bundle& bundle);
  engine::Task AskSizes();
  engine::Task LoadAll();
  engine::Task LoadBundle(std::string name, engine::BundleRequest& request);
  engine::Task OnFailure(float pause);
  void Tell(const AssetBundleDownLoadProgressInfo& info) const;
  void ShowGauge() const;

  OrderedMap<std::string, Ref<const engine::Bundle>> m_bundles;
  std::string m_url;
  std::string m_firsturl;
  std::string m_secondurl;
  std::optional<Manifest> m_manifest;
  engine::BundleCache m_cache;
  Walk m_walk;
  LoadingGauge* m_gauge = nullptr;
  std::function<engine::Task()> m_trouble;
  int m_failures = 0;  // since all bundles were last loaded
};

}  // namespace game
