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

std::int32_t Int(const PList& list, std::string_view key) { return list.GetValue<std::int32_t>(key); }
float Real(const PList& list, std::string_view key) { return list.GetValue<float>(key); }
std::string Word(const PList& list, std::string_view key) { return list.GetValue<std::string>(key); }
PArray Array(const PList& list, std::string_view key) { return list.GetValue<PArray>(key); }

TEST(PList, ReadsValuesAsTheyAreWritten) {
  const PList list = Read(R"(
    <key>emptyInt</key><integer></integer> <key>blankInt</key><integer> </integer> <key>loud</key><INTEGER>7</INTEGER>
    <key>grouped</key><real>1,000.5</real> <key>negative</key><real>(2)</real> <key>half</key><real>2.5</real>
    <key>blank</key><string>   </string>   <key>spaced</key><string> a </string> <key>digits</key><string>12</string>
    <key>on</key><true/> <!-- a comment --> <key>broken</key><string>a<!-- in two -->b &amp; c</string>)");
  EXPECT_EQ(Int(list, "emptyInt"), 0);
  EXPECT_EQ(Int(list, "blankInt"), 0);
  EXPECT_EQ(Int(list, "loud"), 7);
  EXPECT_EQ(Word(list, "loud"), "7");
  EXPECT_EQ(Real(list, "grouped"), 1000.5f);
  EXPECT_EQ(Real(list, "negative"), -2.0f);
  EXPECT_EQ(Int(list, "half"), 2);
  EXPECT_EQ(Word(list, "half"), "2.5");
  EXPECT_EQ(Word(list, "blank"), "");
  EXPECT_EQ(Word(list, "spaced"), " a ");
  EXPECT_EQ(Int(list, "digits"), 12);
  EXPECT_EQ(Int(list, "on"), 1);
  EXPECT_EQ(Word(list, "on"), "True");
  EXPECT_EQ(Word(list, "broken"), "ab & c");
  EXPECT_EQ(Int(list, "absent"), 0);
  EXPECT_EQ(Word(list, "absent"), "");
  EXPECT_TRUE(Array(list, "absent").empty());
}

TEST(PList, KeepsTheOrderOfTheFileAtEveryDepth) {
  const PList list = Read(R"(
    <key>B</key><dict><key>inner</key><array><integer>1</integer><string>x</string><array/></array></dict>
    <key>A</key><integer>1</integer> <key>B2</key><integer>2</integer> <key>A</key><integer>3</integer>)");
  std::string keys;
  for (const auto& [key, value] : list) keys += key + " ";
  EXPECT_EQ(keys, "B A B2 ");
  EXPECT_EQ(Int(list, "A"), 3);
  const PArray& values = Array(list.At("B").AsDict(), "inner");
  ASSERT_EQ(values.size(), 3u);
  EXPECT_EQ(values[1].AsText(), "x");
  EXPECT_TRUE(values[2].AsList().empty());
}

TEST(PList, RefusesWhatIsNoPropertyList) {
  for (const std::string text :
       {"", "<dict/>", "<plist/>", "<plist><dict><key>a</key></dict></plist>",
        "<plist><dict><key>a</key><integer>x</integer></dict></plist>",
        "<plist><dict><key>a</key><integer>99999999999</integer></dict></plist>", "<plist><dict><key>a</key>"}) {
    EXPECT_THROW(PList::FromText(text), DataError) << text;
  }
  try {
    Read("<key>a</key><date>2020</date>");
    ADD_FAILURE();
  } catch (const DataError& error) {
    EXPECT_STREQ(error.what(), "Unsupported : date2020");
  }
}

TEST(PList, RefusesToReadOneKindAsAnother) {
  const PList list = Read(R"(<key>word</key><string>word</string><key>empty</key><string/><key>list</key><array/>
                             <key>dict</key><dict/><key>huge</key><real>1e20</real>)");
  const std::vector<std::function<void()>> reads = {[&] { Int(list, "word"); },   [&] { Int(list, "empty"); },
                                                    [&] { Real(list, "list"); },  [&] { Word(list, "dict"); },
                                                    [&] { Array(list, "word"); }, [&] { list.At("list").AsDict(); },
                                                    [&] { Int(list, "huge"); },   [&] { list.At("dict").AsInt(); }};
  for (std::size_t i = 0; i < reads.size(); ++i) EXPECT_THROW(reads[i](), DataError) << i;
}

}  // namespace
}  // namespace game
