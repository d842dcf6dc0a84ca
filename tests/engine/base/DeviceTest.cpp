/*
 * Tests the engine's contact with the device: language and country, opening addresses, work posted
 * between threads and the log file. The environment, the log sink, the address opener and the
 * clock belong to the whole process, so the tests restore or clear what they change. The answer to
 * an opened address comes back as posted work, which runs only when somebody takes it and calls
 * it.
 */
#include "engine/base/Device.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <optional>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "core/Clock.h"
#include "core/Log.h"
#include "engine/base/Files.h"
#include "engine/base/LogFile.h"
#include "engine/base/Post.h"
#include "support/TempFolder.h"

namespace {

TEST(Device, ReadsLanguageAndCountryFromTheLocale) {
  struct Case {
    std::string Locale, Language, Country;
  };
  for (const Case& c : std::vector<Case>{{"ko_KR.UTF-8", "ko", "KR"},
                                         {"zh_CN.UTF-8", "zh-Hans", "CN"},
                                         {"zh_TW", "zh-Hant", "TW"},
                                         {"vi", "vi", ""},
                                         {"C.UTF-8", "en", ""}}) {
    // LC_ALL outranks the other locale variables, so the machine's own settings do not matter. For
    // Chinese the country decides the script: CN gives zh-Hans and TW gives zh-Hant.
    setenv("LC_ALL", c.Locale.c_str(), 1);
    EXPECT_EQ(engine::Device::Language(), c.Language) << c.Locale;
    EXPECT_EQ(engine::Device::Country(), c.Country) << c.Locale;
  }
  unsetenv("LC_ALL");
  EXPECT_GT(engine::Device::SystemMemoryMB(), 100);
}

TEST(Device, OpensOnlyWebAndMailAddresses) {
  std::vector<std::string> opened;
  // The replacement only records addresses, so nothing is launched. The first one holds shell
  // characters and must arrive unchanged, and the second shows that the case of the scheme does
  // not count.
  const auto before = engine::SetUrlOpener([&](const std::string& url) { opened.push_back(url); });
  const auto sink = game::SetLogSink([](auto, auto) {});
  for (const std::string url :
       {"https://example.invalid/a?b=$(id)", "HTTP://example.invalid", "mailto:help@example.invalid",
        "file:///etc/passwd", "javascript:alert(1)", "--help", "/bin/sh", "https:", ""}) {
    engine::OpenUrl(url);
  }
  engine::TakePosted();  // or the next test would get the answers
  game::SetLogSink(sink);
  engine::SetUrlOpener(before);
  EXPECT_EQ(opened, (std::vector<std::string>{"https://example.invalid/a?b=$(id)", "HTTP://example.invalid",
                                              "mailto:help@example.invalid"}));
}

// A program in place of xdg-open stands for each way in which a device can meet an address.
TEST(Device, TellsWhetherAnAddressWasOpened) {
  const TempFolder programs;
  // The value is copied before setenv, which may invalidate the pointer that getenv returned.
  const std::string path = std::getenv("PATH");
  // With only this folder in PATH, the machine's own xdg-open cannot be found. The scripts
  // therefore name /bin/sh and /bin/sleep in full.
  setenv("PATH", programs.Path().c_str(), 1);
  const auto sink = game::SetLogSink([](auto, auto) {});
  int complaints = 0;
  const auto complain = std::exchange(engine::OnUrlNotOpened, [&] { ++complaints; });
  const auto isOpened = [] {
    std::optional<bool> answer;
    engine::OpenUrl("https://example.invalid", [&](bool opened) { answer = opened; });
    EXPECT_FALSE(answer) << "only in a later frame";
    // The loop has no limit of its own, so an answer that never came would hang the test.
    while (!answer) {
      for (const auto& work : engine::TakePosted()) work();
      // The game clock is held, so time measured by it passes only through these steps. The sleep
      // after it gives the launched program real time to run.
      game::Clock::Advance(game::TimeSpan{game::TimeSpan::kTicksPerSecond / 1000});
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return *answer;
  };

  game::Clock::Hold(game::DateTime::From(2024, 3, 5));
  EXPECT_FALSE(isOpened()) << "no such program";
  const auto program = programs.Path() / "xdg-open";
  // With exec, sleep takes the place of the shell instead of running as its child, and the
  // redirection keeps it from holding the test's output open.
  for (const auto& [script, expected] :
       {std::pair{"exit 3", false}, {"exit 0", true}, {"exec /bin/sleep 20 >/dev/null 2>&1", true}}) {
    engine::WriteFile(program, std::string("#!/bin/sh\n") + script + "\n");
    // A script needs the execute bit to be launched, and it is set after each write so that it
    // does not matter whether writing keeps it.
    std::filesystem::permissions(program, std::filesystem::perms::owner_all);
    EXPECT_EQ(isOpened(), expected) << script;
  }
  // The missing program and the exit code 3 complain, the two successes do not.
  EXPECT_EQ(complaints, 2);

  game::Clock::Release();
  engine::OnUrlNotOpened = complain;
  game::SetLogSink(sink);
  setenv("PATH", path.c_str(), 1);
}

TEST(Post, TakesWorkFromEveryThreadInItsOrder) {
  std::string order;
  engine::Post([&] {
    order += "a";
    engine::Post([&] { order += "c"; });
  });
  // Joining at once makes sure that b is posted after a and before anything is taken.
  std::thread([&] { engine::Post([&] { order += "b"; }); }).join();
  EXPECT_EQ(order, "");
  // Work posted by running work waits for the next batch: the first gives ab, the second adds c,
  // and the third is empty.
  for (const std::string expected : {"ab", "abc", "abc"}) {
    for (const auto& work : engine::TakePosted()) work();
    EXPECT_EQ(order, expected);
  }
}

TEST(Log, GoesToTheFileAsWritten) {
  const TempFolder folder;
  // The folder log does not exist yet, so starting the log has to create it.
  const auto file = folder.Path() / "log/game.log";
  const auto before = game::SetLogSink(nullptr);
  engine::StartLog(file);
  // The message has braces but no arguments, so they must reach the file untouched.
  game::LogInfo("loaded {0} of {}");
  game::LogWarning("careful");
  game::SetLogSink(before);
  const std::string lines = engine::ReadFile(file).value_or("");
  EXPECT_NE(lines.find("loaded {0} of {}\n"), std::string::npos);
  EXPECT_NE(lines.find("careful\n"), std::string::npos);
}

}  // namespace
