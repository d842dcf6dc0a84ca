#pragma once

#include <string>

namespace game {

// Where one of the game's own pages lies, in the player's language: "terms", "privacy" or "community", as
// content/client.plist names them.
std::string PageAddress(const std::string& name);
// Answers a tap by showing that page in the browser.
void OpenPage(const std::string& name);

}  // namespace game
