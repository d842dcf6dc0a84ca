/*
 * Fights numbered battles and either tells one of them, checks that re-runs repeat them, runs long
 * fights for a profiler, or hashes the results and measures speed. Numbers are spread over threads
 * by ForNumbers; a battle is built, fought and judged within one call, and the threads share just
 * the read-only tables. Results are gathered in order of the numbers, so the hash does not depend
 * on the number of threads.
 */
#include <CLI/CLI.hpp>
#include <algorithm>
#include <atomic>
#include <iostream>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "battle/BattleTables.h"
#include "core/Folders.h"
#include "core/Format.h"
#include "protocol/Codec.h"
#include "tools/ProcessorTime.h"
#include "tools/battle_bench/Fingerprint.h"
#include "tools/battle_bench/SampleBattle.h"
#include "tools/battle_bench/WatchBattle.h"

using namespace game;
using namespace game::battle;

namespace {

using Seconds = ProcessorSeconds;

struct Score {
  std::uint64_t Hash = 0;
  std::int64_t Frames = 0;
  Seconds Time{};  // of the fight alone, without what prepares it
};

// Process reports when a battle has ended by itself; IsOver is what stops the idle battle.
void Fight(SampleBattle& battle) {
  while (battle.Manager().Process() && !battle.IsOver()) {
  }
}

// The hash covers everything that the battle shows and reports.
Score FightAndHash(const LogicDataManager& data, int number) {
  SampleBattle battle(data, number);
  // Settings have to be changed before Begin, which initializes the manager.
  battle.Manager().ForSimulate = false;
  battle.Begin();
  // The clock starts after Begin, so loading the parties into the manager is not counted.
  const Seconds start = ProcessorTime();
  Fight(battle);
  Score score{.Time = ProcessorTime() - start};
  const BattleManager& manager = battle.Manager();
  score.Frames = manager.Frame;

  Fingerprint fingerprint;
  for (const BattleLog& event : manager.BattleLogger->battleLogs) {
    // The frame is added here because Fingerprint leaves it out of an event, which CourseOf relies
    // on.
    fingerprint.Add(event.Frame);
    fingerprint.Add(event);
  }
  fingerprint.Add(protocol::Encode(battle.PlayLog()));
  fingerprint.Add(manager.WinSide);
  score.Hash = fingerprint.Value();
  return score;
}

// Each thread takes the next number that is left; answers come in order of the numbers.
template <class Answer, class Work>
std::vector<Answer> ForNumbers(int count, int threads, Work work) {
  // Each number is handed out once by the atomic counter, so each element has a single writer and
  // needs no lock. The work must not throw: an exception that leaves a thread ends the program.
  std::vector<Answer> answers(static_cast<std::size_t>(count));
  std::atomic<int> next = 0;
  std::vector<std::jthread> workers;
  for (int i = 0; i < threads; ++i) {
    workers.emplace_back([&] {
      for (int number = next++; number < count; number = next++)
        answers[static_cast<std::size_t>(number)] = work(number);
    });
  }
  // Destroying the threads joins them. The answers are complete only after this line.
  workers.clear();
  return answers;
}

// --- A re-run is the battle that was played

struct Course {
  std::uint64_t Events = 0;
  // The state of the battle's generator at the end. It gives away a draw too many or too few even
  // when the events look alike.
  BattleRandomGenerator Random;
  int Frames = 0;
  int WinSide = 0;

