#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

struct TestSettingRequest {
  static constexpr auto kMessageType = MessageType::kTestSettingRequest;
  using Result = struct TestSettingResult;
  List<Ref<RewardInfo>> RewardList{};
};

struct TestSettingResult {
  static constexpr auto kMessageType = MessageType::kTestSettingResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
