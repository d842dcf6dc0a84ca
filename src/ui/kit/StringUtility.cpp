#include "ui/kit/StringUtility.h"

#include <glib.h>

#include <cstddef>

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

bool IsWordCharacterAt(const char* at, std::ptrdiff_t left) {
  const gunichar letter = g_utf8_get_char_validated(at, left);
  return static_cast<gint32>(letter) >= 0 && IsWordCharacter(letter);
}

}  // namespace

bool StringUtility::isSafeOneWordString(std::string_view input) {
  const char* end = input.data() + input.size();
  for (const char* at = input.data(); at < end; at = g_utf8_next_char(at)) {
    if (!IsWordCharacterAt(at, end - at)) return false;
  }
  return true;
}

}  // namespace game
