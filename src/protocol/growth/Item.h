#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

struct ItemUseRequest {
  static constexpr auto kMessageType = MessageType::kItemUseRequest;
  using Result = struct ItemUseResult;
  std::int32_t ItemID{};
  std::int32_t Count{};
};

struct ItemUseResult {
  static constexpr auto kMessageType = MessageType::kItemUseResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
