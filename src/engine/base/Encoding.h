#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Standard Base64 with padding.
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

// SHA-256 as 64 small hexadecimal digits.
std::string HashOf(std::string_view bytes);

}  // namespace engine
