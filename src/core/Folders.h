#pragma once

#include <filesystem>

// Where the project's files lie. Everything is found from the place of the running program, so no absolute path is
// compiled in: a built checkout and an installed folder can be moved, and all checkouts share one compiler cache.
namespace game {

// The running program itself, also when it was started by a link.
const std::filesystem::path& ProgramFile();

// A path below the project's root, the nearest folder above the program that holds a folder "content". Where there is
// none, the path is relative to the working directory.
std::filesystem::path ProjectPath(const std::filesystem::path& below);

// The path of another program of the same build: ProgramPath("game_server").
std::filesystem::path ProgramPath(const std::filesystem::path& name);

// The bundles that the build packs for the local game server.
std::filesystem::path BundleFolder();

}  // namespace game
