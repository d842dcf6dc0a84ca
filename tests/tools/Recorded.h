/*
 * Gives the judge's tests their tables and recorded battles. The files are read at the first call
 * and kept for the rest of the program, the battles as encoded lines that Recorded decodes anew at
 * each call.
 */
#pragma once

#include <string>
#include <vector>

#include "battle/BattleTables.h"
#include "core/Folders.h"
#include "protocol/Base64Url.h"
#include "protocol/Codec.h"
#include "protocol/battle/PlayLog.h"
#include "tools/judge/RecordedBattles.h"

// The battles in tests/data/battle/recorded, and the tables that they were fought with.
inline const game::LogicDataManager& FrozenTables() {
  static const auto kData = game::battle::LoadBattleTables(game::ProjectPath("tests/data/battle"));
  return *kData;
}

inline const std::vector<std::string>& RecordedLines(protocol::PlayType mode) {
  static const auto kBattles = game::ReadRecordedBattles(game::ProjectPath("tests/data/battle/recorded"));
  // A mode without recordings fails here, where an empty list would let a test's loop pass without
  // judging anything.
  return kBattles.at(std::string(NameOf(mode)));
}

// Fresh records, since the tests write into them.
inline std::vector<game::Ref<protocol::ValidationLogInfo>> Recorded(protocol::PlayType mode) {
  std::vector<game::Ref<protocol::ValidationLogInfo>> battles;
  for (const std::string& line : RecordedLines(mode)) {
    battles.push_back(protocol::Decode<protocol::ValidationLogInfo>(protocol::FromBase64Url(line)));
  }
  return battles;
}
