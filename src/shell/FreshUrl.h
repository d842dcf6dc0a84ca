#pragma once

#include <string>

namespace game {

// The address with a number that nobody asked for before, so that no cache on the way answers in the server's place.
std::string FreshUrl(const std::string& url);

}  // namespace game
