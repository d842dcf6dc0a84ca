/*
 * Parses property lists from text and reads them back by key, first with well-formed input and
 * then with input that must be refused. GetValue converts between kinds where it can and gives an
 * empty value for an absent key, while At throws. Malformed text is reported as a DataError, some
 * of them with the exact message checked.
 */
#include "core/PList.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

namespace game {
namespace {

PList Read(const std::string& inner) {
  return PList::FromText("<plist version=\"1.0\"><dict>" + inner + "</dict></plist>");
}

// An integer without digits reads as 0, and tag names ignore case. A string of blanks becomes
// empty, yet blanks around a letter are kept. The real 2.5 gives 2 as an integer, not the 3 that
// ToInt would give. A comment inside a string vanishes and the pieces on both sides are joined.
TEST(PList, ReadsValuesAsTheyAreWritten) {
  const PList list = Read(R"(
    <key>emptyInt</key><integer></integer> <key>blankInt</key><integer> </integer> <key>loud</key><INTEGER>7</INTEGER>
    <key>grouped</key><real>1,000.5</real> <key>negative</key><real>(2)</real> <key>half</key><real>2.5</real>
    <key>blank</key><string>   </string>   <key>spaced</key><string> a </string> <key>digits</key><string>12</string>
    <key>on</key><true/> <!-- a comment --> <key>broken</key><string>a<!-- in two -->b &amp; c</string>)");
  EXPECT_EQ(list.GetValue<std::int32_t>("emptyInt"), 0);
  EXPECT_EQ(list.GetValue<std::int32_t>("blankInt"), 0);
  EXPECT_EQ(list.GetValue<std::int32_t>("loud"), 7);
  EXPECT_EQ(list.GetValue<std::string>("loud"), "7");
  EXPECT_EQ(list.GetValue<float>("grouped"), 1000.5f);
  EXPECT_EQ(list.GetValue<float>("negative"), -2.0f);
  EXPECT_EQ(list.GetValue<std::int32_t>("half"), 2);
  EXPECT_EQ(list.GetValue<std::string>("half"), "2.5");
  EXPECT_EQ(list.GetValue<std::string>("blank"), "");
  EXPECT_EQ(list.GetValue<std::string>("spaced"), " a ");
  EXPECT_EQ(list.GetValue<std::int32_t>("digits"), 12);
  EXPECT_EQ(list.GetValue<std::int32_t>("on"), 1);
  EXPECT_EQ(list.GetValue<std::string>("on"), "True");
  EXPECT_EQ(list.GetValue<std::string>("broken"), "ab & c");
  EXPECT_EQ(list.GetValue<std::int32_t>("absent"), 0);
  EXPECT_EQ(list.GetValue<std::string>("absent"), "");
  EXPECT_TRUE(list.GetValue<PArray>("absent").empty());
}

TEST(PList, KeepsTheOrderOfTheFileAtEveryDepth) {
  // The key A appears twice: it keeps its first place in the walk but takes the last value, 3.
  const PList list = Read(R"(
    <key>B</key><dict><key>inner</key><array><integer>1</integer><string>x</string><array/></array></dict>
    <key>A</key><integer>1</integer> <key>B2</key><integer>2</integer> <key>A</key><integer>3</integer>)");
  std::string keys;
  for (const auto& [key, value] : list) keys += key + " ";
  EXPECT_EQ(keys, "B A B2 ");
  EXPECT_EQ(list.GetValue<std::int32_t>("A"), 3);
  const PArray values = list.At("B").AsDict().GetValue<PArray>("inner");
  ASSERT_EQ(values.size(), 3u);
  EXPECT_EQ(values[1].AsText(), "x");
  EXPECT_TRUE(values[2].AsList().empty());
}

// Covers empty text, a wrong or empty root, a key without a value, an integer that is no number or
// does not fit 32 bits, and text that breaks off.
TEST(PList, RefusesWhatIsNoPropertyList) {
  for (const std::string text :
       {"", "<dict/>", "<plist/>", "<plist><dict><key>a</key></dict></plist>",
        "<plist><dict><key>a</key><integer>x</integer></dict></plist>",
        "<plist><dict><key>a</key><integer>99999999999</integer></dict></plist>", "<plist><dict><key>a</key>"}) {
    EXPECT_THROW(PList::FromText(text), DataError) << text;
  }
  try {
    Read("<key>a</key><date>2020</date>");
    // Reached when nothing was thrown; without it the test would pass silently.
    ADD_FAILURE();
  } catch (const DataError& error) {
    EXPECT_STREQ(error.what(), "Unsupported : date2020");
  }
  try {
    // The wrong end tag stands on the fourth line. The line break written as &#10; is part of the
    // string and must not be counted.
    PList::FromText("<plist>\n<dict>\n<key>a</key> <string>a&#10;b</string>\n</dic>\n</dict></plist>");
    ADD_FAILURE();
  } catch (const DataError& error) {
    EXPECT_STREQ(error.what(), "line 4: not a property list: Start-end tags mismatch");
  }
}

// Fifty levels are still read, but extreme depth must end in a DataError, which a caller can
// catch, and not in an exhausted stack, which it can't.
TEST(PList, RefusesToNestWithoutEnd) {
  const auto nest = [](const std::string& open, const std::string& close, int levels) {
    std::string text = "<key>a</key>";
    for (int i = 0; i < levels; ++i) text += open;
    for (int i = 0; i < levels; ++i) text += close;
    return text;
  };
  EXPECT_EQ(Read(nest("<array>", "</array>", 50)).At("a").AsList().size(), 1u);
  constexpr int kMoreThanTheStackHolds = 200'000;
  EXPECT_THROW(Read(nest("<array>", "</array>", kMoreThanTheStackHolds)), DataError);
  EXPECT_THROW(Read(nest("<dict><key>b</key>", "</dict>", kMoreThanTheStackHolds)), DataError);
  EXPECT_THROW(Read(nest("<string>", "</string>", kMoreThanTheStackHolds)), DataError);
}

TEST(PList, RefusesToReadOneKindAsAnother) {
  const PList list = Read(R"(<key>word</key><string>word</string><key>empty</key><string/><key>list</key><array/>
                             <key>dict</key><dict/><key>huge</key><real>1e20</real>)");
  // An empty string is no number, unlike an empty integer element, and 1e20 does not fit 32 bits.
  // The index printed on failure tells which read went through.
  const std::vector<std::function<void()>> reads = {
      [&] { list.GetValue<std::int32_t>("word"); }, [&] { list.GetValue<std::int32_t>("empty"); },
      [&] { list.GetValue<float>("list"); },        [&] { list.GetValue<std::string>("dict"); },
      [&] { list.GetValue<PArray>("word"); },       [&] { list.At("list").AsDict(); },
      [&] { list.GetValue<std::int32_t>("huge"); }, [&] { list.At("absent"); }};
  for (std::size_t i = 0; i < reads.size(); ++i) EXPECT_ANY_THROW(reads[i]()) << i;
}

}  // namespace
}  // namespace game
