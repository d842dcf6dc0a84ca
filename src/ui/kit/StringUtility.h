#pragma once

#include <string_view>

namespace game {

// Rules for what players type.
class StringUtility {
 public:
  // Only letters of any script, their marks, digits and characters such as "_": no blanks, no signs.
  static bool isSafeOneWordString(std::string_view input);
};

}  // namespace game
