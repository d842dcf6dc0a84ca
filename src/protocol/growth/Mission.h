/*
 * Groups missions by type and claims rewards in two ways: MissionRewardRequest for missions and
 * MissionProgressRewardRequest for a type's progress. Points link them, since a mission claim adds
 * to the points of its type.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

#define MISSION_TYPE_MEMBERS(MEMBER) \
  MEMBER(Daily, 1)                   \
  MEMBER(Weekly, 2)                  \
  MEMBER(Achievement, 3)
PROTOCOL_ENUM(MissionType, MISSION_TYPE_MEMBERS)

struct MissionInfo {
  std::int32_t MissionID{};
  std::int32_t Count{};
  bool IsClear{};
};

struct MissionPointInfo {
  // Repeats the group's type because the record also travels alone in MissionRewardResult, where
  // no group surrounds it.
  MissionType Type{};
  std::int32_t Point{};
};

struct MissionGroupInfo {
  MissionType Type{};
  Ref<MissionPointInfo> MissionPoint{};
  DateTime ExpireTime{};
  List<std::int32_t> ReceivedRewardTier{};
  List<Ref<MissionInfo>> MissionList{};
};

struct MissionRewardRequest {
  static constexpr MessageType kMessageType{2101};
  using Result = struct MissionRewardResult;
  List<std::int32_t> MissionList{};
};

struct MissionRewardResult {
  static constexpr MessageType kMessageType{2102};
  Ref<RewardResultInfo> RewardResult{};
  // Add Point to the total held instead of replacing it: 30 held and 10 here make 40.
  Ref<MissionPointInfo> MissionPoint{};  // what the claim adds
};

struct MissionProgressRewardRequest {
  static constexpr MessageType kMessageType{2103};
  using Result = struct MissionProgressRewardResult;
  protocol::MissionType MissionType{};
  std::int32_t ID{};  // 0: everything due
};

struct MissionProgressRewardResult {
  static constexpr MessageType kMessageType{2104};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
