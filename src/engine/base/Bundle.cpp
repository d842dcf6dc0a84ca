/*
 * Turns the bytes of a ZIP archive into named strings, and takes those bytes from a cache on disk
 * or from the web. A request with a cache asks it first and starts a download only when that gives
 * nothing. IsDone() notices the end of the download and runs Finish(), which checks the hash,
 * unpacks, and only then stores the bytes. Load() checks the hash again, as the file may have
 * changed on disk since.
 */
#include "engine/base/Bundle.h"

#include <zip.h>

#include <array>
#include <memory>
#include <optional>
#include <system_error>
#include <utility>

#include "core/Log.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// The largest bundle measured has 250 KB; one with many pictures may have a hundred times as much.
constexpr std::size_t kLargestBundle = 64 << 20;

// One deleter serves both kinds of handle. zip_discard closes an archive without writing anything
// back, which fits one opened only for reading.
struct CloseZip {
  void operator()(zip_t* archive) const { zip_discard(archive); }
  void operator()(zip_file_t* file) const { zip_fclose(file); }
};
using Archive = std::unique_ptr<zip_t, CloseZip>;

// Opens a ZIP archive. It reads from the bytes for as long as it lives.
Archive OpenArchive(std::string_view bytes) {
  if (bytes.empty()) return nullptr;  // libzip would take nothing for an archive without files
  // The 0 tells libzip not to free the bytes: they stay the caller's.
  zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr);
  if (!source) return nullptr;
  Archive archive(zip_open_from_source(source, ZIP_RDONLY, nullptr));
  // An open archive owns its source; after a failed open the source is still ours to free.
  if (!archive) zip_source_free(source);
  return archive;
}

// Unpacks one entry; empty when it is damaged, which its checksum tells at its end. The size that the archive claims is
// not trusted.
std::optional<std::string> ReadEntry(zip_t* archive, zip_uint64_t index) {
  const std::unique_ptr<zip_file_t, CloseZip> file(zip_fopen_index(archive, index, 0));
  if (!file) return std::nullopt;
  std::string content;
  std::array<char, 65536> piece{};
  zip_int64_t size = 0;
  // zip_fread gives 0 at the end and a negative number on an error, so the test after the loop
  // tells a whole entry from a broken one.
  while ((size = zip_fread(file.get(), piece.data(), piece.size())) > 0) {
    content.append(piece.data(), static_cast<std::size_t>(size));
  }
  if (size < 0) return std::nullopt;
  return content;
}

}  // namespace

game::Ref<const Bundle> Bundle::Open(std::string_view bytes) {
  const Archive archive = OpenArchive(bytes);
  if (!archive) return nullptr;
  Bundle bundle;
  const auto count = static_cast<zip_uint64_t>(zip_get_num_entries(archive.get(), 0));
  for (zip_uint64_t i = 0; i < count; ++i) {
    const char* name = zip_get_name(archive.get(), i, 0);
    // Two files of one name would leave it open which of them Find() means, so the whole archive
    // is refused.
    if (!name || bundle.m_assets.Contains(name)) return nullptr;
    if (std::string_view(name).ends_with('/')) continue;  // a folder
    auto content = ReadEntry(archive.get(), i);
    if (!content) return nullptr;
    bundle.m_assets.Add(name, game::MakeRef<const std::string>(std::move(*content)));
  }
  return game::MakeRef<const Bundle>(std::move(bundle));
}

Asset Bundle::Find(std::string_view name) const {
  const Asset* found = m_assets.Find(name);
  return found ? *found : nullptr;
}

BundleCache::BundleCache(fs::path folder) : m_folder(std::move(folder)) {}

// All versions of one bundle share this folder, which lets Store() drop them together.
fs::path BundleCache::FolderOf(std::string_view name) const { return m_folder / HashOf(name); }

fs::path BundleCache::FileOf(std::string_view name, std::string_view hash) const {
  return FolderOf(name) / HashOf(std::string(name) + '\n' + std::string(hash));
}

bool BundleCache::Has(std::string_view name, std::string_view hash) const {
  std::error_code error;
  return fs::is_regular_file(FileOf(name, hash), error);
}

game::Ref<const Bundle> BundleCache::Load(std::string_view name, std::string_view hash) {
  const fs::path file = FileOf(name, hash);
  const auto bytes = TryReadFile(file);
  if (!bytes) return nullptr;
  // The hash is compared as text, so it must be written as HashOf() writes it, in small digits.
  auto bundle = HashOf(*bytes) == hash ? Bundle::Open(*bytes) : nullptr;
  if (!bundle) {
    game::LogWarning("dropped a damaged file of the bundle cache");
    std::error_code error;
    fs::remove(file, error);
  }
  return bundle;
}

void BundleCache::Store(std::string_view name, std::string_view hash, std::string_view bytes) {
  std::error_code error;
  // This also removes the version that is about to be written. If the write fails, Load() finds
  // nothing and the bundle is downloaded again.
  fs::remove_all(FolderOf(name), error);
  WriteFile(FileOf(name, hash), bytes);
}

BundleRequest::BundleRequest(const std::string& url) : m_download(HttpRequest::Get(url, kLargestBundle)) {}

// Members are filled in the order of the class, so m_name and m_hash are ready when Load() reads
// them; the parameters are already moved from.
BundleRequest::BundleRequest(BundleCache& cache, const std::string& url, std::string name, std::string hash)
    : m_cache(&cache), m_name(std::move(name)), m_hash(std::move(hash)), m_bundle(cache.Load(m_name, m_hash)) {
  m_done = static_cast<bool>(m_bundle);
  if (!m_done) m_download = HttpRequest::Get(url, kLargestBundle);
}

bool BundleRequest::IsDone() {
  // A request made by default has no download under way, which counts as done: the first call ends
  // it with that error.
  if (!m_done && m_download.IsDone()) Finish();
  return m_done;
}

float BundleRequest::Progress() const { return m_done ? 1.0F : m_download.Progress(); }

void BundleRequest::Finish() {
  // Set first, so that each way out below is final and Finish() runs once.
  m_done = true;
  m_error = m_download.Error();
  if (!m_error.empty()) return;
  // A reference into the download, so everything that uses it comes before Cancel().
  const std::string& bytes = m_download.Body();
  if (m_cache && HashOf(bytes) != m_hash) {
    m_error = "the download has another hash than the list says";
    return;
  }
  m_bundle = Bundle::Open(bytes);
  if (!m_bundle) {
    m_error = "the download is no bundle";
  } else if (m_cache) {
    m_cache->Store(m_name, m_hash, bytes);
  }
  m_download.Cancel();  // frees the downloaded bytes
}

}  // namespace engine
