/*
 * Turns wire bytes into spaced hexadecimal text and back, so that tests can state and compare
 * messages readably.
 */
#pragma once

#include <cstdio>
#include <string>
#include <string_view>

// "0A 02 08 02", as messages are written down.
inline std::string ToHex(std::string_view bytes) {
  std::string text;
  for (const char byte : bytes) {
    char pair[4];
    // Without the cast a negative char would be widened to FFFFFF96 where 96 is meant.
    std::snprintf(pair, sizeof pair, "%02X", static_cast<unsigned char>(byte));
    text += (text.empty() ? "" : " ") + std::string(pair);
  }
  return text;
}

inline std::string FromHex(std::string_view text) {
  std::string bytes;
  for (std::size_t i = 0; i + 1 < text.size(); i += 3) {
    bytes += static_cast<char>(std::stoi(std::string(text.substr(i, 2)), nullptr, 16));
  }
  return bytes;
}
