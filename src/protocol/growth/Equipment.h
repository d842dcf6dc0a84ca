#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

struct EquipmentEquipInfo {
  Text CharacterUID{};  // absent: taken off
  Text EquipmentUID{};
};

struct EquipmentEquipReqeust {
  static constexpr auto kMessageType = MessageType::kEquipmentEquipRequest;
  using Result = struct EquipmentEquipResult;
  List<Ref<EquipmentEquipInfo>> EquipRequestList{};
};

struct EquipmentEquipResult {
  static constexpr auto kMessageType = MessageType::kEquipmentEquipResult;
};

struct EquipmentStrengthenReqeust {
  static constexpr auto kMessageType = MessageType::kEquipmentStrengthenRequest;
  using Result = struct EquipmentStrengthenResult;
  Text TargetUID{};
};

struct EquipmentStrengthenResult {
  static constexpr auto kMessageType = MessageType::kEquipmentStrengthenResult;
};

struct EquipmentDismantleReqeust {
  static constexpr auto kMessageType = MessageType::kEquipmentDismantleRequest;
  using Result = struct EquipmentDismantleResult;
  List<Text> TargetList{};
};

struct EquipmentDismantleResult {
  static constexpr auto kMessageType = MessageType::kEquipmentDismantleResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
