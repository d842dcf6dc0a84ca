#pragma once

#include <string>

namespace game {

// Answers a tap on a copy button, with its sound and a toast.
void CopyToClipboard(const std::string& text);

}  // namespace game
