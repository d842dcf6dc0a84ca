#pragma once

#include <string>
#include <string_view>

namespace game {

// Rules for what players type.
class StringUtility {
 public:
  // Only letters of any script, their marks, digits and characters such as "_": no blanks, no signs.
  static bool isSafeOneWordString(std::string_view input);
  // Puts changeTo in the place of every character that isSafeOneWordString refuses.
  static std::string removeSpecialCharacters(std::string_view input, std::string_view changeTo);
};

}  // namespace game
