#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

struct AttendanceInfo {
  std::int32_t AttendanceID{};
  std::int32_t Day{};
  DateTime DayLastcheck{};
  List<std::int32_t> ReceivedRewardList{};
};

struct AttendanceRewardRequest {
  static constexpr auto kMessageType = MessageType::kAttendanceRewardRequest;
  using Result = struct AttendanceRewardResult;
  std::int32_t AttendanceID{};
  std::int32_t Day{};
};

struct AttendanceRewardResult {
  static constexpr auto kMessageType = MessageType::kAttendanceRewardResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
