/*
 * Wire records for collecting pass rewards. PassInfo holds a pass's state, with free and premium
 * claims in separate lists; PassRewardRequest asks for one reward or all that are due, and
 * PassRewardResult brings what was given.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

#define PASS_REWARD_TYPE_MEMBERS(MEMBER) \
  MEMBER(kFree, 1)                       \
  MEMBER(kPremium, 2)                    \
  MEMBER(kAll, 3)
PROTOCOL_ENUM(PassRewardType, PASS_REWARD_TYPE_MEMBERS)

struct PassInfo {
  std::int32_t PassID{};
  std::int32_t Guage{};
  List<std::int32_t> ReceivedFreeRewardList{};
  List<std::int32_t> ReceivedPremiumRewardList{};
  DateTime LastCheck{};
  std::int32_t PassGuageType{};
  std::int32_t ReceivedRepeatRewardGuage{};  // gauge already turned into repeating rewards
};

struct PassRewardRequest {
  // Result names a struct defined further down: the word struct declares it on the spot, so no
  // forward declaration is needed.
  static constexpr MessageType kMessageType{2401};
  using Result = struct PassRewardResult;
  std::int32_t PassID{};
  std::int32_t ID{};  // 0: everything due
  PassRewardType RewardType{};
};

struct PassRewardResult {
  static constexpr MessageType kMessageType{2402};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