  bool operator==(const Course&) const = default;
};

// Leaves out what only a watched battle has: pauses and the frames that they last.
Course CourseOf(const BattleManager& manager) {
  // Frame numbers stay out of this hash because a pause shifts the frames of all later events; the
  // length is compared through ActualBattleFrame instead.
  Fingerprint events;
  for (const BattleLog& event : manager.BattleLogger->battleLogs) {
    const bool isPause =
        event.Type == BattleLog::EventType::PauseForCutscene || event.Type == BattleLog::EventType::ResumeForCutscene;
    if (!isPause) events.Add(event);
  }
  return {events.Value(), manager.Random, manager.ActualBattleFrame, manager.WinSide};
}

// Plays a battle with taps or with automatic manual skills, with cut-ins or without them, and runs it again from the
// recorded uses of the skills.
bool IsRepeatable(const LogicDataManager& data, int number) {
  SampleBattle played(data, number);
  BattleManager& manager = played.Manager();
  // Threes and twos mix, so any six numbers in a row cover all the combinations: 0 is tapped
  // without cut-ins, 3 is tapped with them, 4 is automatic without them.
  const bool isTapped = number % 3 == 0;
  manager.UseManualSkillAuto = !isTapped;
  manager.SkipCutscene = number % 2 == 0;
  manager.ForSimulate = false;
  played.Begin();
  // The fingers have a generator of their own, apart from the one that set up the battle.
  SampleDraws fingers(number);
  while (manager.Process() && !played.IsOver()) {
    if (isTapped) fingers.TapSomewhere(manager);
  }

  SampleBattle again(data, number);
  // With automatic use off and nobody tapping, the recorded uses are what sets off manual skills
  // in the re-run. The record has to be in place before Begin.
  again.Manager().UseManualSkillAuto = false;
  again.Manager().ForSimulate = false;
  again.Manager().ManualSkillLogData = manager.BattleLogger->ManualSkillUseActualFrameList;
  again.Begin();
  Fight(again);
  return CourseOf(manager) == CourseOf(again.Manager());
}

int CheckReruns(const LogicDataManager& data, int count, int threads) {
  // The answers are char and not bool because std::vector<bool> packs its elements into shared
  // bytes, which threads must not write at the same time.
  const auto repeatable = ForNumbers<char>(count, threads, [&](int number) { return IsRepeatable(data, number); });
  for (std::size_t number = 0; number < repeatable.size(); ++number) {
    if (!repeatable[number]) std::cout << Format("battle {0} came out differently when it was run again\n", number);
  }
  const auto same = std::count(repeatable.begin(), repeatable.end(), true);
  std::cout << Format("battles that a re-run repeats to the last draw: {0} of {1}\n", same, count);
  return same == count ? 0 : 1;
}

// --- Speed

// Ten fighters who cannot fall fight until the time is over.
Seconds TimeFullFight(const LogicDataManager& data, int number) {
  SampleBattle battle(data, number);
  battle.BeginFullFight();
  const Seconds start = ProcessorTime();
  Fight(battle);
  return ProcessorTime() - start;
}

// The average time over different parties. Of each party's three times the best counts, since a busy machine only ever
// adds to a time.
double FullFightMilliseconds(const LogicDataManager& data) {
  constexpr int kParties = 30;
  Seconds sum{};
  for (int number = 0; number < kParties; ++number) {
    // All three times are of the same fight, since the number settles the parties.
    sum += std::min({TimeFullFight(data, number), TimeFullFight(data, number), TimeFullFight(data, number)});
  }
  // From a sum in seconds to milliseconds for one fight: 0.15 seconds over 30 parties are 5 ms.
  return sum.count() * 1000 / kParties;
}

// Goes from the highest four bits to the lowest and keeps leading zeros, so the text has 16
// digits; 42 ends in 2a after fourteen zeros. The expected hash is compared as text and must be
// written the same way, in small letters.
std::string Hex(std::uint64_t hash) {
  constexpr std::string_view kDigits = "0123456789abcdef";
  std::string text;
  for (int shift = 60; shift >= 0; shift -= 4) text += kDigits[(hash >> shift) & 15];
  return text;
}

}  // namespace

int main(int argc, char** argv) {
  int battles = 200;
  int threads = 1;
  int reruns = 0;
  int fullFights = 0;
  std::optional<int> watched;
  std::string expected;
  CLI::App app("Fights a fixed set of battles: their hash must be the same on every machine.");
  app.add_option("--battles", battles, "how many battles of the set");
  app.add_option("--threads", threads, "fight so many battles side by side");
  app.add_option("--expect", expected, "fail when the hash is another one");
  app.add_option("--reruns", reruns, "play so many battles and run each again from its record");
  app.add_option("--full-fights", fullFights, "only fight so many battles of ten over the whole time: for a profiler");
  app.add_option("--watch", watched, "tell the course of one battle, by its number");
  // This macro returns from main by itself when the options are wrong or help is asked for.
  CLI11_PARSE(app, argc, argv);

  const auto data = LoadBattleTables(ProjectPath("tests/data/battle"));
  // The modes exclude one another, and the first that applies wins: watching, then re-runs, then
  // full fights, and otherwise the hash.
  if (watched) {
    SampleBattle battle(*data, *watched);
    WatchBattle(battle);
    return 0;
  }
  if (reruns > 0) return CheckReruns(*data, reruns, threads);
  if (fullFights > 0) {
    for (int number = 0; number < fullFights; ++number) TimeFullFight(*data, number);
    return 0;
  }

  Fingerprint all;
  Score sum;
  for (const Score& score : ForNumbers<Score>(battles, threads, [&](int n) { return FightAndHash(*data, n); })) {
    // Adding depends on order, so the scores must come by number and not by which thread was done
    // first.
    all.Add(score.Hash);
    sum.Frames += score.Frames;
    sum.Time += score.Time;
  }
  const std::string hash = Hex(all.Value());
  std::cout << Format("hash of {0} battles: {1}\n", battles, hash);
  // Checked before the speed is printed, so a wrong hash fails without waiting for the timed full
  // fights.
  if (!expected.empty() && hash != expected) {
    std::cout << Format("expected {0}: a battle no longer comes out as it did\n", expected);
    return 1;
  }
  std::cout << Format("battle: {0:N0} frames a second, a full fight of ten over 5,400 frames in {1:F2} ms\n",
                      static_cast<double>(sum.Frames) / sum.Time.count(), FullFightMilliseconds(*data));
  return 0;
}
