#pragma once

#include <string_view>

namespace game {

// What is wrong with the name that a player typed, as the key of its text; empty when nothing is. Names have 2 to 10
// letters, digits or underscores of any language.
std::string_view NicknameFault(std::string_view name);

}  // namespace game
