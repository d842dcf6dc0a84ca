/*
 * Checks that the shortcuts of drawing cannot be seen. Canvas may skip what is covered and keep
 * what the last frame had, Textures may paint on several threads or put work off, and Painter may
 * paint only a part of a large picture. The tests draw the same thing once with the shortcut and
 * once in a plainer way and compare the pixels, or read the sizes and bytes that Textures reports.
 */
#include "engine/draw/Canvas.h"

#include <cairo.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <functional>
#include <set>
#include <span>
#include <vector>

#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Shape.h"
#include "engine/draw/Spreading.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Textures.h"

using namespace engine;

namespace {

// Paints another one, on one thread alone.
class OnOneThread : public Artwork {
 public:
  explicit OnOneThread(const Artwork& what) : m_what(what) {}
  Vec2 NaturalSize() const override { return m_what.NaturalSize(); }
  void Paint(cairo_t* target, Vec2 size) const override { m_what.Paint(target, size); }

 private:
  const Artwork& m_what;
};

// Takes more of the processor's time than a frame has for painting.
class SlowPicture : public Artwork {
 public:
  Vec2 NaturalSize() const override { return {20, 10}; }
  void Paint(cairo_t*, Vec2) const override {
    const std::clock_t start = std::clock();
    // A twentieth of a second, measured as processor time and not as time on the wall, so a busy
    // machine does not cut the work short.
    while (std::clock() - start < CLOCKS_PER_SEC / 20) {
    }
  }
};

using Step = std::function<void(Canvas&)>;

std::vector<std::uint32_t> PixelsOf(Canvas& canvas) {
  const std::uint32_t* pixels = canvas.Pixels();
  // A copy, since later drawing may change the canvas's own pixels.
  return {pixels, pixels + canvas.Width() * canvas.Height()};
}

// Of one colour of one pixel. What Cairo paints part by part can differ by 1, since it rounds places to a 256th of a
// pixel.
int MostDifference(std::span<const std::uint32_t> one, std::span<const std::uint32_t> other) {
  EXPECT_EQ(one.size(), other.size());
  int most = 0;
  // Goes only as far as both reach, so a wrong size fails above without reading past the end.
  for (std::size_t i = 0; i < std::min(one.size(), other.size()); ++i) {
    for (const int part : {0, 8, 16, 24}) {
      // The shift comes before the mask: part 8 of 0xFF3060C0 is 0x60. Against 0xFF3061C0 the
      // difference is 1.
      const auto value = [part](std::uint32_t pixel) { return static_cast<int>(pixel >> part & 255); };
      most = std::max(most, std::abs(value(one[i]) - value(other[i])));
    }
  }
  return most;
}

// A look after each step leaves nothing to skip.
TEST(Canvas, WhatItSkipsIsNotSeen) {
  Texture tile{.Pixels = Pixels(301 * 301, 0xFF3060C0), .Width = 300, .Height = 300};
  tile.Ink = {0, 0, 300, 300};
  tile.IsOpaque = true;
  const Step below = [](Canvas& canvas) { canvas.Fill({0, 0, 200, 200}, {255, 0, 0, 255}); };
  const Step above = [](Canvas& canvas) { canvas.Fill({50, 50, 150, 150}, {0, 255, 0, 100}); };
  const struct {
    const char* Name;
    Step Cover;
  } kRows[] = {
      {"a picture over all", [&](Canvas& canvas) { canvas.Copy(tile, -20, -10, 255); }},
      {"a picture that lets the rest through", [&](Canvas& canvas) { canvas.Copy(tile, -20, -10, 200); }},
      {"a picture that leaves an edge", [&](Canvas& canvas) { canvas.Copy(tile, 1, 0, 255); }},
      {"a picture over the lower half", [&](Canvas& canvas) { canvas.Copy(tile, 0, 90, 255); }},
      {"a turned picture",
       [&](Canvas& canvas) {
         // The bounds of the turned tile, x -110 to 310 and y -90 to 330, hold the whole canvas,
         // but its corner (0, 0) lies outside the tile. Judging by the bounds alone would lose the
         // red there.
         canvas.Copy(tile, {{0.7f, 0.7f}, {-0.7f, 0.7f}, {100, -90}}, 255);
       }},
      {"a colour",
       [](Canvas& canvas) {
         canvas.Fill({0, 0, 200, 200}, {9, 9, 9, 255});
       }},
      {"a colour that lets the rest through",
       [](Canvas& canvas) {
         // One step below opaque: the red underneath still counts and must not be skipped.
         canvas.Fill({0, 0, 200, 200}, {9, 9, 9, 254});
       }},
  };
  for (const auto& row : kRows) {
    Canvas atOnce(200, 200);
    Canvas stepByStep(200, 200);
    // One canvas gets all steps before it is read and may leave out hidden ones; the other is read
    // after each step.
    for (const Step& step : {below, row.Cover, above}) {
      step(atOnce);
      step(stepByStep);
      stepByStep.Pixels();
    }
    EXPECT_EQ(PixelsOf(atOnce), PixelsOf(stepByStep)) << row.Name;
  }
}

// Each frame is drawn on a canvas that knows the one before, on another one that was also looked at halfway, and on a
// new one.
TEST(Canvas, WhatItKeepsFromTheFrameBeforeIsRight) {
  Texture tile{.Pixels = Pixels(121 * 121, 0x80004080), .Width = 120, .Height = 120, .Ink = {0, 0, 120, 120}};
  const Step ground = [](Canvas& canvas) { canvas.Fill({0, 0, 200, 200}, {90, 60, 30, 255}); };
  const Step picture = [&](Canvas& canvas) { canvas.Copy(tile, 30, 50, 255); };
  const Step moved = [&](Canvas& canvas) { canvas.Copy(tile, 30, 51, 255); };
  const Step faded = [&](Canvas& canvas) { canvas.Copy(tile, 30, 51, 100); };
  const Step turned = [&](Canvas& canvas) { canvas.Copy(tile, {{0.7f, 0.7f}, {-0.7f, 0.7f}, {100, 10}}, 255); };
  const Step cut = [&](Canvas& canvas) {
    canvas.SetClip({40, 60, 100, 70});
    canvas.Copy(tile, 30, 50, 255);
    canvas.RemoveClip();
  };
  const Step veil = [](Canvas& canvas) { canvas.Fill({0, 0, 200, 100}, {0, 200, 0, 100}); };
  const Step repaint = [&](Canvas&) {
    std::fill(tile.Pixels.begin(), tile.Pixels.end(), 0x80800000);
    // The texture's address stays the same, so the new Id is what tells the canvas that the pixels
    // are others.
    ++tile.Id;
  };
  const struct {
    const char* Name;
    std::vector<Step> Steps;
    // Whether the frame looks different from the one before it, so the order of the rows matters.
    bool Changes = true;
  } kFrames[] = {
      {"the first one", {ground, picture}},
      {"the same", {ground, picture}, false},
      {"more on top", {ground, picture, veil}},
      {"another order", {ground, veil, picture}},
      {"less on top", {ground, veil}},
      {"nothing", {}},
      {"no ground", {picture}},
      {"another place", {moved}},
      {"another alpha", {faded}},
      {"turned", {turned}},
      {"turned again", {turned}, false},
      {"cut off", {cut}},
      {"whole", {picture}},
      {"another texture at the same address", {repaint, picture}},
      {"the same under a new ground", {picture, ground, picture}},
      {"without what the ground hid", {ground, picture}, false},
  };
  Canvas kept(200, 200);
  Canvas lookedAt(200, 200);
  for (const auto& frame : kFrames) {
    Canvas anew(200, 200);
    // Clear begins a new frame, but both canvases may go on using what they know of the last one.
    kept.Clear();
    lookedAt.Clear();
    for (const Step& step : frame.Steps) {
      step(kept);
      step(anew);
      step(lookedAt);
      lookedAt.Pixels();
    }
    EXPECT_EQ(kept.TakeChange(), frame.Changes) << frame.Name;
    EXPECT_EQ(PixelsOf(kept), PixelsOf(anew)) << frame.Name;
    EXPECT_EQ(PixelsOf(lookedAt), PixelsOf(anew)) << frame.Name;
  }
}

TEST(Textures, OfATextGoWithIt) {
  Textures textures;
  std::set<std::uint64_t> ids;
  for (int i = 0; i < 3; ++i) {
    // The text dies at the end of each round, and the next may lie at the same address. Three
    // different Ids show that no old texture was taken for a new text.
    const TextLayout text("Round " + std::to_string(i), {});
    ids.insert(textures.Get(text, text.NaturalSize(), 1, {}).Id);
    textures.EndFrame();
    EXPECT_GT(textures.Bytes(), 0u);
  }
  EXPECT_EQ(ids.size(), 3u);
  // The last EndFrame in the loop ran while its text was alive, so one more is needed to let its
  // texture go.
  textures.EndFrame();
  EXPECT_EQ(textures.Bytes(), 0u);
}

TEST(Textures, SeveralThreadsPaintTheSamePicture) {
  Shape sky;
  ASSERT_TRUE(sky.Set("color", "#203060 #F0C080"));
  Shape sun;
  ASSERT_TRUE(sun.SetKind("glow") && sun.Set("color", "#FFFFFF #FFE0A000") && sun.Set("area", "0.1 0.2 0.9 0.8"));
  Shape hill;
  ASSERT_TRUE(hill.SetKind("path") && hill.Set("d", "M0 300 Q150 100 420 330 L420 500 L0 500 Z") &&
              hill.Set("color", "#406030") && hill.Set("stroke", "#203010 5") && hill.Set("shade", "#00000040 9 -7"));
  const ShapePicture picture({sky, sun, hill}, {420, 500}, ShapePicture::Kind::kDrawing);
  Textures textures;
  for (const Look& look : {Look{}, Look{.Corner = 60}, Look{.Corner = Look::kRound}}) {
    const Texture& together = textures.Get(picture, {420, 500}, 1.5f, look);
    // Both textures are compared after this second Get, so it must not move or drop the first one.
    const Texture& alone = textures.Get(OnOneThread(picture), {420, 500}, 1.5f, look);
    EXPECT_LE(MostDifference(together.Pixels, alone.Pixels), 1) << "corner " << look.Corner;
  }
}

// A background larger than the screen, which is shown at several places one after the other.
TEST(Painter, ShowsTheSameOfABackgroundWhereverItMoves) {
  Shape tile;
  ASSERT_TRUE(tile.Set("color", "#FF2040 #2040FF") && tile.Set("stroke", "#FFFFFF 7") && tile.Set("area", "0 0 1 0.5"));
  Shape dot;
  ASSERT_TRUE(dot.Set("color", "#40FF20") && dot.Set("area", "0.3 0.4 0.5 0.6"));
  const Vec2 size{1300, 900};
  const ShapePicture picture({tile, dot}, size);
  const Rect where{size * -0.5f, size * 0.5f};
  Textures textures;
  Textures whole;
  // Only the middle fifth is asked for: 0.2 * 1300 = 260 pixels wide, where the whole picture
  // would be 1300.
  EXPECT_LT(Textures().Get(picture, size, 1, {}, false, {{0.4f, 0.4f}, {0.6f, 0.6f}}).Width, 300);
  // At the last place the picture's left edge is at 500 - 650 = -150, right on the left edge of a
  // canvas 300 wide.
  for (const Affine& place : {Affine{}, Affine{.Origin = {9, -12}}, Affine{.Origin = {-400, 120}},
                              Affine{.XAxis = {-1, 0}, .Origin = {200, 0}}, Affine{.Origin = {500, 300}}}) {
    Canvas seen(300, 200);
    DrawItem item;
    item.ToWorld = place;
    Painter painter(seen, textures, 1);
    painter.Begin(item);
    painter.Draw(picture, where);
    Canvas expected(300, 200);
    // Read from right to left: texture pixels become picture units with y upward, then world
    // units, then canvas pixels. Unmoved, the texture's middle (650, 450) becomes (0, 0) and lands
    // on the canvas's middle (150, 100).
    const Affine toCanvas = Affine{{1, 0}, {0, -1}, {150, 100}} * place * Affine{{1, 0}, {0, -1}, {-650, 450}};
    expected.Copy(whole.Get(picture, size, 1, {}), toCanvas, 255);
    EXPECT_LE(MostDifference(PixelsOf(seen), PixelsOf(expected)), 1)
        << "at " << place.Origin.X << " " << place.Origin.Y;
    // The cache lives on from place to place, so parts painted for an earlier place must also
    // serve the later ones.
    textures.EndFrame();
  }
}

TEST(Textures, WaitForTheNextFrameWhenManyAreNew) {
  const SlowPicture first;
  const SlowPicture second;
  const auto widthOf = [](Textures& textures, const Artwork& picture, float scale) {
    return textures.Get(picture, {20, 10}, scale, {}).Width;
  };
  Textures atOnce;
  EXPECT_EQ(widthOf(atOnce, first, 1), 20);
  EXPECT_EQ(widthOf(atOnce, second, 1), 20);

  atOnce.EndFrame();

  SpreadPainting(true);
  Textures spread;
  EXPECT_EQ(widthOf(spread, first, 1), 20);
  // The first picture has used up this frame's time, so the second gets an empty texture for now.
  EXPECT_EQ(widthOf(spread, second, 1), 0);
  EXPECT_EQ(widthOf(spread, first, 2), 20) << "the size that is there stands in";
  // 20 * 30 = 600: painted at once, although the time is spent.
  EXPECT_EQ(widthOf(spread, first, 30), 600) << "what is large never waits";
  spread.EndFrame();
  EXPECT_EQ(widthOf(spread, second, 1), 20);
  spread.EndFrame();
  // A new frame has time again, so the size 20 that stood in gives way to 40.
  EXPECT_EQ(widthOf(spread, first, 2), 40);
  spread.EndFrame();
  PaintNextFrameWhole();
  EXPECT_EQ(widthOf(spread, first, 3), 60);
  EXPECT_EQ(widthOf(spread, second, 3), 60) << "a new scene comes whole";
  // The switch reaches beyond this one cache, so it is turned off again for the tests that follow.
  SpreadPainting(false);
}

}  // namespace
