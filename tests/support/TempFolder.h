/*
 * Makes a directory with a unique name when constructed and deletes it with all its contents when
 * destroyed.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

// An empty folder that is gone with the test.
class TempFolder {
 public:
  TempFolder() {
    // mkdtemp overwrites the six X in this string, so it needs a buffer that can be written to.
    std::string name = (std::filesystem::temp_directory_path() / "test.XXXXXX").string();
    if (mkdtemp(name.data())) m_path = name;
  }
  ~TempFolder() {
    // With an error code a failed removal does not throw out of the destructor.
    std::error_code error;
    std::filesystem::remove_all(m_path, error);
  }
  TempFolder(const TempFolder&) = delete;
  TempFolder& operator=(const TempFolder&) = delete;

  const std::filesystem::path& Path() const { return m_path; }

 private:
  std::filesystem::path m_path;
};
