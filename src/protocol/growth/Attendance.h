/*
 * Holds attendance progress for one AttendanceID and the exchange that claims one day's reward.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

struct AttendanceInfo {
  std::int32_t AttendanceID{};
  std::int32_t Day{};
  DateTime DayLastcheck{};
  List<std::int32_t> ReceivedRewardList{};
};

struct AttendanceRewardRequest {
  static constexpr MessageType kMessageType{2301};
  using Result = struct AttendanceRewardResult;
  std::int32_t AttendanceID{};
  // One day per request, so three unclaimed days take three requests.
  std::int32_t Day{};
};

struct AttendanceRewardResult {
  static constexpr MessageType kMessageType{2302};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
