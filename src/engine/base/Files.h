#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Where this device keeps what the program remembers between runs. Until it is set: a folder named after the program
// in the user's data folder. Set it before anything is read from there.
void SetDataFolder(std::filesystem::path folder);
const std::filesystem::path& DataFolder();

std::optional<std::string> ReadFile(const std::filesystem::path& file);

// Replaces the file as a whole: after a kill or on a full disk the old content stands there, or the new one, never a
// piece. Makes missing folders; only the user may read the file. Answers false, after a log line, when it cannot.
bool WriteFile(const std::filesystem::path& file, std::string_view content);

// Says to all other programs that this one keeps the file: two writers would undo each other's work. Ends by itself
// with the program, however that ends.
class FileLock {
 public:
  explicit FileLock(const std::filesystem::path& file);
  FileLock(const FileLock&) = delete;
  FileLock& operator=(const FileLock&) = delete;
  ~FileLock();

  // False while another one has it.
  bool IsHeld() const { return m_isHeld; }

 private:
  int m_handle;
  bool m_isHeld;
};

}  // namespace engine
