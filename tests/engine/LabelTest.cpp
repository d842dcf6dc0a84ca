/*
 * Fills a label with one long word and compares the height of the carets before and after it to
 * learn whether the word was broken.
 */
#include "engine/controls/Label.h"

#include "Table.h"

using namespace engine;

namespace {

class LabelTest : public TableTest {
 protected:
  LabelTest() { Lay(R"(<text id="message" size="300 120" font="24" plain="true"/>)"); }
};

TEST_F(LabelTest, ALongWordShrinksAndOnlyOneThatCannotFitIsBroken) {
  Label& label = Get<Label>("message");
  const auto linesOf = [&label](std::size_t letters) {
    label.SetText(std::string(letters, 'm'));
    const Rect end = label.CaretAt(letters);
    // The label's right edge lies at 150; one unit is allowed for rounding.
    EXPECT_LE(end.Min.X, 151) << letters << " letters hang out";
    return end.Center().Y == label.CaretAt(0).Center().Y ? "one" : "several";
  };
  EXPECT_STREQ(linesOf(20), "one");
  EXPECT_STREQ(linesOf(100), "several");
}

}  // namespace
