/*
 * Checks that removeSpecialCharacters replaces whole characters, not bytes, and keeps letters,
 * digits and underscores.
 */
#include "ui/kit/StringUtility.h"

#include <gtest/gtest.h>

using game::StringUtility;

TEST(StringUtility, ReplacesWhatIsNoWordCharacter) {
  EXPECT_EQ(StringUtility::removeSpecialCharacters("a b!", "_"), "a_b_");
  EXPECT_EQ(StringUtility::removeSpecialCharacters("한글_é7★🙂", "<>"), "한글_é7<><>");
  EXPECT_EQ(StringUtility::removeSpecialCharacters("", "_"), "");
  // Each stray or cut-off byte gives one replacement.
  EXPECT_EQ(StringUtility::removeSpecialCharacters("\x80x\xE2y\x80z\xF0", "?"), "?x?y?z?")
      << "broken letters take no others along";
}
