/*
 * Carries a list of RewardInfo entries in a request and a single RewardResultInfo in its answer,
 * paired through the Result alias.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

struct TestSettingRequest {
  static constexpr MessageType kMessageType{200001};
  using Result = struct TestSettingResult;
  List<Ref<RewardInfo>> RewardList{};
};

struct TestSettingResult {
  static constexpr MessageType kMessageType{200002};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
