#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Turns a secret into a text that may lie in the preferences, and back. The key lies in a file of its own in
// DataFolder(), which only the user may read and which no reset of the preferences touches. Both functions throw
// DataError while that file is there but cannot be read.
class SecretStore {
 public:
  // Nothing when this device cannot keep a key: then nothing else can be stored either. The text is "v1:" and Base64.
  // The colon is not in the Base64 alphabet, so a plain Base64 text is told apart from it.
  static std::optional<std::string> Protect(std::string_view secret);
  // Nothing when the text is not of that form, was changed, or belongs to another key.
  static std::optional<std::string> Unprotect(std::string_view text);
};

}  // namespace engine
