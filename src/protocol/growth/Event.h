#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

struct EventInfo {
  std::int32_t EventID{};
  bool IsFinish{};
};

struct EventRewardRequest {
  static constexpr auto kMessageType = MessageType::kEventRewardRequest;
  using Result = struct EventRewardResult;
  std::int32_t EventID{};
};

struct EventRewardResult {
  static constexpr auto kMessageType = MessageType::kEventRewardResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
