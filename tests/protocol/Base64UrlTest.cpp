/*
 * Checks that bytes become text in the URL form of Base64, without filling, and come back
 * unchanged, and that other text is refused.
 */
#include "protocol/Base64Url.h"

#include <gtest/gtest.h>

#include "protocol/Codec.h"

using protocol::FromBase64Url;
using protocol::ToBase64Url;

// FB FF splits into the six-bit values 62, 63 and 60, hence "-_8". The loop meets all three
// remainders of a length divided by 3.
TEST(Base64Url, GoesThereAndBack) {
  EXPECT_EQ(ToBase64Url("\xFB\xFF"), "-_8");
  EXPECT_EQ(ToBase64Url(std::string(1, '\0')), "AA");
  std::string bytes;
  for (int length = 0; length < 300; ++length) {
    const std::string text = ToBase64Url(bytes);
    EXPECT_EQ(text.find_first_of("+/=\r\n"), std::string::npos);
    EXPECT_EQ(FromBase64Url(text), bytes);
    bytes += static_cast<char>(length * 37);
  }
}

TEST(Base64Url, ReadsTheStandardAlphabetAndFilling) {
  EXPECT_EQ(FromBase64Url("+/8="), "\xFB\xFF");
  EXPECT_EQ(FromBase64Url("YQ=="), "a");
}

TEST(Base64Url, RefusesEverythingElse) {
  for (const char* text : {"A", "AAAAA", "AA*A", "AA AA", "=", "A===", "AAAA=", "AA=A",
                           "\xC3\xA4"
                           "AA"}) {
    EXPECT_THROW(FromBase64Url(text), protocol::WireError) << text;
  }
}
