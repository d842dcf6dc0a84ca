/*
 * Pins down the exact results of rounding, number parsing and formatting, seeded random draws,
 * substrings and the ordered map. Many expected values are edge cases where an ordinary library
 * call would answer differently, so a change that looks harmless can break them.
 */
#include "core/Numbers.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <string>
#include <vector>

#include "core/Error.h"
#include "core/Format.h"
#include "core/OrderedMap.h"
#include "core/Random.h"

using namespace game;

namespace {

constexpr auto kLowest = std::numeric_limits<std::int32_t>::min();
constexpr auto kGreatest = std::numeric_limits<std::int32_t>::max();

// The results fit adding 0.5 as a float and cutting the fraction: -2.6 becomes -2.1, then -2. For
// 0.49999997 the sum itself rounds to 1, and 8388609.5 has no float, so it becomes 8388610. Large
// values stop at the limits, but infinity gives the lowest.
TEST(Numbers, RoundAsEveryBattleDoes) {
  for (const auto& [value, expected] : {std::pair{2.5F, 3},
                                        {-2.5F, -2},
                                        {-2.6F, -2},
                                        {-0.5F, 0},
                                        {0.49999997F, 1},
                                        {8388609.0F, 8388610},
                                        {1e10F, kGreatest},
                                        {-1e10F, kLowest},
                                        {std::numeric_limits<float>::infinity(), kLowest},
                                        {std::nanf(""), 0}}) {
    EXPECT_EQ(ToInt(value), expected) << value;
  }
  EXPECT_EQ(RoundHalfEven(2.5F), 2);
  EXPECT_EQ(RoundHalfEven(3.5F), 4);
}

TEST(Numbers, AreShownInBands) {
  for (const auto& [value, expected] :
       {std::pair{9999, "9,999"}, {10000, "10K"}, {12349, "12.3K"}, {12345678, "12.3M"}}) {
    EXPECT_EQ(ToFormatString(value), expected);
  }
}

TEST(Numbers, AreReadWholeOrNotAtAll) {
  EXPECT_EQ(ParseInt(" -7 "), -7);
  for (const char* wrong : {"", "7a", "2147483648", "1.5"}) EXPECT_EQ(ParseInt(wrong), std::nullopt) << wrong;
  // Parentheses mean a negative number, and a currency sign may stand before the digits but not
  // between them.
  EXPECT_EQ(ParseFloat("(1,000.5)"), -1000.5F);
  EXPECT_EQ(ParseFloat("-\u00A4 2.5"), -2.5F);
  EXPECT_EQ(ParseFloat("1\u00A42"), std::nullopt);
}

TEST(Numbers, OrderVersionsAsTheServerDoes) {
  // Each part weighs a hundred times the next: 1 * 10000 + 2 * 100 + 10. A part of 100 therefore
  // spills over, and 1.100.2 becomes 20002, above the 20000 of 2.0.0.
  EXPECT_EQ(ParseVersion("1.2.10"), 10210);
  EXPECT_GT(ParseVersion("1.100.2"), ParseVersion("2.0.0"));
  EXPECT_THROW(ParseVersion("1.x"), DataError);
}

TEST(Format, FillsPlacesAndNeverThrows) {
  EXPECT_EQ(Format("{1:N0} of {0}, {2:0.#}, {{}}", "all", 1234567, 12.25), "1,234,567 of all, 12.3, {}");
  // A pattern that cannot be filled comes back unchanged.
  for (const char* odd : {"{", "{3}", "{x}"}) EXPECT_EQ(Format(odd, 1), odd);
}

TEST(BattleRandomGenerator, DrawsTheSameNumbersForGood) {
  BattleRandomGenerator random;
  random.InitSeed(0);
  std::vector<int> draws;
  for (int i = 0; i < 5; ++i) draws.push_back(random.Range(0, 10));
  // These are the draws below times ten, cut to whole numbers: 0.726 gives 7 and 0.817 gives 8.
  EXPECT_EQ(draws, (std::vector{7, 8, 7, 5, 2}));
  random.InitSeed(0);
  for (const float expected : {0.72624326F, 0.81732535F, 0.76802272F}) EXPECT_EQ(random.GenerateFloat(), expected);

  BattleRandomGenerator mirrored;
  random.InitSeed(5);
  mirrored.InitSeed(-5);
  EXPECT_EQ(random, mirrored);
  EXPECT_EQ(random.Range(4, 4), 4);
  EXPECT_NE(random, mirrored) << "a range of one number draws as well";
}

TEST(Numbers, FloatStringCutsAndHasOneSign) {
  EXPECT_EQ(FloatString(3.14159F, 2), "3.14");
  EXPECT_EQ(FloatString(3.14159F, 0), "3.");
  EXPECT_EQ(FloatString(0.999F, 2), "0.99");
  EXPECT_EQ(FloatString(1234.0625F, 5), "1234.06250");
  EXPECT_EQ(FloatString(-1.5F, 1), "-1.5");
  // The whole part is 0 here and has no sign of its own, so the minus must come from the value.
  EXPECT_EQ(FloatString(-0.5F, 2), "-0.50");
  EXPECT_EQ(FloatString(1e10F, 1), "10000000000.0");
}

TEST(SafeSubString, CountsLettersAndStopsAtTheEnd) {
  EXPECT_EQ(SafeSubString("abcdef", 1, 3), "bcd");
  EXPECT_EQ(SafeSubString("abcdef", 4, 5), "ef");
  EXPECT_EQ(SafeSubString("abcdef", 2, 0), "");
  EXPECT_EQ(SafeSubString("abcdef", 7, 1), "");
  // Letters are counted, not bytes: these three take 2, 3 and 4 bytes in UTF-8.
  EXPECT_EQ(SafeSubString("aé한🙂z", 1, 3), "é한🙂");
}

TEST(OrderedMap, WalksInTheOrderOfItsFirstKeys) {
  OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}};
  // A new value for a known key keeps the key's place, whereas Add refuses the key.
  map.Set("b", 3);
  map["c"] = 4;
  std::string walk;
  for (const auto& [key, value] : map) walk += key + std::to_string(value);
  EXPECT_EQ(walk, "b3a2c4");
  EXPECT_ANY_THROW(map.Add("a", 5));
}

}  // namespace
