/*
 * Maps resource paths to files below one folder, which is looked up at the first use and then
 * kept.
 */
#include "engine/base/Resources.h"

#include <algorithm>
#include <utility>

#include "core/Folders.h"
#include "core/Log.h"
#include "engine/base/Files.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

fs::path s_folder;

}  // namespace

void Resources::SetFolder(fs::path folder) { s_folder = std::move(folder); }

const fs::path& Resources::Folder() {
  if (s_folder.empty()) s_folder = game::ProjectPath("content");
  return s_folder;
}

bool Resources::IsSafePath(std::string_view path) {
  const fs::path asked(path);
  // Pieces are compared whole: "ui/a..b" passes, "ui/../b" does not. A zero byte would end the
  // path early in system calls.
  return !path.empty() && path.find('\0') == std::string_view::npos && !asked.is_absolute() &&
         std::find(asked.begin(), asked.end(), "..") == asked.end();
}

std::optional<fs::path> Resources::Find(std::string_view path, std::initializer_list<std::string_view> extensions) {
  // An empty path counts as nothing asked for and gives no warning.
  if (path.empty()) return std::nullopt;
  if (!IsSafePath(path)) {
    game::LogWarning("refused the resource path " + std::string(path));
    return std::nullopt;
  }
  for (const std::string_view extension : extensions) {
    fs::path file = Folder() / (std::string(path) + std::string(extension));
    std::error_code error;
    // With the error argument a failed check answers false instead of throwing, and the next
    // extension is tried.
    if (fs::is_regular_file(file, error)) return file;
  }
  return std::nullopt;
}

std::optional<std::string> Resources::Read(std::string_view path) {
  const auto file = Find(path);
  return file ? ReadFile(*file) : std::nullopt;
}

}  // namespace engine
