/*
 * Loads a small struct from property list text through its own Read, which ties each key to a
 * field, and checks both the filled fields and the errors.
 */
#include "core/DataUtility.h"

#include <gmock/gmock.h>

using namespace game;

namespace {

// The initial values matter: a key missing from the list leaves its field as it is here, so Wicks
// stays 1 below.
struct Lamp {
  std::string Name;
  std::int32_t Wicks = 1;
  float Oil = 0;
  bool IsLit = false;

  template <class Fields>
  void Read(Fields& in) {
    in("Name", Name);
    in("Wicks", Wicks);
    in("Oil", Oil);
    in("IsLit", IsLit);
  }
};

Lamp Load(const std::string& inner) {
  return DataUtility<Lamp>::LoadFromPlist(PList::FromText("<plist><dict>" + inner + "</dict></plist>"));
}

TEST(DataUtility, FillsTheFieldsThatAreNamed) {
  const Lamp lamp =
      Load("<key>IsLit</key><true/> <key>Name</key><string>porch</string> <key>Oil</key><real>0.5</real>");
  EXPECT_EQ(lamp.Name, "porch");
  EXPECT_EQ(lamp.Oil, 0.5F);
  EXPECT_TRUE(lamp.IsLit);
  EXPECT_EQ(lamp.Wicks, 1);
}

// Loading is stricter than PList::GetValue, which turns the text 12 into a number: here an integer
// is refused even for a float or a bool. Keys are matched by case, so "wicks" is unknown.
TEST(DataUtility, NamesTheKeyOfAMistake) {
  for (const auto& [key, value] : {std::pair<std::string, std::string>{"wicks", "<integer>2</integer>"},
                                   {"Wicks", "<string>2</string>"},
                                   {"Wicks", "<real>2</real>"},
                                   {"Oil", "<integer>2</integer>"},
                                   {"IsLit", "<integer>1</integer>"},
                                   {"Name", "<array/>"}}) {
    const std::string entry = "<key>" + key + "</key>" + value;
    EXPECT_THAT([&] { Load(entry); }, testing::ThrowsMessage<DataError>(testing::HasSubstr(key))) << entry;
  }
}

}  // namespace
