#pragma once

#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

struct BountyClearInfo {
  std::int32_t BountyID{};
  std::int32_t LastClearedStageIndex{};  // place in the bounty's LevelStages, from 0
};

struct BountyInfo {
  DateTime LastCheckTime{};
  std::int32_t Ticket{};
  List<Ref<BountyClearInfo>> ClearInfoList{};
  std::int32_t TicketBuyCount{};  // paid refills since the last daily one
};

struct BountyStartReqeust {
  static constexpr auto kMessageType = MessageType::kBountyStartRequest;
  using Result = struct BountyStartResult;
  std::int32_t BountyID{};
  std::int32_t Stage{};
  List<Ref<DeckGameCharacterInfo>> Deck{};
};

struct BountyStartResult {
  static constexpr auto kMessageType = MessageType::kBountyStartResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct BountyFinishRequest {
  static constexpr auto kMessageType = MessageType::kBountyFinishRequest;
  using Result = struct BountyFinishResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct BountyFinishResult {
  static constexpr auto kMessageType = MessageType::kBountyFinishResult;
  Ref<RewardResultInfo> RewardResult{};
};

struct BountyBuyTicketRequest {
  static constexpr auto kMessageType = MessageType::kBountyBuyTicketRequest;
  using Result = struct BountyBuyTicketResult;
  bool isAD{};
};

struct BountyBuyTicketResult {
  static constexpr auto kMessageType = MessageType::kBountyBuyTicketResult;
};

}  // namespace protocol
