#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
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

struct SyncCenterSyncRequest {
  static constexpr auto kMessageType = MessageType::kSyncCenterSyncRequest;
  using Result = struct SyncCenterSyncResult;
  std::int32_t Slot{};
  Text CharacterUID{};  // absent: the slot is emptied
};

struct SyncCenterSyncResult {
  static constexpr auto kMessageType = MessageType::kSyncCenterSyncResult;
};

struct SyncCenterSlotUnlockRequest {
  static constexpr auto kMessageType = MessageType::kSyncCenterSlotUnlockRequest;
  using Result = struct SyncCenterSlotUnlockResult;
  std::int32_t Slot{};
  bool IsCash{};
};

struct SyncCenterSlotUnlockResult {
  static constexpr auto kMessageType = MessageType::kSyncCenterSlotUnlockResult;
};

struct SyncCenterSlotDelayRemoveRequest {
  static constexpr auto kMessageType = MessageType::kSyncCenterSlotDelayRemoveRequest;
  using Result = struct SyncCenterSlotDelayRemoveResult;
  std::int32_t Slot{};
};

struct SyncCenterSlotDelayRemoveResult {
  static constexpr auto kMessageType = MessageType::kSyncCenterSlotDelayRemoveResult;
};

struct SyncCenterLevelUpRequest {
  static constexpr auto kMessageType = MessageType::kSyncCenterLevelUpRequest;
  using Result = struct SyncCenterLevelUpResult;
  std::int32_t Count{};
};

struct SyncCenterLevelUpResult {
  static constexpr auto kMessageType = MessageType::kSyncCenterLevelUpResult;
};

struct SyncCenterUnlockLevelLimitRequest {
  static constexpr auto kMessageType = MessageType::kSyncCenterUnlockLevelLimitRequest;
  using Result = struct SyncCenterUnlockLevelLimitResult;
};

struct SyncCenterUnlockLevelLimitResult {
  static constexpr auto kMessageType = MessageType::kSyncCenterUnlockLevelLimitResult;
  Ref<RewardResultInfo> RewardResult{};
  List<Ref<SyncCenterSlotInfo>> SyncCenterSlotList{};
};

}  // namespace protocol
