/*
 * Describes bounty battles: a player's progress and tickets, and the messages that start a battle,
 * finish it and buy tickets. The PlayLog of BountyStartResult goes back in BountyFinishRequest
 * with the outcome added. That request names no bounty or stage beside the log, so the log alone
 * has to identify the battle.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/Records.h"

namespace protocol {

struct BountyClearInfo {
  std::int32_t BountyID{};
  // A 0 already stands for the first stage, so unlike LastClearedStage in InstanceDungeonInfo it
  // cannot mean that none is cleared.
  std::int32_t LastClearedStageIndex{};  // place in the bounty's LevelStages, from 0
};

struct BountyInfo {
  DateTime LastCheckTime{};
  std::int32_t Ticket{};
  List<Ref<BountyClearInfo>> ClearInfoList{};
  std::int32_t TicketBuyCount{};  // paid refills since the last daily one
};

struct BountyStartReqeust {
  static constexpr MessageType kMessageType{1701};
  using Result = struct BountyStartResult;
  std::int32_t BountyID{};
  std::int32_t Stage{};
  List<Ref<DeckGameCharacterInfo>> Deck{};
};

struct BountyStartResult {
  static constexpr MessageType kMessageType{1702};
  Ref<PlayLogInfo> PlayLog{};
};

struct BountyFinishRequest {
  static constexpr MessageType kMessageType{1703};
  using Result = struct BountyFinishResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct BountyFinishResult {
  static constexpr MessageType kMessageType{1704};
  Ref<RewardResultInfo> RewardResult{};
};

// When isAD is false it is left out, and the body is empty.
struct BountyBuyTicketRequest {
  static constexpr MessageType kMessageType{1705};
  using Result = struct BountyBuyTicketResult;
  bool isAD{};
};

struct BountyBuyTicketResult {
  static constexpr MessageType kMessageType{1706};
};

}  // namespace protocol
