/*
 * Looks for a requested file in each folder in turn and returns the content of the first match, or
 * nothing. In files ending in .xml the mark is replaced by the server's address on every read.
 */
#include "standin/server/StaticFiles.h"

#include <algorithm>
#include <utility>

#include "engine/base/Files.h"

namespace game::server {

namespace {

constexpr std::string_view kAddressMark = "{server}";

bool IsInside(const std::filesystem::path& folder, const std::filesystem::path& file) {
  // Paths are compared part by part, so "files2" does not count as inside "files", as it would by
  // comparing text.
  return std::mismatch(folder.begin(), folder.end(), file.begin(), file.end()).first == folder.end();
}

}  // namespace

StaticFiles::StaticFiles(std::vector<std::filesystem::path> folders, std::string address)
    : m_folders(std::move(folders)), m_address(std::move(address)) {}

std::optional<std::string> StaticFiles::Read(const std::string& path) const {
  for (const auto& folder : m_folders) {
    std::error_code error;
    const auto root = std::filesystem::canonical(folder, error);
    // An absolute path would replace the root when joined, hence relative_path. Links and dots are
    // resolved because IsInside compares names only.
    const auto file = std::filesystem::canonical(root / std::filesystem::path(path).relative_path(), error);
    if (error || !IsInside(root, file) || !std::filesystem::is_regular_file(file, error)) continue;
    auto content = engine::ReadFile(file);
    if (content && file.extension() == ".xml") {
      for (auto at = content->find(kAddressMark); at != std::string::npos; at = content->find(kAddressMark, at)) {
        content->replace(at, kAddressMark.size(), m_address);
      }
    }
    return content;
  }
  return {};
}

}  // namespace game::server
