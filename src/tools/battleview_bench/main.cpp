// What a frame of a crowded battle costs, drawn by the processor alone: twenty characters, thirty effects and a hundred
// numbers that fly all the time. Compare the processor time, which other work on the machine changes least.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <exception>
#include <vector>

#include "battleview/CharacterInstanceManager.h"
#include "battleview/DamageInstance.h"
#include "battleview/EffectManager.h"
#include "battleview/OpenBattle.h"
#include "engine/FrameLoop.h"
#include "engine/Screen.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "tools/ProcessorTime.h"

namespace {

using namespace game;

constexpr int kCharacters = 20;
constexpr int kEffects = 30;
constexpr int kNumbers = 100;
constexpr int kFrames = 400;
constexpr const char* kAnimations[] = {"Idle", "Move", "Attack", "Skill", "Victory"};

engine::Vec2 Place(int i) { return {static_cast<float>(i * 97 % 640 - 320), static_cast<float>(i * 61 % 500 - 260)}; }

void AddCharacters() {
  const auto& rows = Data().CharacterDataStorage()->CharacterDataDict();
  for (int i = 0; i < kCharacters; ++i) {
    CharacterInstance& view = Characters().Load(rows.EntryAt(static_cast<std::size_t>(i)).second.Prefab);
    view.GetNode().SetWorldPosition(Place(i));
    view.SetDirection(i % 2 == 0);
    view.SetAnimation(kAnimations[i % std::size(kAnimations)]);
  }
}

// Those that have ended are replaced, so that there are always as many.
void KeepFlying(int frame) {
  static std::vector<Checked<EffectController>> effects(kEffects);
  static std::vector<Checked<EffectController>> numbers(kNumbers);
  const auto isOver = [](const auto& effect) { return !effect || !effect->Holder().IsActive(); };
  for (std::size_t i = 0; i < kEffects; ++i) {
    if (isOver(effects[i])) effects[i] = Effects().ShowEffect(static_cast<EffectType>(4 + i), Place(frame + i * 7));
  }
  int fresh = 0;
  for (std::size_t i = 0; i < kNumbers && fresh < 4; ++i) {  // a few a frame, as in a fight
    if (!isOver(numbers[i])) continue;
    ++fresh;
    numbers[i] = Effects().ShowEffect(EffectType::Damage, Place(frame + static_cast<int>(i) * 13));
    numbers[i]->Part<DamageInstance>().SetNumber(i % 2 == 0, 100 + frame * 37 % 9000, i % 5 == 0);
  }
}

double Milliseconds(int frame) {
  const auto start = std::chrono::steady_clock::now();
  KeepFlying(frame);
  engine::Frames().Step(engine::FrameLoop::kFixedStep);
  engine::Screen::Instance()->Draw();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace

int main(int count, char** arguments) {
  try {
    engine::Screen::Create().Open({});
    PrepareSampleBattle();
    OpenBattle(1);  // for its ground, its screen and ten fighters more
    AddCharacters();
    engine::Frames().SetTimeScale(1.5f);
    for (int frame = 0; frame < 60; ++frame) Milliseconds(frame);
    std::vector<double> times;
    const ProcessorSeconds before = ProcessorTimeOfAll();
    for (int frame = 0; frame < kFrames; ++frame) times.push_back(Milliseconds(frame));
    const ProcessorSeconds spent = ProcessorTimeOfAll() - before;
    if (count > 1) engine::Screen::Instance()->SavePicture(arguments[1]);
    std::sort(times.begin(), times.end());
    std::printf(
        "A frame of a battle with %d more characters, %d effects and %d numbers at 750 x 1334: %.1f ms of all "
        "processors' time; it took %.1f ms, 19 of 20 within %.1f ms\n",
        kCharacters, kEffects, kNumbers, 1000 * spent.count() / kFrames, times[kFrames / 2], times[kFrames * 19 / 20]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
