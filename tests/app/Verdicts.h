/*
 * Lets a test have finished battles fought again by a worker and get back both its verdicts and
 * its printed lines. The service hands the battles out, the worker reads its settings from a file
 * in a temporary folder, and both sides are given the same key.
 */
#pragma once

#include <string>
#include <vector>

#include "battle/BattleTables.h"
#include "core/Folders.h"
#include "engine/base/Files.h"
#include "standin/ValidationService.h"
#include "support/TempFolder.h"
#include "tools/validation/ValidateWorker.h"

struct Judged {
  std::vector<game::ValidationService::Verdict> Verdicts;
  std::string Lines;  // what the worker printed
};

// Lets the worker fight these battles of GameServer::Exchange again and compare everything that was reported.
inline Judged Judge(const std::vector<std::string>& battles) {
  game::ValidationService service("key");
  for (const std::string& battle : battles) service.HandOut(battle);

  const TempFolder folder;
  engine::WriteFile(folder.Path() / "worker.txt", service.SettingsText());
  game::WorkerSettings settings;
  settings.Read(folder.Path() / "worker.txt");
  settings.AddKey("key");
  settings.Rules.IncludeArena = true;
  settings.Rules.CheckDetail = true;
  // Leaves no tolerance, so that even the smallest difference counts.
  settings.Rules.Epsilon = 0;

  Judged judged;
  const auto data = game::battle::LoadBattleTables(game::ProjectPath("content/LogicData"));
  game::ValidateWorker worker(
      *data, settings, [&](game::ValidateWorker::Tone, std::string_view line) { judged.Lines.append(line) += "\n"; });
  // One cycle for each battle handed out. With no battles, none is run.
  for (std::size_t i = 0; i < battles.size(); ++i) worker.RunCycle();
  judged.Verdicts = service.TakeVerdicts();
  return judged;
}
