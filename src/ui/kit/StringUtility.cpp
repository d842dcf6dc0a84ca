#include "ui/kit/StringUtility.h"

#include <glib.h>

#include "core/Numbers.h"

namespace game {
namespace {

constexpr gunichar kLastBasic = 0xFFFF;

bool IsWordCharacter(gunichar letter) {
  if (letter > kLastBasic) return false;  // the server sees two halves that are none
  switch (g_unichar_type(letter)) {
    case G_UNICODE_UPPERCASE_LETTER:
    case G_UNICODE_LOWERCASE_LETTER:
    case G_UNICODE_TITLECASE_LETTER:
    case G_UNICODE_MODIFIER_LETTER:
    case G_UNICODE_OTHER_LETTER:
    case G_UNICODE_NON_SPACING_MARK:
    case G_UNICODE_DECIMAL_NUMBER:
    case G_UNICODE_CONNECT_PUNCTUATION: return true;
    default: return false;
  }
}

// The bytes must be one whole letter of valid UTF-8.
bool IsWordCharacter(std::string_view letter) {
  return g_utf8_validate_len(letter.data(), letter.size(), nullptr) && IsWordCharacter(g_utf8_get_char(letter.data()));
}

}  // namespace

bool StringUtility::isSafeOneWordString(std::string_view input) { return removeSpecialCharacters(input, "") == input; }

std::string StringUtility::removeSpecialCharacters(std::string_view input, std::string_view changeTo) {
  std::string result;
  while (!input.empty()) {
    const std::string_view letter = SafeSubString(input, 0, 1);
    result += IsWordCharacter(letter) ? letter : changeTo;
    input.remove_prefix(letter.size());
  }
  return result;
}

}  // namespace game
