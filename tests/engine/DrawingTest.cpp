/*
 * Checks what ends up on the screen, from single pixels up to the size of the window. The drawing
 * tests lay out a small scene, and At paints it before it reads a colour, so a check sees the
 * scene as it is at that moment. The window tests use a real SDL window on the dummy driver
 * instead and watch whether a frame is painted at all. The remaining tests compare sizes for given
 * displays and screens.
 */
#include <SDL.h>

#include "Table.h"
#include "engine/WindowSize.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/draw/Painter.h"

using namespace engine;

namespace {

class DrawingTest : public TableTest {
 protected:
  Color At(Vec2 place) {
    Screen::Instance()->Draw();
    return Screen::Instance()->ColorAt(place);
  }
};

constexpr Color kBlack{0, 0, 0, 255};
constexpr Color kRed{255, 0, 0, 255};
constexpr Color kGreen{0, 255, 0, 255};

// Blending and smoothing may miss a channel by up to 3; alpha is not compared.
bool IsNear(Color a, Color b) { return std::abs(a.R - b.R) < 4 && std::abs(a.G - b.G) < 4 && std::abs(a.B - b.B) < 4; }
// A macro splits its arguments at commas within braces, so values such as Vec2{0, 0} have to be
// passed in parentheses.
#define EXPECT_COLOR(place, color) EXPECT_PRED2(IsNear, At(place), color)

TEST_F(DrawingTest, ColoursMeetAsTheyShould) {
  Lay(R"(
    <image tint="#FF0000" size="100 100" pos="-200 0"/>
    <node alpha="0.5"><image tint="#FF0000" size="100 100"/></node>
    <image sprite="white" tint="#00FF00" size="100 100" pos="200 0" grey="true"/>
    <image sprite="white" tint="#00FF00" size="100 100" pos="0 300" mask="round"/>
    <image sprite="white" tint="#00FF00" size="100 100" pos="200 300" rotation="45"/>)");
  EXPECT_COLOR((Vec2{-200, 0}), kRed);
  // Half of 255 over the black ground is 127.5.
  EXPECT_COLOR((Vec2{0, 0}), (Color{128, 0, 0, 255}));
  // Grey keeps the brightness of a colour: green weighs 0.587, and 0.587 * 255 is about 150.
  EXPECT_COLOR((Vec2{200, 0}), (Color{150, 150, 150, 255}));
  EXPECT_COLOR((Vec2{0, 300}), kGreen);
  // The point lies 45 across and 45 up from the centre, 63.6 away, while the round mask reaches
  // 50.
  EXPECT_COLOR((Vec2{45, 345}), kBlack);  // cut off by the mask
  // Turned by 45 degrees, the square reaches 70.7 to the side, so 60 is still inside. The next
  // point is 45 + 45 = 90 away along both axes and falls beyond its slanted edge.
  EXPECT_COLOR((Vec2{260, 300}), kGreen);
  EXPECT_COLOR((Vec2{245, 345}), kBlack);  // turned away
}

TEST_F(DrawingTest, NothingIsSeenOutsideOfAClip) {
  Lay(R"(
    <node size="200 200" clip="true">
      <node size="200 200" pos="100 100" clip="true"><image tint="#00FF00" size="900 900"/></node>
    </node>
    <image tint="#FF0000" size="20 20" pos="-200 0"/>)");
  // The outer clip covers -100 to 100 and the inner one 0 to 200 on both axes, so the image shows
  // only where they overlap, from 0 to 100.
  EXPECT_COLOR((Vec2{50, 50}), kGreen);
  EXPECT_COLOR((Vec2{50, -50}), kBlack);   // inside the outer one only
  EXPECT_COLOR((Vec2{150, 150}), kBlack);  // inside the inner one only
  EXPECT_COLOR((Vec2{-200, 0}), kRed);     // drawn after both
}

TEST_F(DrawingTest, SortKeysLiftWholeBranches) {
  Lay(R"(
    <image tint="#FF0000" size="100 100" order="3"><image tint="#00FF00" size="20 20"/></image>
    <image tint="#0000FF" size="100 100" order="0"/>)");
  // The green child has no order of its own but rises with its parent above the blue image, which
  // comes later in the tree.
  EXPECT_COLOR((Vec2{0, 0}), kGreen);
  EXPECT_COLOR((Vec2{30, 0}), kRed);
}

TEST_F(DrawingTest, APictureFileHasItsOwnSizeAndAMissingPictureAStandIn) {
  const auto file = m_folder.Path() / "shot.png";
  person.Shot(file);
  const Picture picture = ReadPicture(*ReadFile(file));
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->NaturalSize(), (Vec2{750, 1334}));
  EXPECT_FALSE(ReadPicture("no picture"));
  EXPECT_TRUE(HasPicture("sword"));
  EXPECT_FALSE(HasPicture("hero/1001"));
  // A name without a picture still yields something to draw, so HasPicture is the way to ask
  // whether the picture exists.
  EXPECT_TRUE(FindPicture("hero/1001"));
}

TEST_F(DrawingTest, ATextNeverLeavesItsRoom) {
  Lay(R"(<text id="label" size="120 40" font="40" text="Confirm everything now" align="center"/>)");
  // The room ends 60 from the middle; the scan starts a little outside it and goes on to the edge
  // of the screen, 375 away.
  for (float x = 64; x < 375; x += 7) {
    EXPECT_COLOR((Vec2{x, 0}), kBlack);
    EXPECT_COLOR((Vec2{-x, 0}), kBlack);
  }
}

