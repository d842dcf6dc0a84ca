#pragma once

#include <string_view>

namespace game {

// Rules for what players type.
class StringUtility {
 public:
  // True when the input has only letters of any script, their accents, digits and connectors such as "_".
  static bool isSafeOneWordString(std::string_view input);
};

}  // namespace game
