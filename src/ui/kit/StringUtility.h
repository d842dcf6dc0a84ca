#pragma once

#include <string>
#include <string_view>

namespace game {

// Rules for what players type.
class StringUtility {
 public:
  // True when the input has only letters of any script, their accents, digits and connectors such as "_".
  static bool isSafeOneWordString(std::string_view input);
  // Puts changeTo in the place of every character that isSafeOneWordString refuses.
  static std::string removeSpecialCharacters(std::string_view input, std::string_view changeTo);
};

}  // namespace game
