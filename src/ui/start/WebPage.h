#pragma once

#include <functional>
#include <string>

namespace game {

// Where one of the game's own pages lies, in the player's language: "terms", "privacy" or "community", as
// content/client.plist names them.
std::string PageAddress(const std::string& name);
// Answers a tap by showing that page in the browser. A later frame tells `done` whether it was opened.
void OpenPage(const std::string& name, std::function<void(bool isOpened)> done = {});

}  // namespace game
