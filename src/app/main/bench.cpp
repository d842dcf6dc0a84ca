// How long a frame of the main scene takes, drawn by the processor alone: while the player rests on a home screen, and
// when he changes to another.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <vector>

#include "app/Game.h"
#include "engine/FrameLoop.h"
#include "engine/Person.h"
#include "engine/Screen.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "features/login/title/UITermPopup.h"
#include "shell/UserManager.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/frame/UIMain.h"

namespace {

using namespace game;

constexpr int kRounds = 11;
constexpr int kFrames = 100;
constexpr BottomToggleType kTabs[] = {BottomToggleType::kContents, BottomToggleType::kVoziv,
                                      BottomToggleType::kCharacter, BottomToggleType::kCampaign};

// A guest's first login, with all said before that he is asked.
void EnterMainScene(engine::Person& person) {
  UITermPopup::Agree();
  UserManager::Instance()->SavePlatform(static_cast<std::int32_t>(protocol::PlatformType::kGuest));
  for (const char* button : {"m_touchScreen", "m_touchFirstLoginScreen"}) {
    person.WaitFor(button, 30);
    person.Wait(0.5f);
    person.Tap(button);
  }
  const auto isThere = [] {
    engine::Screen::Instance()->Draw();
    return Scenes().CurrentScene() == SceneType::kMain && Scenes().IsSceneLoadedCompletly();
  };
  person.WaitFor(isThere, 30);
  Player().LastClearedStage = 10110;  // all tabs are open
}

double Milliseconds(BottomToggleType tab) {
  const auto start = std::chrono::steady_clock::now();
  Ui().Get<UIMain>()->OnClickBottomToggle(tab);
  engine::Frames().Step(engine::FrameLoop::kFixedStep);
  engine::Screen::Instance()->Draw();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

double Share(std::vector<double>& times, double share) {
  std::sort(times.begin(), times.end());
  return times[static_cast<std::size_t>(share * static_cast<double>(times.size()))];
}

void Measure() {
  std::vector<double> first;
  std::vector<double> change;
  std::vector<double> rest;
  for (int frame = 0; frame < kFrames; ++frame) Milliseconds(BottomToggleType::kCampaign);
  for (int round = 0; round < kRounds; ++round) {
    for (const BottomToggleType tab : kTabs) {
      (round == 0 ? first : change).push_back(Milliseconds(tab));
      for (int frame = 0; frame < kFrames; ++frame) rest.push_back(Milliseconds(tab));
    }
  }
  std::printf(
      "A frame of the main scene at 750 x 1334: %.1f ms, 19 of 20 within %.1f ms; "
      "with a change of the tab %.1f ms, and up to %.0f ms when its pictures are new\n",
      Share(rest, 0.5), Share(rest, 0.95), Share(change, 0.5), *std::max_element(first.begin(), first.end()));
}

}  // namespace

int main() {
  const auto device = std::filesystem::temp_directory_path() / "main_scene_bench";
  try {
    std::filesystem::remove_all(device);
    engine::SetDataFolder(device);
    StandInPhone::AgreeToEverything();
    engine::Settings::Set("story", "off");
    engine::Person person;
    const Game game;
    EnterMainScene(person);
    Measure();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  std::filesystem::remove_all(device);
}
