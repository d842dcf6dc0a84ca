#pragma once

#include <filesystem>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Where this device keeps what the program remembers between runs. Until it is set: halvenor/PROGRAM in the user's data
// folder. Set it before anything is read from there.
void SetDataFolder(std::filesystem::path folder);
const std::filesystem::path& DataFolder();
// The files in the data folder that cannot be made again.
inline constexpr std::string_view kPreferencesFile = "preferences";
inline constexpr std::string_view kDeviceKeyFile = "device.key";
inline constexpr std::string_view kDeviceIdFile = "device.id";

// Earlier versions kept their folder directly in the user's data folder. This moves it to halvenor/PROGRAM, unless that
// exists. Its name may as well be another program's, so it must hold all of these files. Throws when it cannot be
// moved.
void MoveOldDataFolder(std::initializer_list<std::string_view> ownFiles);

// Reads a file; empty when there is none. Throws DataError when there is one that cannot be read: a caller that took it
// for missing would write over it.
std::optional<std::string> ReadFile(const std::filesystem::path& file);
// Reads a file that the program can do without: one that cannot be read is logged and counts as missing.
std::optional<std::string> TryReadFile(const std::filesystem::path& file);

// Replaces the file as a whole: after a kill or on a full disk the old content stands there, or the new one, never a
// piece. Makes missing folders; only the user may read the file. Answers false, after a log line, when it cannot.
bool WriteFile(const std::filesystem::path& file, std::string_view content);
// A kill in the middle of WriteFile leaves a temporary file. These remove those of one file, or all in a folder and
// below it. Hold the lock first: another program may be writing just now.
void RemoveUnfinishedWritesOf(const std::filesystem::path& file);
void RemoveUnfinishedWritesIn(const std::filesystem::path& folder);

// Tells all other programs that this one uses the file: two writers would undo each other's work. The lock ends with
// the program, however that ends.
class FileLock {
 public:
  explicit FileLock(const std::filesystem::path& file);
  FileLock(const FileLock&) = delete;
  FileLock& operator=(const FileLock&) = delete;
  ~FileLock();

  // False while another program has the lock.
  bool IsHeld() const { return m_isHeld; }

 private:
  int m_handle;
  bool m_isHeld;
};

}  // namespace engine
