#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

#define DISPATCH_MISSION_STATE_MEMBERS(MEMBER) \
  MEMBER(READY, 0)                             \
  MEMBER(ONGOING, 1)
PROTOCOL_ENUM(DispatchMissionState, DISPATCH_MISSION_STATE_MEMBERS)

struct DispatchCharacterSlotInfo {
  std::int32_t SlotIndex{};
  Text CharacterUID{};
};

struct DispatchMissionInfo {
  Text MissionUID{};
  std::int32_t DispatchID{};
  DispatchMissionState State{};
  List<Ref<DispatchCharacterSlotInfo>> CharacterSlotList{};
  DateTime FinishTime{};
};

struct DispatchInfo {
  std::int32_t Grade{};
  std::int32_t ClearCount{};
  List<Ref<DispatchMissionInfo>> MissionList{};
  DateTime LastCheck{};
  std::int32_t ResetCount{};
};

struct DispatchInfoRequest {
  static constexpr auto kMessageType = MessageType::kDispatchInfoRequest;
  using Result = struct DispatchInfoResult;
  bool IsReset{};
};

struct DispatchInfoResult {
  static constexpr auto kMessageType = MessageType::kDispatchInfoResult;
  Ref<protocol::DispatchInfo> DispatchInfo{};
};

struct DispatchStartRequest {
  static constexpr auto kMessageType = MessageType::kDispatchStartRequest;
  using Result = struct DispatchStartResult;
  List<Ref<DispatchMissionInfo>> MissionInfoList{};
};

struct DispatchStartResult {
  static constexpr auto kMessageType = MessageType::kDispatchStartResult;
};

struct DispatchFinishRequest {
  static constexpr auto kMessageType = MessageType::kDispatchFinishRequest;
  using Result = struct DispatchFinishResult;
  List<Text> MissionUIDList{};
};

struct DispatchFinishResult {
  static constexpr auto kMessageType = MessageType::kDispatchFinishResult;
  Ref<RewardResultInfo> RewardResult{};
  bool IsGradeUp{};
};

}  // namespace protocol
