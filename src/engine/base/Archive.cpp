/*
 * Packs named contents into a zip archive in memory and returns its bytes. A failure to add an
 * entry or to write the archive is thrown as DataError.
 */
#include "engine/base/Archive.h"

#include <zip.h>

#include <ctime>

#include "core/Error.h"

namespace engine {
namespace {

// A fixed time for the entries, so the bytes do not depend on when they are packed.
constexpr std::time_t kSomeDay = 1'700'000'000;

}  // namespace

std::string MakeArchive(const std::vector<std::pair<std::string, std::string>>& files) {
  zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, nullptr);
  zip_source_keep(target);  // the bytes must outlive the archive, since they are read below
  zip_t* archive = zip_open_from_source(target, ZIP_TRUNCATE, nullptr);
  for (const auto& [name, content] : files) {
    // The source refers to the caller's string without copying or owning it; libzip reads it in
    // zip_close, so the contents must last until then.
    zip_source_t* source = zip_source_buffer(archive, content.data(), content.size(), 0);
    const zip_int64_t index = zip_file_add(archive, name.c_str(), source, 0);
    if (index < 0) throw game::DataError(name + " cannot be packed: " + zip_strerror(archive));
    zip_file_set_mtime(archive, static_cast<zip_uint64_t>(index), kSomeDay, 0);
  }
  if (zip_close(archive) != 0) throw game::DataError(std::string("no archive: ") + zip_strerror(archive));
  zip_stat_t size;
  zip_source_stat(target, &size);
  std::string bytes(size.size, '\0');
  zip_source_open(target);
  zip_source_read(target, bytes.data(), bytes.size());
  zip_source_close(target);
  // Gives up the reference kept above, the last one after zip_close.
  zip_source_free(target);
  return bytes;
}

}  // namespace engine
