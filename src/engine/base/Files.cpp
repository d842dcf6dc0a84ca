#include "engine/base/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <system_error>
#include <utility>

#include "core/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

fs::path s_dataFolder;

fs::path UsersDataFolder() {
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return data;
  const char* home = std::getenv("HOME");
  return fs::path(home && *home ? home : "/tmp") / ".local/share";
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

// The folder entry, too, must reach the disk before the new file is there for certain.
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

}  // namespace

void SetDataFolder(fs::path folder) { s_dataFolder = std::move(folder); }

const fs::path& DataFolder() {
  if (s_dataFolder.empty()) s_dataFolder = UsersDataFolder() / program_invocation_short_name;
  return s_dataFolder;
}

std::optional<std::string> ReadFile(const fs::path& file) {
  std::error_code error;
  if (!fs::is_regular_file(file, error)) return std::nullopt;
  const auto size = fs::file_size(file, error);
  if (error) return std::nullopt;
  std::string content(size, '\0');
  std::ifstream in(file, std::ios::binary);
  if (!in.read(content.data(), static_cast<std::streamsize>(size))) return std::nullopt;
  return content;
}

bool WriteFile(const fs::path& file, std::string_view content) {
  std::error_code error;
  if (file.has_parent_path()) fs::create_directories(file.parent_path(), error);
  // mkstemp gives a name of its own, so that two writers never share one, and mode 0600.
  std::string temporary = file.string() + ".XXXXXX";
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

FileLock::FileLock(const fs::path& file) {
  std::error_code error;
  fs::create_directories(file.parent_path(), error);
  // Beside the file: writing replaces the file itself, and a lock on it with it.
  m_handle = open((file.string() + ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  m_isHeld = m_handle < 0 || flock(m_handle, LOCK_EX | LOCK_NB) == 0;
}

FileLock::~FileLock() {
  if (m_handle >= 0) close(m_handle);
}

}  // namespace engine
