#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "engine/base/Http.h"

namespace engine {

// A file of a bundle. It stays valid when the bundle is dropped.
using Asset = game::Ref<const std::string>;

// A downloaded package of files: a ZIP archive, unpacked and checked as a whole when it is opened.
class Bundle {
 public:
  // Opens an archive; empty when the bytes are not a whole, sound one.
  static game::Ref<const Bundle> Open(std::string_view bytes);

  // Empty when there is no file of that name.
  Asset Find(std::string_view name) const;
  // The files by name, in the archive's order.
  const game::OrderedMap<std::string, Asset>& Assets() const { return m_assets; }

 private:
  game::OrderedMap<std::string, Asset> m_assets;
};

// Bundles kept between runs, by name and content hash (SHA-256 of the file), not by address: another mirror serves the
// same files. Names come from downloaded lists and never become file names.
class BundleCache {
 public:
  explicit BundleCache(std::filesystem::path folder);

  bool Has(std::string_view name, std::string_view hash) const;
  // Empty when the bundle is not in the cache. A damaged file is dropped, so that it is downloaded again.
  game::Ref<const Bundle> Load(std::string_view name, std::string_view hash);
  // Stores the bundle in place of all its other versions.
  void Store(std::string_view name, std::string_view hash, std::string_view bytes);

 private:
  std::filesystem::path FolderOf(std::string_view name) const;
  std::filesystem::path FileOf(std::string_view name, std::string_view hash) const;

  std::filesystem::path m_folder;
};

// A bundle that is being loaded. Ask IsDone() once a frame.
class BundleRequest {
 public:
  BundleRequest() = default;
  // Downloads the bundle without keeping a file of it.
  explicit BundleRequest(const std::string& url);
  // Takes the bundle from the cache, or downloads and stores it there. A download with another hash is an error.
  BundleRequest(BundleCache& cache, const std::string& url, std::string name, std::string hash);

  bool IsDone();
  const std::string& Error() const { return m_error; }
  float Progress() const;
  // The bundle; empty until it is loaded, and after an error.
  const game::Ref<const Bundle>& Result() const { return m_bundle; }

 private:
  void Finish();

  HttpRequest m_download;
  BundleCache* m_cache = nullptr;
  std::string m_name;
  std::string m_hash;
  std::string m_error;
  game::Ref<const Bundle> m_bundle;
  bool m_done = false;
};

}  // namespace engine
