// Measures how long a frame of the main scene takes, drawn by the processor alone: while the player rests on a home
// screen, when he changes to another, and when any of the gallery's screens opens for the first time.
// "main_scene_bench --walks 10" opens all of them ten times over, without drawing, and tells the memory after each
// walk.
#include <malloc.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "app/gallery/Gallery.h"
#include "engine/FrameLoop.h"
#include "engine/Person.h"
#include "engine/Screen.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "engine/draw/Spreading.h"
#include "features/login/title/UITermPopup.h"
#include "shell/UserManager.h"
#include "standin/phone/StandInPhone.h"
#include "tools/ProcessorTime.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/frame/UIMain.h"

namespace {

using namespace game;

constexpr int kRounds = 11;
constexpr int kFrames = 100;
constexpr BottomToggleType kTabs[] = {BottomToggleType::kContents, BottomToggleType::kVoziv,
                                      BottomToggleType::kCharacter, BottomToggleType::kCampaign};

// Enters as a new guest. The terms and the way to sign in are settled before, so that no popup asks for them.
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
  EditPlayer().LastClearedStage = 10110;  // all tabs are open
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

void MeasureMainScene(const std::filesystem::path& device) {
  std::filesystem::remove_all(device);
  engine::SetDataFolder(device);
  StandInPhone::AgreeToEverything();
  engine::Settings::Set("story", "off");
  engine::Person person;
  const Game game;
  EnterMainScene(person);
  Measure();
}

// --- The gallery's screens

struct Opening {
  std::string Screen;
  double LongestFrame = 0;  // in milliseconds of this thread's time, which other work on the machine changes least
};

// Draws each frame and keeps the longest one since the last screen was opened. A tap is handled in the frame that shows
// its screen, so the opening includes the time of that frame.
void MeasureOpenings(const std::filesystem::path& device) {
  constexpr std::size_t kNamed = 5;
  constexpr double kTwoFrames = 2 * 1000 / 60.0;
  std::vector<Opening> openings;
  ProcessorSeconds start{};
  bool isOpening = false;
  const auto begin = [&] {
    if (!std::exchange(isOpening, false)) start = ProcessorTime();
  };
  const auto end = [&] {
    engine::Screen::Instance()->Draw();
    double& longest = openings.back().LongestFrame;
    longest = std::max(longest, 1000 * (ProcessorTime() - start).count());
  };
  const auto onOpen = [&](const std::string& screen) {
    if (openings.empty()) {
      engine::SpreadPainting(true);  // as a window does
      engine::Frames().Add(engine::Phase::kInput, begin);
      engine::Frames().Add(engine::Phase::kDraw, end);
    }
    openings.push_back({screen});
    isOpening = true;
    start = ProcessorTime();
  };
  WalkGallery(device, {.OnOpen = onOpen, .OnRoundOver = [] {}});
  std::ranges::sort(openings, std::greater(), &Opening::LongestFrame);
  const auto slow = std::ranges::count_if(openings, [](const Opening& one) { return one.LongestFrame > kTwoFrames; });
  std::printf("The longest frame while a screen opens for the first time, of %zu screens, %d above %.0f ms:",
              openings.size(), static_cast<int>(slow), kTwoFrames);
  for (std::size_t i = 0; i < std::min(kNamed, openings.size()); ++i) {
    std::printf(" %s %.0f ms%s", openings[i].Screen.c_str(), openings[i].LongestFrame, i + 1 < kNamed ? "," : "\n");
  }
}

double ResidentMegabytes() {
  std::ifstream file("/proc/self/statm");
  double all = 0;
  double resident = 0;
  file >> all >> resident;
  return resident * 4096 / 1e6;
}

void MeasureMemory(const std::filesystem::path& device, int walks) {
  int walk = 0;
  const auto tell = [&walk] {
    std::printf("After walk %d: %.1f MB in use, %.1f MB resident\n", ++walk,
                static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6, ResidentMegabytes());
    std::fflush(stdout);
  };
  WalkGallery(device, {.Rounds = walks, .OnOpen = [](const std::string&) {}, .OnRoundOver = tell});
}

}  // namespace

int main(int count, char** arguments) {
  const auto device = std::filesystem::temp_directory_path() / ("main_scene_bench." + std::to_string(getpid()));
  try {
    if (count == 3 && std::string_view(arguments[1]) == "--walks") {
      MeasureMemory(device, std::atoi(arguments[2]));
    } else {
      MeasureMainScene(device);
      MeasureOpenings(device);
    }
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  std::filesystem::remove_all(device);
}
