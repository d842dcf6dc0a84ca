#include "engine/draw/Canvas.h"

#include <gtest/gtest.h>

#include <functional>
#include <vector>

#include "engine/draw/TextLayout.h"
#include "engine/draw/Textures.h"

using namespace engine;

namespace {

using Step = std::function<void(Canvas&)>;

std::vector<std::uint32_t> PixelsOf(Canvas& canvas) {
  const std::uint32_t* pixels = canvas.Pixels();
  return {pixels, pixels + canvas.Width() * canvas.Height()};
}

// A look after each step leaves nothing to skip.
TEST(Canvas, WhatItSkipsIsNotSeen) {
  Texture tile{.Pixels = std::vector<std::uint32_t>(301 * 301, 0xFF3060C0), .Width = 300, .Height = 300};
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
         canvas.Copy(tile, {{0.7f, 0.7f}, {-0.7f, 0.7f}, {100, -90}}, 255);
       }},
      {"a colour",
       [](Canvas& canvas) {
         canvas.Fill({0, 0, 200, 200}, {9, 9, 9, 255});
       }},
      {"a colour that lets the rest through",
       [](Canvas& canvas) {
         canvas.Fill({0, 0, 200, 200}, {9, 9, 9, 254});
       }},
  };
  for (const auto& row : kRows) {
    Canvas atOnce(200, 200);
    Canvas stepByStep(200, 200);
    for (const Step& step : {below, row.Cover, above}) {
      step(atOnce);
      step(stepByStep);
      stepByStep.Pixels();
    }
    EXPECT_EQ(PixelsOf(atOnce), PixelsOf(stepByStep)) << row.Name;
  }
}

TEST(Textures, OfATextGoWithIt) {
  Textures textures;
  for (int i = 0; i < 3; ++i) {
    const TextLayout text("Round " + std::to_string(i), {});
    textures.Get(text, text.NaturalSize(), 1, {});
    textures.EndFrame();
    EXPECT_GT(textures.Bytes(), 0u);
  }
  textures.EndFrame();
  EXPECT_EQ(textures.Bytes(), 0u);
}

}  // namespace
