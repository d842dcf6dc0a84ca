/*
 * Exchanges a coupon key for a RewardResultInfo; the key is the request's only input, so no field
 * says who redeems it.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

struct CouponUseRequest {
  static constexpr MessageType kMessageType{110001};
  using Result = struct CouponUseResult;
  Text CouponKey{};
};

struct CouponUseResult {
  static constexpr MessageType kMessageType{110002};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
