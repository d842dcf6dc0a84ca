/*
 * Describes dispatch missions, which have characters in slots and a finish time, and the exchanges
 * that read, start and finish them. Starting sends whole DispatchMissionInfo records, while
 * finishing names missions by MissionUID alone.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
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
  // A point in time, not a duration, so the remaining time has to be worked out against a clock.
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
  static constexpr MessageType kMessageType{1501};
  using Result = struct DispatchInfoResult;
  // False, the default, reads the present state; true asks for a reset through the same message.
  bool IsReset{};
};

struct DispatchInfoResult {
  static constexpr MessageType kMessageType{1502};
  // Qualified because the member has the name of its type.
  Ref<protocol::DispatchInfo> DispatchInfo{};
};

struct DispatchStartRequest {
  static constexpr MessageType kMessageType{1503};
  using Result = struct DispatchStartResult;
  // Full records, so the slot assignments travel with each mission.
  List<Ref<DispatchMissionInfo>> MissionInfoList{};
};

struct DispatchStartResult {
  static constexpr MessageType kMessageType{1504};
};

struct DispatchFinishRequest {
  static constexpr MessageType kMessageType{1505};
  using Result = struct DispatchFinishResult;
  List<Text> MissionUIDList{};
};

struct DispatchFinishResult {
  static constexpr MessageType kMessageType{1506};
  Ref<RewardResultInfo> RewardResult{};
  // Tells only that the grade rose; the new Grade is read through DispatchInfoResult.
  bool IsGradeUp{};
};

}  // namespace protocol
