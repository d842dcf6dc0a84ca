#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/MessageType.h"

namespace protocol {

#define FACILITY_TYPE_MEMBERS(MEMBER) \
  MEMBER(Facility, 1)                 \
  MEMBER(Farm, 2)                     \
  MEMBER(Industry, 3)                 \
  MEMBER(Research, 4)
PROTOCOL_ENUM(FacilityType, FACILITY_TYPE_MEMBERS)

struct FacilityPerkInfo {
  std::int32_t PerkType{};
  std::int32_t Level{};
};

struct FacilityInfo {
  protocol::FacilityType FacilityType{};
  std::int32_t Level{};
  List<Ref<FacilityPerkInfo>> PerkList{};
};

struct FacilityLevelUpRequest {
  static constexpr auto kMessageType = MessageType::kFacilityLevelUpRequest;
  using Result = struct FacilityLevelUpResult;
  protocol::FacilityType FacilityType{};
};

struct FacilityLevelUpResult {
  static constexpr auto kMessageType = MessageType::kFacilityLevelUpResult;
};

struct FacilityPerkLevelUpRequest {
  static constexpr auto kMessageType = MessageType::kFacilityPerkLevelUpRequest;
  using Result = struct FacilityPerkLevelUpResult;
  protocol::FacilityType FacilityType{};
  std::int32_t PerkType{};
};

struct FacilityPerkLevelUpResult {
  static constexpr auto kMessageType = MessageType::kFacilityPerkLevelUpResult;
};

}  // namespace protocol
