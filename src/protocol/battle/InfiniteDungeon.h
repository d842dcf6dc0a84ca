/*
 * Describes the battles of the infinite dungeons, with tickets shared by all of them and progress
 * kept for each. The client starts a stage with a party, gets a PlayLog, and returns it completed
 * for the reward. InstanceDungeon.h is included for the item record that the progress reuses.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/InstanceDungeon.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/Records.h"

namespace protocol {

struct InfiniteDungeonClearInfo {
  // The same numbers as InfiniteNormal to InfiniteOutlaw in DeckType, but held as a plain integer,
  // so Writer does not check that the number is a known one.
  std::int32_t InfiniteDungeonID{};  // stage type, 30 to 34
  std::int32_t LastClearedStage{};
  // Holds full GameCharacterInfo records, where an instance dungeon offers the shorter
  // InstanceCharacterInfo.
  List<Ref<GameCharacterInfo>> CampCharacterSelectList{};
  List<Ref<InstanceItemnInfo>> InstanceItemSelectList{};
};

struct InfiniteDungeonInfo {
  DateTime LastCheckTime{};
  std::int32_t Ticket{};
  List<Ref<InfiniteDungeonClearInfo>> ClearInfoList{};
};

struct InfiniteDungeonStartReqeust {
  static constexpr MessageType kMessageType{2001};
  using Result = struct InfiniteDungeonStartResult;
  std::int32_t InfiniteDungeonID{};
  std::int32_t Stage{};
  List<Ref<DeckGameCharacterInfo>> Deck{};
};

struct InfiniteDungeonStartResult {
  static constexpr MessageType kMessageType{2002};
  Ref<PlayLogInfo> PlayLog{};
};

// Carries neither dungeon nor stage; both have to follow from the log.
struct InfiniteDungeonFinishRequest {
  static constexpr MessageType kMessageType{2003};
  using Result = struct InfiniteDungeonFinishResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct InfiniteDungeonFinishResult {
  static constexpr MessageType kMessageType{2004};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
