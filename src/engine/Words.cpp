#include "engine/Words.h"

#include <glib.h>

namespace engine {
namespace {

constexpr gunichar kLastBasic = 0xFFFF;

bool IsWordCharacter(gunichar letter) {
  if (letter > kLastBasic) return false;  // the server looks at each of its two UTF-16 units alone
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

}  // namespace

bool HasOnlyWordCharacters(std::string_view input) { return ReplaceNonWordCharacters(input, "") == input; }

std::string ReplaceNonWordCharacters(std::string_view input, std::string_view replacement) {
  std::string result;
  while (!input.empty()) {
    // Only a byte that begins no valid letter is replaced, so the letters around it stay.
    const gunichar letter = g_utf8_get_char_validated(input.data(), std::ssize(input));
    const auto size = static_cast<std::size_t>(g_unichar_validate(letter) ? g_unichar_to_utf8(letter, nullptr) : 1);
    result += IsWordCharacter(letter) ? input.substr(0, size) : replacement;
    input.remove_prefix(size);
  }
  return result;
}

}  // namespace engine
