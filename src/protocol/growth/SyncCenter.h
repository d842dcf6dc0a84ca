/*
 * Wire records for the sync center: putting a character into a slot or taking it out, unlocking a
 * slot, ending a slot's cool-down, raising the level and lifting the level limit. Each request
 * names its reply through Result. Except for the last pair, the replies have no fields.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

struct SyncCenterSlotInfo {
  std::int32_t Slot{};
  Text CharacterUID{};
  DateTime DelayTime{};  // end of the cool-down
};

struct SyncCenterResonatingLevelInfo {
  std::int32_t Level{};
  std::int32_t EXP{};
};

// One message serves both directions: with a CharacterUID the slot is filled, without one it is
// emptied.
struct SyncCenterSyncRequest {
  static constexpr MessageType kMessageType{2501};
  using Result = struct SyncCenterSyncResult;
  std::int32_t Slot{};
  Text CharacterUID{};  // absent: the slot is emptied
};

struct SyncCenterSyncResult {
  static constexpr MessageType kMessageType{2502};
};

struct SyncCenterSlotUnlockRequest {
  static constexpr MessageType kMessageType{2503};
  using Result = struct SyncCenterSlotUnlockResult;
  std::int32_t Slot{};
  bool IsCash{};
};

struct SyncCenterSlotUnlockResult {
  static constexpr MessageType kMessageType{2504};
};

struct SyncCenterSlotDelayRemoveRequest {
  static constexpr MessageType kMessageType{2505};
  using Result = struct SyncCenterSlotDelayRemoveResult;
  std::int32_t Slot{};
};

struct SyncCenterSlotDelayRemoveResult {
  static constexpr MessageType kMessageType{2506};
};

struct SyncCenterLevelUpRequest {
  static constexpr MessageType kMessageType{2507};
  using Result = struct SyncCenterLevelUpResult;
  std::int32_t Count{};
};

struct SyncCenterLevelUpResult {
  static constexpr MessageType kMessageType{2508};
};

struct SyncCenterUnlockLevelLimitRequest {
  static constexpr MessageType kMessageType{2509};
  using Result = struct SyncCenterUnlockLevelLimitResult;
};

// Unlike the other replies here this one carries data, the rewards and a list of slots.
struct SyncCenterUnlockLevelLimitResult {
  static constexpr MessageType kMessageType{2510};
  Ref<RewardResultInfo> RewardResult{};
  List<Ref<SyncCenterSlotInfo>> SyncCenterSlotList{};
};

}  // namespace protocol
