/*
 * Measures how many recorded battles the judge decides in a second of processor time. Decoding and
 * judging lie within the measured span; loading the tables and reading the files do not. Battles
 * with the verdict kNotRun are left out of the count, and a report found false ends the program
 * with 1.
 */
#include <algorithm>
#include <iostream>
#include <string>

#include "battle/BattleTables.h"
#include "core/Folders.h"
#include "core/Format.h"
#include "protocol/Base64Url.h"
#include "protocol/Codec.h"
#include "tools/ProcessorTime.h"
#include "tools/judge/RecordedBattles.h"
#include "tools/judge/ReplayJudge.h"

using namespace game;

// From the service's answer to the verdict, for the recorded battles one after the other on one core.
int main() {
  const auto data = battle::LoadBattleTables(ProjectPath("tests/data/battle"));
  // With an Epsilon of 0 the compared numbers must match exactly, so a re-run that strays from the
  // recording fails here.
  const ReplayJudge judge(*data, {.IncludeArena = true, .CheckDetail = true, .Epsilon = 0});
  int judged = 0;
  ProcessorSeconds time{};
  ProcessorSeconds longest{};
  for (int round = 0; round < 5; ++round) {
    for (const auto& [mode, lines] : ReadRecordedBattles(ProjectPath("tests/data/battle/recorded"))) {
      for (const std::string& line : lines) {
        const auto start = ProcessorTime();
        const auto battle = protocol::Decode<protocol::ValidationLogInfo>(protocol::FromBase64Url(line));
        const Verdict verdict = judge.Judge(*battle);
        const ProcessorSeconds span = ProcessorTime() - start;
        if (verdict.What == Verdict::Kind::kNotRun) continue;
        if (!verdict.IsValid()) {
          std::cout << Format("a true report is refused: {0}\n", verdict.Reason);
          return 1;
        }
        ++judged;
        time += span;
        longest = std::max(longest, span);
      }
    }
  }
  // For example, 500 battles in 2 seconds of processor time give 250 a second.
  std::cout << Format("judge: {0:N0} battles a second on one core; the longest took {1:F1} ms\n", judged / time.count(),
                      longest.count() * 1000);
  return 0;
}
