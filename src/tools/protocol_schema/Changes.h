#pragma once

#include <string>

namespace game {

// What differs between two files that protocol_schema has written, in lines for the developer who has changed a type.
// It tells changes after which old bytes cannot be read from harmless ones. Empty when the files are equal.
std::string ChangesOf(const std::string& before, const std::string& now);

}  // namespace game
