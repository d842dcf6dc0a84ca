#pragma once

#include <functional>
#include <string>

namespace game {

// Where a file of the game server lies. The setting "server" may end with a slash or not.
std::string ServerFile(const std::string& name);
// Where one of the game's own pages lies, in the player's language: "terms", "privacy" or "community", as
// content/client.plist names them.
std::string PageAddress(const std::string& name);
// Answers a tap by showing that page in the browser. A later frame tells `done` whether it was opened.
void OpenPage(const std::string& name, std::function<void(bool isOpened)> done = {});

}  // namespace game
