#include "core/Folders.h"

namespace game {
namespace {

namespace fs = std::filesystem;

const fs::path& ProgramFolder() {
  static const fs::path folder = [] {
    std::error_code error;
    return fs::read_symlink("/proc/self/exe", error).parent_path();
  }();
  return folder;
}

fs::path FindProjectRoot() {
  std::error_code error;
  for (fs::path at = ProgramFolder(); at.has_relative_path(); at = at.parent_path()) {
    if (fs::is_directory(at / "content", error)) return at;
  }
  return {};
}

}  // namespace

fs::path ProjectPath(const fs::path& below) {
  static const fs::path root = FindProjectRoot();
  return root / below;
}

fs::path ProgramPath(const fs::path& name) { return ProgramFolder() / name; }

fs::path BundleFolder() { return ProgramFolder().parent_path() / "server"; }

}  // namespace game
