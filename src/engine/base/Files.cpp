#include "engine/base/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <system_error>
#include <utility>

#include "core/Error.h"
#include "core/Folders.h"
#include "core/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// The name of a temporary file is that of the real one, this mark, and six random letters.
constexpr std::string_view kUnfinishedMark = ".unfinished-";
constexpr std::string_view kRandomLetters = "XXXXXX";

fs::path s_dataFolder;

fs::path UsersDataFolder() {
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return data;
  const char* home = std::getenv("HOME");
  return fs::path(home && *home ? home : "/tmp") / ".local/share";
}

fs::path UsualDataFolder() { return UsersDataFolder() / "halvenor" / game::ProgramFile().filename(); }

bool ReadAll(int file, std::string& content) {
  struct stat status {};
  if (fstat(file, &status) == 0) content.reserve(static_cast<std::size_t>(status.st_size));
  std::array<char, 64 * 1024> buffer;
  while (true) {
    const ssize_t size = read(file, buffer.data(), buffer.size());
    if (size < 0 && errno == EINTR) continue;
    if (size <= 0) return size == 0;
    content.append(buffer.data(), static_cast<std::size_t>(size));
  }
}

bool WriteAll(int file, std::string_view content) {
  while (!content.empty()) {
    const ssize_t written = write(file, content.data(), content.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) return false;
    content.remove_prefix(static_cast<std::size_t>(written));
  }
  return true;
}

// Makes sure that the folder's entry is on the disk too: before that, a new file may be lost.
void SyncFolder(const fs::path& folder) {
  const int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (handle < 0) return;
  fsync(handle);
  close(handle);
}

bool Refuse(const fs::path& file) {
  game::LogError("cannot write " + file.string() + ": " + std::strerror(errno));
  return false;
}

// Removes the temporary files among the entries whose names begin as given. What cannot be removed does no harm.
template <class Entries>
void RemoveUnfinished(const fs::path& folder, const std::string& nameStart) {
  std::error_code error;
  for (Entries entry(folder, error); entry != Entries(); entry.increment(error)) {
    const std::string name = entry->path().filename();
    const std::string ending = entry->path().extension();
    const bool isUnfinished =
        ending.starts_with(kUnfinishedMark) && ending.size() == kUnfinishedMark.size() + kRandomLetters.size();
    if (isUnfinished && name.starts_with(nameStart)) unlink(entry->path().c_str());
  }
}

}  // namespace

void SetDataFolder(fs::path folder) { s_dataFolder = std::move(folder); }

const fs::path& DataFolder() {
  if (s_dataFolder.empty()) s_dataFolder = UsualDataFolder();
  return s_dataFolder;
}

void MoveOldDataFolder(std::initializer_list<std::string_view> ownFiles) {
  const fs::path old = UsersDataFolder() / game::ProgramFile().filename();
  const auto isThere = [&](std::string_view name) {
    std::error_code error;
    return fs::exists(old / name, error);
  };
  if (fs::exists(UsualDataFolder()) || !std::ranges::all_of(ownFiles, isThere)) return;
  fs::create_directories(UsualDataFolder().parent_path());
  fs::rename(old, UsualDataFolder());
}

std::optional<std::string> ReadFile(const fs::path& file) {
  std::error_code ignored;
  // A link that leads nowhere does not count as missing: its disk may come back.
  if (fs::symlink_status(file, ignored).type() == fs::file_type::not_found) return std::nullopt;
  std::string content;
  const int handle = open(file.c_str(), O_RDONLY | O_CLOEXEC);
  const int error = handle >= 0 && ReadAll(handle, content) ? 0 : errno;
  if (handle >= 0) close(handle);
  if (error != 0) throw game::DataError("cannot read " + file.string() + ": " + std::strerror(error));
  return content;
}

std::optional<std::string> TryReadFile(const fs::path& file) {
  try {
    return ReadFile(file);
  } catch (const game::DataError& error) {
    game::LogWarning(error.what());
    return std::nullopt;
  }
}

bool WriteFile(const fs::path& file, std::string_view content) {
  std::error_code error;
  if (file.has_parent_path()) fs::create_directories(file.parent_path(), error);
  // mkstemp gives a name of its own, so that two writers never share one, and mode 0600.
  std::string temporary = file.string().append(kUnfinishedMark).append(kRandomLetters);
  const int handle = mkstemp(temporary.data());
  if (handle < 0) return Refuse(file);
  const bool isDone =
      WriteAll(handle, content) && fsync(handle) == 0 && std::rename(temporary.c_str(), file.c_str()) == 0;
  if (!isDone) {
    Refuse(file);
    unlink(temporary.c_str());
  }
  close(handle);
  if (isDone) SyncFolder(file.parent_path());
  return isDone;
}

void RemoveUnfinishedWritesOf(const fs::path& file) {
  RemoveUnfinished<fs::directory_iterator>(fs::absolute(file).parent_path(), file.filename().string() + ".");
}

void RemoveUnfinishedWritesIn(const fs::path& folder) {
  RemoveUnfinished<fs::recursive_directory_iterator>(folder, "");
}

FileLock::FileLock(const fs::path& file) {
  std::error_code error;
  fs::create_directories(file.parent_path(), error);
  // The lock is a file of its own, since writing replaces the file itself, and a lock on it with it.
  m_handle = open((file.string() + ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  m_isHeld = m_handle < 0 || flock(m_handle, LOCK_EX | LOCK_NB) == 0;
}

FileLock::~FileLock() {
  if (m_handle >= 0) close(m_handle);
}

}  // namespace engine
