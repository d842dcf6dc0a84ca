/*
 * Derives every folder from the target of /proc/self/exe, which is read once and kept, as is the
 * project root.
 */
#include "core/Folders.h"

namespace game {
namespace {

namespace fs = std::filesystem;

fs::path FindProjectRoot() {
  std::error_code error;
  // The file system's root has no relative path, so the walk ends there without testing it.
  for (fs::path at = ProgramFile().parent_path(); at.has_relative_path(); at = at.parent_path()) {
    if (fs::is_directory(at / "content", error)) return at;
  }
  return {};
}

}  // namespace

const fs::path& ProgramFile() {
  static const fs::path file = [] {
    std::error_code error;
    return fs::read_symlink("/proc/self/exe", error);
  }();
  return file;
}

fs::path ProjectPath(const fs::path& below) {
  static const fs::path root = FindProjectRoot();
  return root / below;
}

fs::path ProgramPath(const fs::path& name) { return ProgramFile().parent_path() / name; }

// For /a/build/bin/game this is /a/build/server.
fs::path BundleFolder() { return ProgramFile().parent_path().parent_path() / "server"; }

}  // namespace game
