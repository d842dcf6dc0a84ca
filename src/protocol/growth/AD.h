/*
 * Numbers the ad placements and records, for one placement, a count and the time of its last
 * check.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"

namespace protocol {

#define ADTYPE_MEMBERS(MEMBER) \
  MEMBER(Invaild, 0)           \
  MEMBER(PackageDaily, 1)      \
  MEMBER(PackageWeekly, 2)     \
  MEMBER(PackageMonthly, 3)    \
  MEMBER(LimitedGacha, 4)      \
  MEMBER(NormalGacha, 5)       \
  MEMBER(FastAutoBattle, 6)    \
  MEMBER(BountyCount, 7)       \
  MEMBER(PVPGlobal, 8)         \
  MEMBER(PVPNormal, 9)
PROTOCOL_ENUM(ADType, ADTYPE_MEMBERS)

struct ADCountInfo {
  // The type is qualified because the member takes the same name and hides it inside the struct.
  protocol::ADType ADType{};
  DateTime LastCheckTime{};
  std::int32_t Count{};
};

}  // namespace protocol
