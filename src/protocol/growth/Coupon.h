#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

struct CouponUseRequest {
  static constexpr auto kMessageType = MessageType::kCouponUseRequest;
  using Result = struct CouponUseResult;
  Text CouponKey{};
};

struct CouponUseResult {
  static constexpr auto kMessageType = MessageType::kCouponUseResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
