/*
 * Records whether an event is finished and claims an event's reward, with EventID naming the event
 * in both.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

struct EventInfo {
  std::int32_t EventID{};
  bool IsFinish{};
};

struct EventRewardRequest {
  static constexpr MessageType kMessageType{2901};
  using Result = struct EventRewardResult;
  std::int32_t EventID{};
};

struct EventRewardResult {
  static constexpr MessageType kMessageType{2902};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
