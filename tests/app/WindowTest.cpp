/*
 * Plays the built program from outside, under a virtual X display and with xdotool as its mouse
 * and keyboard. An in-process run of the game comes first and notes the pixel positions of the
 * five tabs and of the confirm button. The program then runs as a child process against the same
 * server and device path, and those positions are clicked. As the test cannot look into the child,
 * it follows its progress by the requests that reach the server and by the exit code.
 */
#include <unistd.h>

#include <chrono>
#include <set>
#include <thread>

#include "app/GameTest.h"
#include "core/Folders.h"
#include "core/Format.h"
#include "engine/Screen.h"
#include "protocol/core/MessageType.h"
#include "support/Process.h"

namespace {

using protocol::MessageType;

// The real program in a window: X moves the mouse, and time passes by itself.
class Window : public GameTest {
 protected:
  static void Sleep(float seconds) { std::this_thread::sleep_for(std::chrono::duration<float>(seconds)); }
  static bool WaitUntil(const std::function<bool()>& condition) {
    // 600 checks, 0.1 seconds apart, make about a minute. A condition that clicks sleeps 1.2
    // seconds more per check, which stretches the limit to some 13 minutes.
    for (int i = 0; i < 600; ++i) {
      if (condition()) return true;
      Sleep(0.1f);
    }
    return false;
  }
  bool HasAsked(MessageType type) {
    // The types are gathered in a set, so one that arrived during an earlier wait still counts in
    // a later one.
    for (const auto& exchange : server.TakeExchanges()) m_asked.insert(exchange.Message);
    return m_asked.contains(type);
  }
  // Where a finger has to go for it.
  std::string PlaceOf(std::string_view what) const {
    const auto pixel = engine::Screen::Instance()->ToPixel(person->Find(what).WorldRect().Center());
    return game::Format("{0:F0} {1:F0}", pixel.X, pixel.Y);
  }
  // Not setenv, which the tests after this one would feel too.
  std::string OnDisplay(const std::string& command) const { return "DISPLAY=" + display + " " + command; }
  void Do(const std::string& xdotool) const {
    EXPECT_EQ(std::system(OnDisplay("xdotool " + xdotool).c_str()), 0) << xdotool;
  }
  void Click(const std::string& place) const {
    Do("mousemove " + place + " sleep 0.1 mousedown 1 sleep 0.1 mouseup 1");
    Sleep(1);
  }

  // The process id as display number keeps test processes that run side by side on displays of
  // their own.
  const std::string display = ":" + std::to_string(getpid());

 private:
  std::set<MessageType> m_asked;
};

TEST_F(Window, OpensTheGameShowsItsTabsAndCloses) {
  Start();
  ReachMainScene([](protocol::UserLoginResultMessage& player) { player.LastClearedStage = 10110; });
  std::vector<std::string> tabs;
  for (int i = 0; i < 5; ++i) tabs.push_back(PlaceOf("m_toggles[" + std::to_string(i) + "]"));
  person->Back();
  person->Wait(0.5f);
  const std::string yes = PlaceOf(kOk);
  Stop();
  // Drops what the in-process run has asked, so that HasAsked can only be satisfied by the
  // program.
  server.TakeExchanges();

  // Without -noreset the server restarts whenever its last client leaves, and turns the game away meanwhile.
  Process screen({"Xvfb", display, "-screen", "0", "750x1334x24", "-nolisten", "tcp", "-noreset"});
  ASSERT_TRUE(
      WaitUntil([this] { return std::system(OnDisplay("xdotool getmouselocation >/dev/null 2>&1").c_str()) == 0; }));
  // The window has the size of the whole virtual screen, 750 by 1334, so the noted positions are
  // also screen positions, and 375 667 is its centre.
  Process program({"env", "DISPLAY=" + display, "SDL_VIDEODRIVER=x11", "SDL_AUDIODRIVER=dummy",
                   game::ProgramPath("game"), "--device", device.Path(), "--set", "server=" + server.Url("/"),
                   "--width", "750", "--height", "1334"});
  EXPECT_TRUE(WaitUntil([&] {
    // Clicked anew on each check, since nothing tells when the title takes touches.
    Click("375 667");
    return HasAsked(MessageType::kUserLoginRequest);
  }));
  EXPECT_TRUE(WaitUntil([&] { return HasAsked(MessageType::kRankingFirstAchieveListRequest); }));
  Sleep(3);
  for (const std::string& tab : tabs) Click(tab);
  Do("key Escape");
  Sleep(1);
  std::optional<int> result;
  EXPECT_TRUE(WaitUntil([&] {
    Click(yes);
    return (result = program.Result()).has_value();
  }));
  // An empty result differs from 0 as well, so a program that never ended fails here too.
  EXPECT_EQ(result, 0);
}

}  // namespace
