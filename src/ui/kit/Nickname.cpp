/*
 * Walks through a typed name one code point at a time and returns the key of the first fault, so a
 * forbidden character is reported before a wrong length.
 */
#include "ui/kit/Nickname.h"

#include <glib.h>

#include <string>

namespace game {
namespace {

bool BelongsInName(gunichar letter) {
  const GUnicodeType type = g_unichar_type(letter);
  // Some scripts write their vowels as marks on a letter.
  return g_unichar_isalpha(letter) || type == G_UNICODE_DECIMAL_NUMBER || type == G_UNICODE_CONNECT_PUNCTUATION ||
         type == G_UNICODE_NON_SPACING_MARK || type == G_UNICODE_SPACING_MARK;
}

}  // namespace

std::string_view NicknameFault(std::string_view name) {
  constexpr std::string_view kLength = "ui_nickname_error_length";
  // The loop and the validation with length -1 need a terminating zero, which a string_view need
  // not have.
  const std::string text(name);
  if (text.empty()) return kLength;
  int length = 0;  // as the server counts
  for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at)) {
    const gunichar letter = g_utf8_get_char_validated(at, -1);
    if (letter == static_cast<gunichar>(-1) || !BelongsInName(letter)) return "ui_nickname_error_special";
    // A letter beyond U+FFFF counts as two, as in UTF-16, so five of them already reach the limit
    // of 10.
    length += letter > 0xFFFF ? 2 : 1;
  }
  return length < 2 || length > 10 ? kLength : "";
}

}  // namespace game
