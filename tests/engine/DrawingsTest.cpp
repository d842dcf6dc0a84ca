/*
 * Writes small skin files, has Drawings read the whole folder, and checks the pictures by the
 * colour of single points, or by the mistakes reported while reading. Files have to be written
 * before the first call of At, because that call reads the folder and later ones reuse the result.
 * The mistakes test reads the folder anew for each case instead.
 */
#include "Table.h"
#include "core/Mistakes.h"
#include "engine/base/Files.h"
#include "engine/controls/Image.h"
#include "engine/draw/Drawings.h"

using namespace engine;

namespace {

// Draws pictures from files of its own and shows them in the middle of the screen, 100 units large.
class DrawingsTest : public TableTest {
 protected:
  void Write(const std::string& name, std::string_view skin) {
    std::ofstream(m_files.Path() / name) << "<skin>" << skin << "</skin>";
  }
  // The image is laid out once and only changes its picture from call to call. Coordinates count
  // from the middle with y upwards, whereas the drawings count from their upper left corner with y
  // downwards.
  Color At(const std::string& picture, Vec2 place) {
    if (!m_drawings) m_drawings.emplace().ReadFolder(m_files.Path());
    if (!m_shown) m_shown = Lay("<image size='100 100'/>").GetNode().GetAllBelow<Image>().front();
    m_shown->SetPicture(m_drawings->Find(picture));
    Screen::Instance()->Draw();
    return Screen::Instance()->ColorAt(place);
  }

  TempFolder m_files;
  std::optional<Drawings> m_drawings;
  Image* m_shown = nullptr;
};

constexpr Color kBlack{0, 0, 0, 255};
constexpr Color kRed{255, 0, 0, 255};
constexpr Color kGreen{0, 255, 0, 255};
constexpr Color kBlue{0, 0, 255, 255};

TEST_F(DrawingsTest, OneDrawingServesManyInTheirOwnColours) {
  Write("a.xml", R"(
    <palette name="town" coat="#00FF00"/>
    <set name="tamsin" like="person" palette="town"/>
    <set name="odo" like="person" coat="#0000FF"><drawing name="hat" size="10 10"><box color="coat"/></drawing></set>)");
  // A later file, which the first one builds on.
  Write("b.xml", R"(
    <set name="person" coat="#FF0000">
      <drawing name="body" size="10 10"><box at="0 0 5 10" color="coat"/></drawing>
    </set>)");
  // Ten drawing units fill 100 on the screen, so -25 falls on 2.5, inside the box that covers the
  // left half, and 25 falls on 7.5, outside it.
  EXPECT_EQ(At("person/body", {-25, 0}), kRed);
  EXPECT_EQ(At("tamsin/body", {-25, 0}), kGreen);
  EXPECT_EQ(At("tamsin/body", {25, 0}), kBlack);
  EXPECT_EQ(At("odo/body", {-25, 0}), kBlue);
  // A box without a place fills its whole sheet, so the right half is coloured too.
  EXPECT_EQ(At("odo/hat", {25, 0}), kBlue);
  // Odo's own hat reaches neither the set it is like nor the others built on that set.
  EXPECT_FALSE(m_drawings->Find("tamsin/hat"));
}

TEST_F(DrawingsTest, ACopyLiesTurnedAndScaledWhereItIsPut) {
  Write("a.xml", R"(
    <drawing name="flag" size="10 10" pivot="0 10" cloth="#FFFFFF">
      <box at="0 0 5 10" color="cloth"/><path d="M5 0 l5 0 L10 10 L5 10 Z" color="#0000FF"/>
    </drawing>
    <drawing name="two" size="100 100">
      <copy of="flag" at="50 50" scale="5" cloth="#FF0000"/><copy of="flag" at="50 50" scale="5" turn="180" cloth="#00FF00"/>
    </drawing>
    <drawing name="high" size="10 10" room="0 10 0 0"><box at="0 -10 10 10" color="#FF0000"/></drawing>)");
  // The flag's pivot, its lower left corner, lies on the middle of the sheet. At scale 5 the first
  // copy fills the upper right quarter, with its cloth from 0 to 25 and blue beyond. The second,
  // turned by 180 degrees about the same point, fills the lower left quarter with its cloth again
  // next to the middle.
  EXPECT_EQ(At("two", {12, 25}), kRed);
  EXPECT_EQ(At("two", {38, 25}), kBlue);
  EXPECT_EQ(At("two", {-12, -25}), kGreen);
  EXPECT_EQ(At("two", {-38, -25}), kBlue);
  EXPECT_EQ(At("two", {-25, 25}), kBlack);
  // Sheet and room together, 10 x 20, are fitted into the 100 units, so the box above the sheet
  // takes the upper half.
  EXPECT_EQ(At("high", {0, 25}), kRed);  // above the sheet's edge, where there is room
  EXPECT_EQ(At("high", {0, -25}), kBlack);
  // The pivot comes back as a share of the size, counted from the lower left: 10 of 10 downwards
  // is 0.
  EXPECT_EQ(m_drawings->Find("flag")->Pivot(), (Vec2{0, 0}));
}

TEST_F(DrawingsTest, EachMistakeIsReportedWithFileAndLine) {
  const std::pair<std::string, std::string> cases[] = {
      {"<drawing name='crest'><icon icon='no-such-glyph'/></drawing>", "crest: cannot use icon=\"no-such-glyph\""},
      {"<drawing name='crest'><bax/></drawing>", "crest: no such shape: bax"},
      {"<drawing name='crest' pivot='60,104'/>", "crest: a picture has a name, and a size and a pivot of two numbers"},
      {"<set name='odo' like='persn'/>", "odo: there is no set persn"},
      {"<set name='odo' palette='twon'/>", "odo: there is no palette twon"},
      {"<set name='odo' like='person'/>", "odo: cannot use color=\"coat\""},  // the other file says nothing of a coat
      {"<set name='odo'></sett>", "Start-end tags mismatch"},
  };
  Write("b.xml", "<set name='person'><drawing name='body'><box color='coat'/></drawing></set>");
  for (const auto& [element, mistake] : cases) {
    game::MistakeCollector mistakes;
    Write("a.xml", "\n" + element);
    m_drawings.emplace().ReadFolder(m_files.Path());
    // Further reports may stand beside the expected one.
    EXPECT_THAT(mistakes.Take(), testing::Contains("a.xml:2: " + mistake));
  }
}

}  // namespace
