/*
 * Describes facilities with their perks and raises the level of either. Both results are empty, so
 * a new level isn't reported in them.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"

namespace protocol {

// Numbering starts at 1, so 0 names no facility.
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
  static constexpr MessageType kMessageType{1401};
  using Result = struct FacilityLevelUpResult;
  // Names the facility but no target level, so sending the message twice asks for two raises.
  protocol::FacilityType FacilityType{};
};

struct FacilityLevelUpResult {
  static constexpr MessageType kMessageType{1402};
};

// Needs both keys because perks are listed inside a facility: FacilityType picks the facility,
// PerkType the entry in its PerkList.
struct FacilityPerkLevelUpRequest {
  static constexpr MessageType kMessageType{1403};
  using Result = struct FacilityPerkLevelUpResult;
  protocol::FacilityType FacilityType{};
  std::int32_t PerkType{};
};

struct FacilityPerkLevelUpResult {
  static constexpr MessageType kMessageType{1404};
};

}  // namespace protocol
