/*
 * Uses an item and answers with a RewardResultInfo; Count lets one request use several pieces at
 * once.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

struct ItemUseRequest {
  static constexpr MessageType kMessageType{2601};
  using Result = struct ItemUseResult;
  std::int32_t ItemID{};
  std::int32_t Count{};
};

struct ItemUseResult {
  static constexpr MessageType kMessageType{2602};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
