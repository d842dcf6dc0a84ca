/*
 * Tests ChangesOf, which compares two printed protocol descriptions and says in words what changed
 * and whether bytes written before can still be read. The cases start from one base text and hold
 * an edited text, a piece of the expected line and whether the change breaks. The edits that break
 * move a field to another number, change its type or drop a number without reserving it, or remove
 * an enumeration's number or a whole message.
 */
#include <gmock/gmock.h>

#include "tools/protocol_schema/Changes.h"

using namespace game;
using testing::HasSubstr;

namespace {

// A record and an enumeration, as protocol_schema prints them.
std::string File(const std::string& fields, const std::string& members = "    Item = 1;\n") {
  return "message Guild {\n" + fields + "}\n\nmessage Kind {\n  enum Value {\n" + members + "  }\n}\n";
}
const std::string kLevel = "  optional int32 Level = 1;\n";
const std::string kRank = "  optional int32 Rank = 2;\n";
const std::string kName = "  optional string Name = 3;\n";
// The three field texts must stand above this line, because objects of one file are initialized in
// their order.
const std::string kBefore = File(kLevel + kRank + kName);

TEST(ProtocolChanges, TellsWhatBreaksOldBytesFromWhatDoesNot) {
  struct Case {
    std::string Now;
    std::string Line;
    bool Breaks;
  };
  // A new name under the same number and type is no break, as with Place for Rank, since the bytes
  // do not hold names. Gold under number 2 is one, because Rank lives on under number 3 and old
  // bytes would fill the wrong field.
  const Case cases[] = {
      {File(kLevel + "  optional int32 Gold = 2;\n  optional int32 Rank = 3;\n  optional string Name = 4;\n"),
       "Guild: number 2 was optional int32 Rank, now it is optional int32 Gold", true},
      {File("  optional int32 Rank = 1;\n  optional int32 Level = 2;\n" + kName),
       "Guild: number 1 was optional int32 Level, now it is optional int32 Rank", true},
      {File(kLevel + "  optional string Rank = 2;\n" + kName), "now it is optional string Rank", true},
      {File(kLevel + kRank), "Guild: number 3 was optional string Name, now it is gone", true},
      {"message Kind {\n  enum Value {\n    Item = 1;\n  }\n}\n", "Guild is gone", true},
      {File(kLevel + kRank + kName, "    Item = 2;\n"), "Kind: number 1 was Item, now it is gone", true},
      {File(kLevel + kRank + kName + "  repeated Item Gifts = 4;\n"), "Guild: Gifts is new", false},
      {File(kLevel + "  optional int32 Place = 2;\n" + kName), "now it is optional int32 Place", false},
      {File(kLevel + "  reserved 2;\n" + kName), "number 2 was optional int32 Rank, now it is reserved 2", false},
      {File(kLevel + kRank + kName, "    Item = 1;\n    Hero = 2;\n"), "Kind: Hero is new", false},
      {kBefore + "message Town {\n}\n", "Town is new", false},
      {"// A comment\n" + kBefore, "Only comments", false},
  };
  for (const Case& edit : cases) {
    const std::string changes = ChangesOf(kBefore, edit.Now);
    EXPECT_THAT(changes, HasSubstr(edit.Line));
    // Compares both ways, so a harmless edit that is reported as breaking fails as well.
    EXPECT_EQ(changes.starts_with("These changes break"), edit.Breaks) << changes;
  }
  // Equal texts give an empty answer, while a changed comment still gets a line of its own.
  EXPECT_EQ(ChangesOf(kBefore, kBefore), "");
}

}  // namespace
