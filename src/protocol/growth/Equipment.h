/*
 * Puts equipment on or takes it off, strengthens it and dismantles it. Equipping and dismantling
 * work on lists, while strengthening takes one TargetUID per request.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

struct EquipmentEquipInfo {
  Text CharacterUID{};  // absent: taken off
  Text EquipmentUID{};
};

struct EquipmentEquipReqeust {
  static constexpr MessageType kMessageType{401};
  using Result = struct EquipmentEquipResult;
  // Each entry decides its own direction, so one request can take a piece off and put another on.
  List<Ref<EquipmentEquipInfo>> EquipRequestList{};
};

// Has no payload, so it doesn't tell the outcome of single entries.
struct EquipmentEquipResult {
  static constexpr MessageType kMessageType{402};
};

struct EquipmentStrengthenReqeust {
  static constexpr MessageType kMessageType{403};
  using Result = struct EquipmentStrengthenResult;
  Text TargetUID{};
};

struct EquipmentStrengthenResult {
  static constexpr MessageType kMessageType{404};
};

struct EquipmentDismantleReqeust {
  static constexpr MessageType kMessageType{405};
  using Result = struct EquipmentDismantleResult;
  List<Text> TargetList{};
};

struct EquipmentDismantleResult {
  static constexpr MessageType kMessageType{405};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
