// How long a full screen takes, drawn by the processor alone.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <string>
#include <vector>

#include "engine/FrameLoop.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Screen.h"

namespace {

using namespace engine;

constexpr int kPictures = 400;
constexpr int kTexts = 60;

Node& Place(Node& parent, Vec2 offset, Vec2 size) {
  Node& node = parent.AddChild("part");
  Placement place;
  place.Offset = offset;
  place.Size = size;
  node.SetPlace(place);
  return node;
}

void FillScreen(Node& root) {
  Place(root, {}, {750, 1334}).Add<Image>().SetPicture("backdrop");
  const Color tints[] = {{255, 90, 80, 255}, {90, 200, 255, 255}, {255, 220, 90, 255}, {140, 255, 140, 255}};
  const char* icons[] = {"sword", "shield", "heart", "star", "account"};
  for (int i = 0; i < kPictures; ++i) {
    auto& image = Place(root, {-340.0f + i % 20 * 36, 620.0f - i / 20 * 62}, {64, 64}).Add<Image>();
    image.SetPicture(icons[i % 5]);
    image.SetTint(tints[i % 4]);
  }
  for (int i = 0; i < kTexts; ++i) {
    auto& label = Place(root, {-250.0f + i % 4 * 180, 600.0f - i / 4 * 85}, {170, 40}).Add<Label>();
    label.SetText("Level " + std::to_string(i) + " <color=#FFD040>+12,345</color>");
  }
}

double MedianMilliseconds(int frames) {
  std::vector<double> times;
  for (int i = 0; i < frames; ++i) {
    const auto start = std::chrono::steady_clock::now();
    Frames().Step(1.0f / 60);
    Screen::Instance()->Draw();
    times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
  }
  std::sort(times.begin(), times.end());
  return times[times.size() / 2];
}

}  // namespace

int main(int count, char** arguments) {
  Screen::Create().Open({});
  FillScreen(Frames().Root());
  MedianMilliseconds(3);
  if (count > 1) Screen::Instance()->SavePicture(arguments[1]);
  std::printf("A frame of %d tinted pictures, %d texts and a backdrop at 750 x 1334: %.2f ms\n", kPictures, kTexts,
              MedianMilliseconds(200));
}