TEST_F(DrawingTest, GoingToTheBackSavesWhatIsNew) {
  SetDataFolder(m_folder.Path() / "data");
  std::vector<bool> told;
  const auto connection = Screen::Instance()->OnPause.Connect([&told](bool paused) { told.push_back(paused); });
  Prefs().SetInt("gold", 7);
  // Nothing here saves by name: the pause has to write the preferences. The second Pause(false)
  // changes nothing and is not told.
  Screen::Instance()->Pause(true);
  Screen::Instance()->Pause(false);
  Screen::Instance()->Pause(false);
  EXPECT_EQ(told, (std::vector{true, false}));
  EXPECT_FALSE(std::filesystem::is_empty(m_folder.Path() / "data"));
}

TEST(Screen, AWindowFollowsItsDisplay) {
  // The height is nine tenths of the display, at most 1334, and the width follows as 750 / 1334 of
  // it, both rounded down: 768 gives 691 and 388. 1483 is the first display that reaches the full
  // size.
  for (const auto& [display, width, height] :
       {std::tuple{768, 388, 691}, {1080, 546, 972}, {1440, 728, 1296}, {1483, 750, 1334}, {2160, 750, 1334}}) {
    const WindowSize size = WindowSizeOn(display);
    EXPECT_EQ(std::pair(size.Width, size.Height), std::pair(width, height)) << display;
  }
}

struct DrawCount : Component {
  void OnDraw(Painter& painter) override {
    ++Times;
    painter.Fill({{-9, -9}, {9, 9}}, kRed);
  }
  int Times = 0;
};

// Without a display SDL minimises no window, but it hides one.
class WindowTest : public ::testing::Test {
 protected:
  // SDL reads the hint when its video starts, so it is set before the first fixture opens a
  // window.
  static void SetUpTestSuite() { SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy"); }
  // The members are initialised before this body runs, so the person's window is already open. SDL
  // numbers windows upwards, and a later test gets a higher number, hence the search.
  WindowTest() {
    for (Uint32 id = 1; !window && id < 100; ++id) window = SDL_GetWindowFromID(id);
  }

  Person person{{.Width = 75, .Height = 133, .HasWindow = true}};
  const DrawCount& drawn = Frames().Root().AddChild("counter").Add<DrawCount>();
  SDL_Window* window = nullptr;
};

TEST_F(WindowTest, DrawsNothingWhileNobodySeesIt) {
  person.NextFrame();
  EXPECT_EQ(drawn.Times, 1);
  SDL_HideWindow(window);
  person.NextFrame();
  EXPECT_EQ(drawn.Times, 1);
  SDL_ShowWindow(window);
  person.NextFrame();
  EXPECT_EQ(drawn.Times, 2);
}

TEST_F(WindowTest, GetsAStillPictureAgainWhenItHasLostIt) {
  SDL_Renderer* renderer = SDL_GetRenderer(window);
  // The red square is 18 units wide, which is nearly two pixels in this small window, so it covers
  // the middle pixel. Alpha is masked out.
  const auto isDark = [renderer] {
    std::uint32_t pixel = 0;
    const SDL_Rect middle{37, 66, 1, 1};
    SDL_RenderReadPixels(renderer, &middle, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
    return (pixel & 0xFFFFFF) == 0;
  };
  person.NextFrame();
  // Each round blackens the picture behind the engine's back, shows that an unchanged frame leaves
  // it black, and then sends one event that must bring the picture back. The next round starts
  // from that repaired picture.
  for (SDL_Event lost : {SDL_Event{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_EXPOSED}},
                         SDL_Event{.type = SDL_RENDER_TARGETS_RESET}}) {
    EXPECT_FALSE(isDark());
    SDL_RenderClear(renderer);
    person.NextFrame();
    EXPECT_TRUE(isDark()) << "the same picture is not presented twice";
    SDL_PushEvent(&lost);
    person.NextFrame();
    EXPECT_FALSE(isDark());
  }
}

// Wider screens show more at the sides, higher ones above and below; a notch costs no more than its own height.
TEST(Screen, TheWholeDesignIsAlwaysInSight) {
  const struct {
    ScreenSetup Setup;
    Vec2 Size;
    float SafeTop;
  } cases[] = {{{.Width = 750, .Height = 1334}, {750, 1334}, 667},
               {{.Width = 1536, .Height = 2048}, {1000.5f, 1334}, 667},
               {{.Width = 1080, .Height = 2400, .SafeTop = 144}, {750, 1666.667f}, 733.333f}};
  // The smaller of the two scales wins. For 1536 x 2048 it is 2048 / 1334 = 1.535, which makes the
  // width 1000.5. For 1080 x 2400 it is 1.44: the height becomes 1666.7, and the notch of 144
  // pixels takes 100 units off the upper half of 833.3.
  for (const auto& one : cases) {
    const Person person(one.Setup);
    EXPECT_NEAR(Frames().Screen().Size.X, one.Size.X, 0.01f);
    EXPECT_NEAR(Frames().Screen().Size.Y, one.Size.Y, 0.01f);
    EXPECT_NEAR(Frames().Screen().Safe.Max.Y, one.SafeTop, 0.01f);
  }
}

}  // namespace
