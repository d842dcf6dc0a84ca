#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Standard Base64 with padding.
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

// Escapes a text for a part of an address: all but letters, digits and "-._~" becomes "%20" and the like.
std::string EscapeUrl(std::string_view text);

// Random bytes from the device's secure source.
std::string RandomBytes(std::size_t size);
// A random GUID as text, from the same source, so it may serve as a password.
std::string NewGuid();

// The SHA-256 of the bytes as 64 small hexadecimal digits.
std::string HashOf(std::string_view bytes);

}  // namespace engine
