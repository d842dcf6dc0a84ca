/*
 * Measures phones of different shapes and tries what concerns the whole screen: the touch effect,
 * the pause signal, the touch block and the fitting of pictures. The measuring cases each make a
 * phone of their own; the others use the UI fixture and call Enter() where a scene is needed.
 */
#include "shell/UserManager.h"
#include "support/UiTest.h"
#include "ui/ScreenManager.h"
#include "ui/kit/Show.h"
#include "ui/kit/TouchBlock.h"

using namespace game;

namespace {

TEST(ScreenManager, MeasuresEveryPhone) {
  struct Case {
    int Width, Height, SafeTop;
    float X, Y, Margin, OverRate, SafeMargin;
  };
  // The design is 750 x 1334, and the looser side grows. 1170 x 2532 gives 2532 * 750 / 1170 =
  // 1623.08, and half of what exceeds 1334 is the margin, 144.54. A safe top of 144 pixels becomes
  // 144 * 750 / 1080 = 100 and comes off first: (1666.67 - 1334 - 100) / 2 = 116.33.
  for (const Case& c : std::vector<Case>{{750, 1334, 0, 750, 1334, 0, 0, 0},
                                         {1080, 1920, 0, 750.375f, 1334, 0, 0, 0},
                                         {1170, 2532, 0, 750, 1623.08f, 144.54f, 0, 0},
                                         {1080, 2400, 0, 750, 1666.67f, 166.33f, 1.0263f, 0},
                                         {1080, 2400, 144, 750, 1666.67f, 116.33f, 1.0263f, 100},
                                         {1536, 2048, 0, 1000.5f, 1334, 0, 0, 0}}) {
    // The phone has to exist before ScreenManager measures it.
    const engine::Person person({.Width = c.Width, .Height = c.Height, .SafeTop = c.SafeTop});
    const ScreenManager& screen = ScreenManager::Create();
    const std::string phone = std::to_string(c.Width) + "x" + std::to_string(c.Height);
    EXPECT_NEAR(screen.ResoultionX(), c.X, 0.01f) << phone;
    EXPECT_NEAR(screen.ResoultionY(), c.Y, 0.01f) << phone;
    EXPECT_NEAR(screen.ResoultionMargin(), c.Margin, 0.01f) << phone;
    EXPECT_NEAR(screen.OverScreenRate(), c.OverRate, 0.0001f) << phone;
    EXPECT_NEAR(screen.SafeAreaYMargin(), c.SafeMargin, 0.01f) << phone;
    EXPECT_EQ(screen.SafeAreaXMargin(), 0) << phone;
  }
}

class ScreenTest : public UiTest {};

TEST_F(ScreenTest, TheTouchEffectFollowsItsOption) {
  const auto seenAfterTap = [this] {
    person.TapAt({120, -200});
    return person.Sees("m_effect");
  };
  ScreenManager& screen = ScreenManager::Create();
  UserManager::Create().SetOptionActive(OptionType::TouchEffect, true);
  screen.CheckScreenTouchEffect();
  screen.CheckScreenTouchEffect();
  EXPECT_TRUE(seenAfterTap());
  EXPECT_EQ(person.Find("m_effect").WorldPosition(), (engine::Vec2{120, -200}));
  person.Wait(0.5f);
  EXPECT_FALSE(person.Sees("m_effect"));
  UserManager::Create().SetOptionActive(OptionType::TouchEffect, false);
  // The changed option takes effect through this call.
  screen.CheckScreenTouchEffect();
  EXPECT_FALSE(seenAfterTap());
}

TEST_F(ScreenTest, ComingBackIsToldOnlyWhenNothingCoversTheScene) {
  int resumed = 0;
  const Connection connection = Ui().Resumed.Connect([&] { ++resumed; });
  const auto leaveAndReturn = [] {
    engine::Screen::Instance()->Pause(true);
    engine::Screen::Instance()->Pause(false);
  };
  leaveAndReturn();  // no scene yet
  Enter();
  Ui().OnLoadingActive(true);
  leaveAndReturn();
  // Neither the return before Enter() nor the one under loading is told.
  EXPECT_EQ(resumed, 0);
  Ui().OnLoadingActive(false);
  leaveAndReturn();
  EXPECT_EQ(resumed, 1);
}

TEST_F(ScreenTest, OverlappingTouchBlocksLastUntilTheLastOneEnds) {
  Enter();
  // Optionals let each block end at a chosen moment. The blocks have to add up, for ending the
  // first must not lift the second.
  std::optional<TouchBlock> first(std::in_place);
  std::optional<TouchBlock> second(std::in_place);
  first.reset();
  EXPECT_TRUE(Ui().IsTouchDisabled());
  second.reset();
  EXPECT_FALSE(Ui().IsTouchDisabled());
}

// Stands for a picture of a chosen natural size; only the size matters to the fitting, so nothing
// is painted.
class Drawn : public engine::Artwork {
 public:
  explicit Drawn(engine::Vec2 size) : m_size(size) {}
  engine::Vec2 NaturalSize() const override { return m_size; }
  void Paint(_cairo*, engine::Vec2) const override {}

 private:
  engine::Vec2 m_size;
};

TEST_F(ScreenTest, PicturesFitTheirPlace) {
  engine::Node& node = engine::Frames().Root().AddChild("picture");
  auto& image = node.Add<engine::Image>();
  const auto sizeAfter = [&](engine::Vec2 natural, void (*fit)(engine::Image&, float)) {
    image.SetPicture(std::make_shared<Drawn>(natural));
    fit(image, 120);
    return node.Size();
  };
  // 120 / 300 = 0.4, so 90 x 300 becomes 36 x 120. ShrinkInto leaves the smaller 50 x 40 as it is,
  // while FitInto enlarges it by 120 / 50 = 2.4.
  EXPECT_EQ(sizeAfter({90, 300}, ShrinkInto), (engine::Vec2{36, 120}));
  EXPECT_EQ(sizeAfter({50, 40}, ShrinkInto), (engine::Vec2{50, 40}));
  EXPECT_EQ(sizeAfter({50, 40}, FitInto), (engine::Vec2{120, 96}));
}

}  // namespace
