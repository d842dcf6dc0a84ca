#include "ui/kit/StringUtility.h"

#include <glib.h>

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

template <class F>
void ForEachLetter(std::string_view text, F f) {
  const char* at = text.data();
  const char* end = at + text.size();
  while (at < end) {
    const gunichar letter = g_utf8_get_char_validated(at, end - at);
    const bool isBroken = static_cast<gint32>(letter) < 0;
    f(isBroken ? gunichar{0xFFFD} : letter);
    at = isBroken ? at + 1 : g_utf8_next_char(at);
  }
}

}  // namespace

bool StringUtility::isSafeOneWordString(std::string_view input) {
  bool isSafe = true;
  ForEachLetter(input, [&isSafe](gunichar letter) { isSafe = isSafe && IsWordCharacter(letter); });
  return isSafe;
}

int StringUtility::Length(std::string_view input) {
  int length = 0;
  ForEachLetter(input, [&length](gunichar letter) { length += letter > kLastBasic ? 2 : 1; });
  return length;
}

}  // namespace game
