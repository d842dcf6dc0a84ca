#pragma once

#include <filesystem>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The files packaged with the program, below one folder. Paths often come from downloaded tables, so every one of them
// goes through Find(), which refuses absolute paths and any ".." piece.
class Resources {
 public:
  // Sets the folder. Without it, it is the nearest folder "content" beside or above the program.
  static void SetFolder(std::filesystem::path folder);
  static const std::filesystem::path& Folder();

  // Finds the file at that path with the first of the extensions that exists: Find("ui/job1", {".png", ".jpg"}).
  static std::optional<std::filesystem::path> Find(std::string_view path,
                                                   std::initializer_list<std::string_view> extensions = {""});
  // Reads a whole file, its name given with the extension: Read("Version.txt").
  static std::optional<std::string> Read(std::string_view path);

  static bool IsSafePath(std::string_view path);
};

}  // namespace engine
